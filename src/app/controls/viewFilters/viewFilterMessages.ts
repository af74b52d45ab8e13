/** What the layers' pane does with the host's messages, while there is one. */
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import {
  ORVENDEL_MESSAGE_RefreshViewFilterStates,
  ORVENDEL_MESSAGE_SavedViewChanged,
  ORVENDEL_MESSAGE_ViewFiltersLoaded,
} from "../../../gen/messages.ts";
import { onPane } from "../onPane.ts";

const onFilterPane = onPane("ViewFiltersContainerInstance");

export const viewFilterMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_ViewFiltersLoaded]: onFilterPane((pane, message) => {
    const { filters, presets } = message.GetData() ?? {};
    pane.SetFilters(filters);
    pane.SetPresets(presets);
  }),
  [ORVENDEL_MESSAGE_RefreshViewFilterStates]: onFilterPane((pane, message) =>
    pane.RefreshViewFilterStates(message.GetData() ?? {}),
  ),
  // Before the pane asks for the new view's filters.
  [ORVENDEL_MESSAGE_SavedViewChanged]: onFilterPane((pane) => pane._ApplyFilters([], false)),
};
