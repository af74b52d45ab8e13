/**
 * Parts of the app that the shell calls when they are there. Each one's start puts it here; nobody keeps a copy, since a part may
 * come and go.
 */
import type { Message } from "../framework/bridge/Message.ts";
import type { MobileVylUiContainerView, MobileVylUiIconView, MobileVylUiView } from "../framework/ui.ts";
import type { ActiveAttributeGroupsContainer } from "./controls/attributeGroups/ActiveAttributeGroupsContainer.ts";
import type { InstanceInfoContainer } from "./controls/instanceInfo/InstanceInfoContainer.ts";
import type { SavedViewContainer } from "./controls/savedViews/SavedViewContainer.ts";
import type { SearchContainer } from "./controls/search/SearchContainer.ts";
import type { ViewFiltersContainer } from "./controls/viewFilters/ViewFiltersContainer.ts";

/** Of markup. A category has members. */
export interface Favorite {
  name?: string;
  members?: readonly Favorite[];
}
export interface FavoriteData {
  favorites?: readonly Favorite[];
  colors?: readonly object[];
}
/** By frontstage id. */
type PaneOf<Pane> = Record<string, Pane | null>;

export interface OptionalParts {
  /** Follows the device's position. */
  GPS: {
    RespondToMessage(message: Message): void;
    Prep(): void;
    /** `isRemembered` keeps the state for `RestoreState`. */
    Stop(isRemembered?: boolean): void;
    RestoreState(): void;
  } | null;
  /** The open markup's properties. */
  RedlinePropertiesContainerInstance: {
    GetOverrideBackButton(): boolean;
    SetOverrideBackButton(isOverridden: boolean): void;
  } | null;

  // Panes of the drawers. Whoever puts one in records it here.
  SearchContainerInstance: SearchContainer | null;
  ViewFiltersContainerInstance: ViewFiltersContainer | null;
  SavedViewContainerInstance: SavedViewContainer | null;
  ActiveAttributeGroupsContainerInstance: ActiveAttributeGroupsContainer | null;
  InstanceInfoContainerInstances: PaneOf<InstanceInfoContainer>;
  RedlineElementPropertiesContainerInstances: PaneOf<MobileVylUiContainerView>;
  ZOVInfoContainerInstance: MobileVylUiContainerView | null;
  RedlinesContainerInstance: { m_favoriteData?: FavoriteData | null } | null;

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
  RedlinePropertiesContainerInstance: null,
  SearchContainerInstance: null,
  ViewFiltersContainerInstance: null,
  SavedViewContainerInstance: null,
  ActiveAttributeGroupsContainerInstance: null,
  InstanceInfoContainerInstances: { walk: null, modelViewer: null, redlineViewer: null },
  RedlineElementPropertiesContainerInstances: { walk: null, modelViewer: null, redlineViewer: null },
  ZOVInfoContainerInstance: null,
  RedlinesContainerInstance: null,
  RedlineFavoritesContainer: null,
  OstrelUiProjectPicker: null,
  ZendryProfileDialog: null,
};
