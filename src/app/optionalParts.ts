/**
 * Parts of the app that the shell calls when they are there. Each one's start puts it here; nobody keeps a copy, since a part may
 * come and go. The panes of the drawers stand in `controls/panes.ts`.
 */
import type { Message } from "../framework/bridge/Message.ts";
import type { MobileVylUiIconView, MobileVylUiView } from "../framework/ui.ts";

/** Of markup. A category has members. */
export interface Favorite {
  name?: string;
  members?: readonly Favorite[];
}
export interface FavoriteData {
  favorites?: readonly Favorite[];
  colors?: readonly object[];
}

export interface OptionalParts {
  /** Follows the device's position. */
  GPS: {
    RespondToMessage(message: Message): void;
    Prep(): void;
    /** `isRemembered` keeps the state for `RestoreState`. */
    Stop(isRemembered?: boolean): void;
    RestoreState(): void;
  } | null;
  /** Shows a favourite's icon in another pane's row. */
  RedlineFavoritesContainer: {
    ConfigureItemIcon(
      icon: MobileVylUiIconView,
      background: MobileVylUiView,
      holder: MobileVylUiView,
      favorite: Favorite,
      colors: readonly object[],
    ): void;
  } | null;

  OstrelUiProjectPicker: { LoadLocalizedText(): void } | null;
  ZendryProfileDialog: {
    LoadLocalizedText(): void;
    SetHideSignOut(isHidden: boolean): void;
    SetShowZendryClientMessage(isShown: boolean): void;
  } | null;
}

export const optionalParts: OptionalParts = {
  GPS: null,
  RedlineFavoritesContainer: null,
  OstrelUiProjectPicker: null,
  ZendryProfileDialog: null,
};
