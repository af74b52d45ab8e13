/*
 * Asks the host's UI state whether a refresh button is wanted and adds one to the owner, level
 * with its header, when the answer is true. Pressing it loads nothing here but calls LoadFavorites
 * on another view.
 */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  type MobileVylUiContainerView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { APPSTATE_ShowFavoritesRefreshButton } from "../../../gen/keys.ts";
import { panes } from "../../controls/panes.ts";

const size = 48;
const white = 0xffffffff;

interface FavoritesLoader {
  LoadFavorites?(): void;
}

/** Where the host wants it: people who write favourites have them loaded again, by the list of redlines or else by the owner. */
export function AddFavoritesRefreshButtonIfNeeded(
  owner: MobileVylUiContainerView,
  header: MobileVylUiView,
): void {
  const answer = MobileVyl.AbstractUiState.GetValue(APPSTATE_ShowFavoritesRefreshButton, false);
  owner._TakeLatest("favoritesRefreshButton", answer, (isShown) => {
    if (isShown !== true) return;
    const button = new MobileVylUiButton();
    button.SetDimensions(size, size);
    button.SetIcon(new MobileVylUiResourcePath("refresh_dark_24.png"), white, 24, 24);
    button.SetTooltip("Refresh Favorites");
    button.AlignRightToRight(owner);
    button.VerticalAxisCenterline().Align(header.VerticalAxisCenterline());
    button.OnPressed(() => {
      // Looked up at each press, so a redlines pane that has opened or gone since then is taken
      // into account.
      const loader = (panes.redlines.find() ?? owner) as FavoritesLoader;
      // A view without LoadFavorites makes the press do nothing.
      loader.LoadFavorites?.();
    });
    owner.AddView(button);
  });
}
