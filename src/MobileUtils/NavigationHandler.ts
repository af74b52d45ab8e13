/** The tree of a repository: an item's children, actions and details. */
import {
  BaseHandler,
  type Callbacks,
  type CallbacksWithCompletion,
  type OnError,
  type OnSuccess,
} from "./BaseHandler.ts";
import type { NavigationItem, RetrieveMode } from "./records.ts";

export class NavigationHandler extends BaseHandler {
  /** What a tap on the item does, and to which item. */
  GetMainAction(
    itemId: string,
    ...callbacks: CallbacksWithCompletion<{ ItemAction: string; ItemId: string }>
  ) {
    return this._Request("MU.NavigationHandler.GetMainAction", { ItemId: itemId }, ...callbacks);
  }
  GetItemActions(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.NavigationHandler.GetItemActions", { ItemId: itemId }, ...callbacks);
  }
  GetDetailsAction(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.NavigationHandler.GetDetailsAction", { ItemId: itemId }, ...callbacks);
  }
  /** The children in groups: the folders, then the documents. */
  GetNavigation(
    itemId: string,
    retrieveMode?: RetrieveMode,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ) {
    return this._Request(
      "MU.NavigationHandler.GetNavigation",
      { ItemId: itemId, RetrieveMode: retrieveMode },
      ...callbacks,
    );
  }
  GetNavigationTabs(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.NavigationHandler.GetNavigationTabs", { ItemId: itemId }, ...callbacks);
  }
  GetNavigationItem(itemId: string, ...callbacks: CallbacksWithCompletion<NavigationItem>) {
    return this._Request("MU.NavigationHandler.GetNavigationItem", { ItemId: itemId }, ...callbacks);
  }
  GetNavigationWithFilter(
    viewId: string,
    filter: string,
    retrieveMode?: RetrieveMode,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ) {
    return this._Request(
      "MU.NavigationHandler.GetNavigation",
      { ItemId: viewId, Filter: filter, RetrieveMode: retrieveMode },
      ...callbacks,
    );
  }
  GetNavigationWithNonReplaceableFilesDisabled(
    viewId: string,
    retrieveMode?: RetrieveMode,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ) {
    return this._Request(
      "MU.NavigationHandler.GetNavigation",
      { ItemId: viewId, DisableNonReplaceableFiles: true, RetrieveMode: retrieveMode },
      ...callbacks,
    );
  }
  GetDetailsTabs(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.NavigationHandler.GetDetailsTabs", { ItemId: itemId }, ...callbacks);
  }
  /** The files of a document stand in the tab with the document's id and ":Files" behind it, as a list in a list. */
  GetDetailsTabData(
    tabId: string,
    onSuccess?: OnSuccess<NavigationItem[][]>,
    onError?: OnError,
    retrieveMode?: RetrieveMode,
  ) {
    return this._Request(
      "MU.NavigationHandler.GetDetailsTabData",
      { ItemId: tabId, RetrieveMode: retrieveMode },
      onSuccess,
      onError,
    );
  }
  GetItemRepositoryInfo(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.NavigationHandler.GetItemRepositoryInfo", { ItemId: itemId }, ...callbacks);
  }
}
