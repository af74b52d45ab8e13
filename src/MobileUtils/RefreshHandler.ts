/** The host's copy of what a server lists. */
import { BaseHandler, type CallbacksWithCompletion } from "./BaseHandler.ts";

export class RefreshHandler extends BaseHandler {
  /** Reads the item's children from the server again. */
  RefreshViewCache(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.RefreshHandler.RefreshViewCache", { ItemId: itemId }, ...callbacks);
  }
}
