/** Forms of the cloud service. */
import { BaseHandler, type CallbacksWithCompletion } from "./BaseHandler.ts";
import type { Payload } from "./vocabulary.ts";

export class ZendryFormsHandler extends BaseHandler {
  IsZendryFormsCapable(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.ZendryFormsHandler.IsZendryFormsCapable", { ItemId: itemId }, ...callbacks);
  }
  GetChildForms(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.ZendryFormsHandler.GetChildForms", { ItemId: itemId }, ...callbacks);
  }
  FilterItemsWithZendryForms(
    itemId: string,
    itemIds: readonly string[],
    ...callbacks: CallbacksWithCompletion
  ) {
    return this._Request(
      "MU.ZendryFormsHandler.FilterItemsWithZendryForms",
      { ItemId: itemId, ItemIds: itemIds },
      ...callbacks,
    );
  }
  GetZendryFormsRepo(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.ZendryFormsHandler.GetZendryFormsRepo", { ItemId: itemId }, ...callbacks);
  }
  GetSettings(...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.ZendryFormsHandler.Settings.GetSettings", {}, ...callbacks);
  }
  SetSettings(settings: Payload, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.ZendryFormsHandler.Settings.SetSettings", settings, ...callbacks);
  }
}
