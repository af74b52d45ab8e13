/** The pane of the layers, under the name `ViewFilters`. */
export const DrawerIndex = 1;
export { SetTextColorFromItemData } from "./filterRows.ts";
export { ViewFiltersContainer } from "./ViewFiltersContainer.ts";
