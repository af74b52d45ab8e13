/** The search pane of the model viewer's drawer, under the name `Search`. */
export * from "./constants.ts";
export { GenericSearchPanel } from "./GenericSearchPanel.ts";
export { RecentSearchHistoryPanel } from "./RecentSearchHistoryPanel.ts";
export { SearchContainer } from "./SearchContainer.ts";
