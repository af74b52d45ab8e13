import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { MVC_COMMAND_SHOW_REDLINE_LIST } from "../../../gen/messages.ts";
import { panes } from "../../controls/panes.ts";

export const redlineMessages: Record<string, MessageHandlerFunction> = {
  [MVC_COMMAND_SHOW_REDLINE_LIST]: panes.redlines.hears((pane, message) => pane.UpdatePanelData(message)),
};
