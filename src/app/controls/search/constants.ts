import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ORVENDEL_MESSAGE_CancelSearch } from "../../../gen/messages.ts";

/** Where the search pane stands in the drawer. */
export const DrawerIndex = 0;

// The lists that take turns below the search box.
export const Suggestions = "Suggestions";
export const SearchResults = "SearchResults";
export const RecentSearchHistory = "RecentSearchHistory";
export type PanelKey = typeof Suggestions | typeof SearchResults | typeof RecentSearchHistory;

/** Only a search of the visible area: the picture is about to change. */
export function CancelViewSearch(): void {
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_CancelSearch, { type: "view_search" }));
}
