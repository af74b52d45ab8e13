/** The forms tile of the asset-information server. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

/**
 * The tile is requested by project, set up by root and listed by view, yet each of these ids is
 * sent as `ItemId`.
 */
export class KqFormsTileHandler extends BaseHandler {
  GetFormsTile(projectId: string, ...callbacks: Callbacks) {
    return this._Request("MU.KqFormsTileHandler.GetFormsTile", { ItemId: projectId }, ...callbacks);
  }
  /**
   * The optional forms come before the callbacks, so a caller without forms passes `undefined` in
   * their place.
   */
  SetupFormsTile(
    rootId: string,
    label: string,
    description: string,
    favoritedForms?: unknown,
    ...callbacks: CallbacksWithCompletion
  ) {
    return this._Request(
      "MU.KqFormsTileHandler.SetupFormsTile",
      { ItemId: rootId, Label: label, Description: description, Forms: favoritedForms },
      ...callbacks,
    );
  }
  GetAllLocalForms(viewId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.KqFormsTileHandler.GetAllLocalForms", { ItemId: viewId }, ...callbacks);
  }
  /**
   * Takes no id, unlike `GetAllLocalForms`, so it can't be limited to one view.
   */
  SyncAllLocalForms(...callbacks: Callbacks) {
    return this._Request("MU.KqFormsTileHandler.SyncAllLocalForms", {}, ...callbacks);
  }
}
