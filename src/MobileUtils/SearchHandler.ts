/** Searches a repository, by a word or by criteria that people keep as templates. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

export interface SearchTemplate {
  Id?: string;
  Name?: string;
  Criteria?: unknown;
}

export class SearchHandler extends BaseHandler {
  SearchOffline(itemId: string, searchTerm: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.SearchOffline",
      { ItemId: itemId, SearchTerm: searchTerm },
      ...callbacks,
    );
  }
  SearchOnline(itemId: string, searchTerm: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.SearchHandler.SearchOnline",
      { ItemId: itemId, SearchTerm: searchTerm },
      ...callbacks,
    );
  }
  SearchOfflineFavorites(viewId: string, searchTerm: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.SearchOfflineFavorites",
      { ItemId: viewId, SearchTerm: searchTerm },
      ...callbacks,
    );
  }
  SearchOfflineCheckedOut(viewId: string, searchTerm: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.SearchOfflineCheckedOut",
      { ItemId: viewId, SearchTerm: searchTerm },
      ...callbacks,
    );
  }
  SearchOfflineUploading(viewId: string, searchTerm: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.SearchOfflineUploading",
      { ItemId: viewId, SearchTerm: searchTerm },
      ...callbacks,
    );
  }
  GetAdvancedSearchSchema(referenceItemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchSchema",
      { ItemId: referenceItemId },
      ...callbacks,
    );
  }
  GetAdvancedSearchClasses(referenceItemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchClasses",
      { ItemId: referenceItemId },
      ...callbacks,
    );
  }
  GetAdvancedSearchProperties(
    referenceItemId: string,
    classId: string,
    ...callbacks: CallbacksWithCompletion
  ) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchProperties",
      { ItemId: referenceItemId, ClassId: classId },
      ...callbacks,
    );
  }
  AdvancedSearchOnline(
    referenceItemId: string,
    searchCriteria: unknown,
    ...callbacks: CallbacksWithCompletion
  ) {
    return this._Request(
      "MU.SearchHandler.AdvancedSearchOnline",
      { ItemId: referenceItemId, SearchCriteria: searchCriteria },
      ...callbacks,
    );
  }
  GetAdvancedSearchTemplates(referenceItemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchTemplates",
      { ItemId: referenceItemId },
      ...callbacks,
    );
  }
  SaveAdvancedSearchTemplates(
    referenceItemId: string,
    templates: readonly SearchTemplate[],
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.SearchHandler.SaveAdvancedSearchTemplates",
      { ItemId: referenceItemId, Templates: templates },
      ...callbacks,
    );
  }
  GetAdvancedSearchTemplateNames(referenceItemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchTemplateNames",
      { ItemId: referenceItemId },
      ...callbacks,
    );
  }
  GetAdvancedSearchTemplate(referenceItemId: string, templateId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.GetAdvancedSearchTemplate",
      { ItemId: referenceItemId, Id: templateId },
      ...callbacks,
    );
  }
  OverwriteAdvancedSearchTemplate(
    referenceItemId: string,
    templateId: string,
    template: unknown,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.SearchHandler.SaveAdvancedSearchTemplate",
      { ItemId: referenceItemId, Id: templateId, Criteria: template },
      ...callbacks,
    );
  }
  SaveNewAdvancedSearchTemplate(
    referenceItemId: string,
    templateName: string,
    template: unknown,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.SearchHandler.SaveAdvancedSearchTemplate",
      { ItemId: referenceItemId, Name: templateName, Criteria: template },
      ...callbacks,
    );
  }
  RemoveAdvancedSearchTemplate(referenceItemId: string, templateId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.SearchHandler.RemoveAdvancedSearchTemplate",
      { ItemId: referenceItemId, Id: templateId },
      ...callbacks,
    );
  }
  IsAdvancedSearchSupported(referenceItemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.SearchHandler.IsAdvancedSearchSupported",
      { ItemId: referenceItemId },
      ...callbacks,
    );
  }
}
