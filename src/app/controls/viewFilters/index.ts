/** The pane of the layers, under the name `ViewFilters`. */
import { panes } from "../panes.ts";

export const DrawerIndex = panes.viewFilters.index;
export { SetTextColorFromItemData } from "./filterRows.ts";
export { ViewFiltersContainer } from "./ViewFiltersContainer.ts";
