/** What the search pane does with the host's messages, while there is one. */
import { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContext } from "../../../framework/ui.ts";
import { FTI_SEARCH_VISIBLE_AREA } from "../../../gen/features.ts";
import * as names from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { findDrawer } from "../drawers.ts";
import { panes } from "../panes.ts";

/** The mark on a found element goes after a while. */
function removeMarkLater(message: Message): void {
  // Only the mark is taken away; `zoomFlag` is false, so the message doesn't ask for another zoom.
  const removeMark = () => {
    const change = { zoomFlag: false, decoratorFlag: true, decoratorRemove: true };
    MobileVyl.Messages.Send(new Message(names.MVC_REQUEST_ZOOM_TO, change));
  };
  // The delay comes from the message: 3000 waits 3000, while a message without data or without the
  // field gives `undefined || 0`, so 0.
  MobileVylUiContext.GetContext().RequestDelayedCallback(removeMark, message.GetData()?.timeOutMilsec || 0);
}

/**
 * Handlers by message name. `hears` wraps a function that wants the pane into one that takes just
 * the message, so entries need no check of their own for a pane.
 */
export const searchMessages: Record<string, MessageHandlerFunction> = {
  [names.MVC_COMMAND_SHOW_RECENT_SEARCH_HISTORY]: panes.search.hears((pane, message) =>
    pane.ShowRecentSearches(message),
  ),
  [names.MVC_COMMAND_SHOW_SUGGESTIONS]: panes.search.hears((pane, message) => pane.ShowSuggestions(message)),
  [names.MVC_COMMAND_SHOW_INSTANCE_LIST]: panes.search.hears((pane, message) => pane.ShowResults(message)),
  [names.ORVENDEL_MESSAGE_SearchStarted]: panes.search.hears((pane) => pane.OnSearchStarted()),
  [names.MVC_REQUEST_FORCE_VIEW_REFRESH]: panes.search.hears((pane) => pane.ClearSearchValue()),
  // The use is counted outside `hears`, so it is counted whether or not there is a pane. `hears`
  // only returns a handler, which is why it is called with the message right here.
  [names.ORVENDEL_MESSAGE_SearchInVisibleArea]: (message) => {
    Analytics.trackFeature(FTI_SEARCH_VISIBLE_AREA);
    panes.search.hears((pane) => pane.SearchVisibleArea())(message);
  },
  [names.MVC_COMMAND_START_TIMER_REMOVE_DECORATOR]: panes.search.hears((_, message) =>
    removeMarkLater(message),
  ),
  // Redlines are shown from their editor's drawer.
  [names.MVC_COMMAND_FOCUS_TO_MAP]: () => (findDrawer() ?? findDrawer("modelViewer"))?.Close(),
};
