/**
 * The panes of the drawers, by kind, with the names under which hosts' scripts find them. Other code reaches a pane through its
 * line here, and imports no more of it than its type.
 */

import type { ZOVContainer } from "../inspections/pane/ZOVContainer.ts";
import type { ZOVInfoContainer } from "../inspections/pane/ZOVInfoContainer.ts";
import type { ElementPane } from "../redlines/element/ElementPane.ts";
import type { RedlineFavoritesContainer } from "../redlines/favourites/RedlineFavoritesContainer.ts";
import type { RedlineContainer } from "../redlines/list/RedlineContainer.ts";
import type { RedlinePropertiesContainer } from "../redlines/properties/RedlinePropertiesContainer.ts";
import type { ActiveAttributeGroupsContainer } from "./attributeGroups/ActiveAttributeGroupsContainer.ts";
import { type DrawerFrontstage, findDrawer } from "./drawers.ts";
import type { InstanceInfoContainer } from "./instanceInfo/InstanceInfoContainer.ts";
import { PaneKind } from "./PaneKind.ts";
import type { SavedViewContainer } from "./savedViews/SavedViewContainer.ts";
import { DrawerIndex } from "./search/constants.ts";
import type { SearchContainer } from "./search/SearchContainer.ts";
import type { ViewFiltersContainer } from "./viewFilters/ViewFiltersContainer.ts";

class ElementInfoKind extends PaneKind<InstanceInfoContainer> {
  /** What the walk showed is out of date as well. */
  override remove(frontstage?: DrawerFrontstage): void {
    super.remove(frontstage);
    if (this.find("walk")) findDrawer("walk")?.Hide();
  }
}

export const panes = {
  search: new PaneKind<SearchContainer>("SearchContainerInstance", { index: DrawerIndex }),
  viewFilters: new PaneKind<ViewFiltersContainer>("ViewFiltersContainerInstance", { index: 1 }),
  savedViews: new PaneKind<SavedViewContainer>("SavedViewContainerInstance", { index: 2 }),
  redlines: new PaneKind<RedlineContainer>("RedlinesContainerInstance", { index: 3 }),
  /** Ready-made settings of the markup tools. */
  redlineFavorites: new PaneKind<RedlineFavoritesContainer>("RedlineFavorites.ContainerInstance", {
    index: 1,
  }),
  redlineProperties: new PaneKind<RedlinePropertiesContainer>("RedlinePropertiesContainerInstance", {
    index: 0,
  }),

  /** What the picked element is. */
  elementInfo: new ElementInfoKind("InstanceInfoContainerInstances", { isPerFrontstage: true }),
  /** A piece of markup, whether it can be edited or not. */
  markupElement: new PaneKind<ElementPane>("RedlineElementPropertiesContainerInstances", {
    index: 1,
    isPerFrontstage: true,
    isRemembered: true,
  }),
  /** The works in a street, or their inspection. */
  worksInfo: new PaneKind<ZOVInfoContainer>("ZOVInfoContainerInstance"),
  /** What people can do with inspections, which depends on whether they are logged in. */
  inspections: new PaneKind<ZOVContainer>("ZOVContainerInstance"),
  highlights: new PaneKind<ActiveAttributeGroupsContainer>("ActiveAttributeGroupsContainerInstance"),
};

/** Those that show what people have picked in the picture. */
const pickedKinds = [panes.elementInfo, panes.markupElement, panes.worksInfo];
PaneKind.takeTurns(pickedKinds);

/** In the open frontstage. */
export const isAnythingPicked = (): boolean => pickedKinds.some((kind) => kind.find() !== null);

export function publishPanes(): void {
  for (const kind of Object.values(panes)) kind.publish();
}
