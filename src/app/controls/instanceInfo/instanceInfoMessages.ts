/** The pane of the picked element comes and goes with the host's messages, in the drawer of whichever frontstage is open. */
import type { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { FTI_INSTANCE_INFO_SHOW } from "../../../gen/features.ts";
import {
  MVC_COMMAND_HIDE_PROPERTIES_DIALOG,
  MVC_COMMAND_SHOW_INSTANCE_INFO,
  ORVENDEL_MESSAGE_UpdateAttributeGroupForTab,
} from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { logFlurry } from "../../logFlurry.ts";
import { findDrawer } from "../drawers.ts";
import { panes } from "../panes.ts";
import { InstanceInfoContainer } from "./InstanceInfoContainer.ts";

/**
 * Without data or a drawer nothing is shown, but the use of the feature has been counted by then.
 */
function show(message: Message): void {
  Analytics.trackFeature(FTI_INSTANCE_INFO_SHOW);
  logFlurry("Instance_Info_Show");
  const data = message.GetData();
  const drawer = findDrawer();
  if (!data || !drawer) return;
  drawer.Open();
  // A factory is passed instead of a pane, because a pane that is already there is filled again
  // with the new element.
  panes.elementInfo.show(() => new InstanceInfoContainer())?.UpdatePanelData(data);
  drawer.Open();
  drawer.Show();
}

/**
 * Takes no parameter, so that the message which the table below passes to its handlers can't end
 * up as the frontstage of `remove`.
 */
export const RemoveTab = () => panes.elementInfo.remove();

export function ActivateInfoTab(): void {
  const pane = panes.elementInfo.find();
  if (pane) findDrawer()?.SelectDrawerItem(pane);
}

/**
 * The pane of `modelViewer` decides: without it, one in the walk isn't updated either. A message
 * without data passes `undefined` on to both.
 */
function onHighlights(message: Message): void {
  const pane = panes.elementInfo.find("modelViewer");
  if (!pane) return;
  const highlight = message.GetData()?.instanceHilite;
  for (const each of [pane, panes.elementInfo.find("walk")]) each?.UpdatePanelGroupData(highlight);
}

export const instanceInfoMessages: Record<string, MessageHandlerFunction> = {
  [MVC_COMMAND_SHOW_INSTANCE_INFO]: show,
  [MVC_COMMAND_HIDE_PROPERTIES_DIALOG]: RemoveTab,
  [ORVENDEL_MESSAGE_UpdateAttributeGroupForTab]: onHighlights,
  InstanceInfoActivateInfoTab: ActivateInfoTab,
};
