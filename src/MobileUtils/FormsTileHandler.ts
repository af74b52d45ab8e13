/** The forms tile of a repository's view: listing, caching, synchronising and associating forms. */
import { BaseHandler, type CallbacksWithCompletion } from "./BaseHandler.ts";

/**
 * A view or an item is sent as `ItemId` throughout, while the forms concerned travel beside it in
 * the payload.
 */
export class FormsTileHandler extends BaseHandler {
  GetZendryForms(viewId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsTileHandler.GetZendryForms", { ItemId: viewId }, ...callbacks);
  }
  RefreshTile(viewId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsTileHandler.RefreshTile", { ItemId: viewId }, ...callbacks);
  }
  /**
   * Takes the form's definition itself, not an id, and passes it on unread.
   */
  CacheForm(itemId: string, formDef: unknown, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsTileHandler.CacheForm", { ItemId: itemId, FormDef: formDef }, ...callbacks);
  }
  SyncSelectedForms(
    viewId: string,
    selectedForms: readonly unknown[],
    ...callbacks: CallbacksWithCompletion
  ) {
    // The selection goes out under `ItemIds`. Its elements are typed `unknown`, so the compiler
    // won't object to whole form objects. An empty selection is sent like any other.
    return this._Request(
      "MU.FormsTileHandler.SyncSelectedForms",
      { ItemId: viewId, ItemIds: selectedForms },
      ...callbacks,
    );
  }
  AssociateSelectedForms(
    viewId: string,
    selectedForms: readonly unknown[],
    ...callbacks: CallbacksWithCompletion
  ) {
    // The payload is built just as in `SyncSelectedForms`; only the request name differs.
    return this._Request(
      "MU.FormsTileHandler.AssociateSelectedForms",
      { ItemId: viewId, ItemIds: selectedForms },
      ...callbacks,
    );
  }
  GetLocalFormsCount(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FormsTileHandler.GetLocalFormsCount", { ItemId: itemId }, ...callbacks);
  }
}
