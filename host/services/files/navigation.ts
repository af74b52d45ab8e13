/** Browsing the repositories. */

import type { ServiceContext, UtilityService } from "../service.ts";
import { asNavigationItem, childrenOf, findItem, mainActionOf, setFavorite } from "./repositoryItems.ts";

/**
 * Ends the id of a details tab; it is cut off to get the id of the item whose children the tab
 * shows.
 */
const filesTab = ":Files";

function list(id: string, context: ServiceContext) {
  return childrenOf(findItem(id, context), context);
}

export const navigationService: UtilityService = {
  "MU.NavigationHandler.GetNavigation": async ({ ItemId }, context) => {
    await context.delay(150);
    // Read after the wait, so the answer includes what was added meanwhile.
    const items = list(ItemId, context);
    // Items that can hold others come first, the rest second. An empty `items` array is truthy, so
    // an empty folder stays in the first group. Both groups are returned even when one has nothing
    // in it.
    const groups = [items.filter((item) => item.items), items.filter((item) => !item.items)];
    return groups.map((group) => group.map((item) => asNavigationItem(item, context)));
  },
  "MU.NavigationHandler.GetMainAction": ({ ItemId }, context) => ({
    ItemAction: mainActionOf(findItem(ItemId, context)),
    ItemId,
  }),
  "MU.NavigationHandler.GetDetailsTabData": ({ ItemId }, context) => [
    list(ItemId.slice(0, -filesTab.length), context).map((item) => asNavigationItem(item, context)),
  ],
  "MU.RefreshHandler.RefreshViewCache": (_, { delay }) => delay(300),
  "MU.FavoritesHandler.AddFavorite": ({ ItemId }, context) => setFavorite(ItemId, true, context),
  "MU.FavoritesHandler.RemoveFavorite": ({ ItemId }, context) => setFavorite(ItemId, false, context),
};
