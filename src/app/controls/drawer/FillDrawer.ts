/** Gives the model viewer's drawer fresh panes for the view that opens there. It is closed then, with the search in it. */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { ZOVContainer } from "../../inspections/pane/ZOVContainer.ts";
import { RedlineContainer } from "../../redlines/list/RedlineContainer.ts";
import { findDrawer } from "../drawers.ts";
import { panes } from "../panes.ts";
import { SavedViewContainer } from "../savedViews/SavedViewContainer.ts";
import { SearchContainer } from "../search/SearchContainer.ts";
import { ViewFiltersContainer } from "../viewFilters/ViewFiltersContainer.ts";

export interface ModelForDrawer {
  /** Where the host has the pictures of the model's views. */
  projectInfoDir?: string;
  projectInfo?: ProjectRecord | null;
}

interface SwitchedPane {
  /** Of the application's state. */
  key: string;
  /** The value with which the pane is there. The host may have none: that is false. */
  value: boolean;
  add(model: ModelForDrawer): unknown;
}

/** The last pane to come shows when the drawer opens. Whoever has opened it already keeps what he is at. */
const latePlace = () =>
  ({ frontstage: "modelViewer", isSelected: !findDrawer("modelViewer")?.IsOpen() }) as const;

/** Panes that the application's state lets in. They join in this order, after the others. */
export const switchedPanes: SwitchedPane[] = [
  {
    key: "APPSTATE_RedlineDisabled",
    value: false,
    add: ({ projectInfo }) => panes.redlines.replace(() => new RedlineContainer(projectInfo), latePlace()),
  },
  {
    key: "APPSTATE_ZOVEnabled",
    value: true,
    add: () => panes.inspections.replace(() => new ZOVContainer(), latePlace()),
  },
];

export function FillDrawer(model: ModelForDrawer): void {
  const drawer = findDrawer("modelViewer");
  if (!drawer) return;
  drawer.RemoveAllDrawerItems();
  const place = { frontstage: "modelViewer" } as const;
  const search = panes.search.replace(() => new SearchContainer(), place);
  const viewFilters = panes.viewFilters.replace(() => new ViewFiltersContainer(), place);
  const savedViews = panes.savedViews.replace(() => new SavedViewContainer(model.projectInfoDir), place);
  for (const { key, value, add } of switchedPanes) {
    MobileVyl.AbstractUiState.GetValue(key, false).Then((current) => {
      // The next model may have been opened meanwhile, with a search of its own.
      if (current === value && search && !search.__destroyed) add(model);
    });
  }
  drawer.SelectDrawerItemAtIndex(0);
  drawer.ShowDrawer().Close();
  search?.ShowRecentSearchHistory();
  viewFilters?.Refresh();
  savedViews?.Refresh();
}
