/** Gives the model viewer's drawer fresh panes for the view that opens there. It is closed then, with the search in it. */
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { optionalParts } from "../../optionalParts.ts";
import { findDrawer } from "../drawers.ts";
import * as SavedViews from "../savedViews/index.ts";
import * as Search from "../search/index.ts";
import * as ViewFilters from "../viewFilters/index.ts";

export interface ModelForDrawer {
  /** Where the host has the pictures of the model's views. */
  projectInfoDir?: string;
  projectInfo?: ProjectRecord | null;
}

export function FillDrawer({ projectInfoDir }: ModelForDrawer): void {
  const drawer = findDrawer("modelViewer");
  if (!drawer) return;
  drawer.RemoveAllDrawerItems();
  const search = new Search.SearchContainer();
  optionalParts.SearchContainerInstance = search;
  drawer.InsertDrawerItemAtIndex(search, Search.DrawerIndex);
  const viewFilters = new ViewFilters.ViewFiltersContainer();
  optionalParts.ViewFiltersContainerInstance = viewFilters;
  drawer.InsertDrawerItemAtIndex(viewFilters, ViewFilters.DrawerIndex);
  const savedViews = new SavedViews.SavedViewContainer(projectInfoDir);
  optionalParts.SavedViewContainerInstance = savedViews;
  drawer.InsertDrawerItemAtIndex(savedViews, SavedViews.DrawerIndex);
  drawer.SelectDrawerItemAtIndex(0);
  drawer.ShowDrawer().Close();
  search.ShowRecentSearchHistory();
  viewFilters.Refresh();
  savedViews.Refresh();
}
