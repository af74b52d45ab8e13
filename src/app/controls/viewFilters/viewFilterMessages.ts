/** What the layers' pane does with the host's messages, while there is one. */
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import {
  ORVENDEL_MESSAGE_RefreshViewFilterStates,
  ORVENDEL_MESSAGE_SavedViewChanged,
  ORVENDEL_MESSAGE_ViewFiltersLoaded,
} from "../../../gen/messages.ts";
import { panes } from "../panes.ts";

export const viewFilterMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_ViewFiltersLoaded]: panes.viewFilters.hears((pane, message) => {
    const { filters, presets } = message.GetData() ?? {};
    pane.SetFilters(filters);
    pane._TakePresets(presets);
  }),
  [ORVENDEL_MESSAGE_RefreshViewFilterStates]: panes.viewFilters.hears((pane, message) =>
    pane.RefreshViewFilterStates(message.GetData() ?? {}),
  ),
  // Before the pane asks for the new view's filters.
  [ORVENDEL_MESSAGE_SavedViewChanged]: panes.viewFilters.hears((pane) => pane._ApplyFilters([], false)),
};
