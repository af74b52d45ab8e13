/** The user's favourite items on the server. */
import {
  BaseHandler,
  type Callbacks,
  type OnCompleted,
  type OnError,
  type OnSuccess,
} from "./BaseHandler.ts";
import { MU_Retrieve_Mode_Auto } from "./gen/values.ts";
import type { NavigationItem, RetrieveMode } from "./records.ts";

/**
 * The callbacks of `GetFavorites` are written out one by one because the retrieve mode follows
 * them, and a rest parameter would have to be last.
 */
export class FavoritesHandler extends BaseHandler {
  /** The favourites under a shortcut. */
  GetFavorites(
    shortcutId: string,
    onSuccess?: OnSuccess<NavigationItem[]>,
    onError?: OnError,
    onCompleted?: OnCompleted,
    retrieveMode?: RetrieveMode,
  ) {
    // With `||` a missing mode becomes `MU_Retrieve_Mode_Auto`, and so does a falsy one such as 0.
    return this._Request(
      "MU.FavoritesHandler.GetFavorites",
      { ItemId: shortcutId, RetrieveMode: retrieveMode || MU_Retrieve_Mode_Auto },
      onSuccess,
      onError,
      onCompleted,
    );
  }
  /**
   * No list is kept here, so an array received earlier from `GetFavorites` doesn't change.
   */
  AddFavorite(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FavoritesHandler.AddFavorite", { ItemId: itemId }, ...callbacks);
  }
  RemoveFavorite(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FavoritesHandler.RemoveFavorite", { ItemId: itemId }, ...callbacks);
  }
}
