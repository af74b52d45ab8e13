/** What the host tells the two panes of inspections: which works or site is tapped, and which street is selected. */
import type { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { MVC_COMMAND_HIDE_PROPERTIES_DIALOG, MVC_COMMAND_SHOW_INSTANCE_INFO } from "../../../gen/messages.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { logFlurry } from "../../logFlurry.ts";
import { ZOVInfoContainer } from "./ZOVInfoContainer.ts";

/**
 * Both tables below listen to this message: one shows the pane, the other switches off what
 * belongs to a selected street.
 */
const showInfoPane = "MVC.Command.ZOV.ShowInfoPane";

/**
 * Without data or an open screen's drawer only the event is logged. A pane that is already in the
 * drawer is used again and filled with the new data; the function that makes one is for when there
 * is none.
 */
function show(message: Message): void {
  logFlurry("Instance_Info_Show");
  const data = message.GetData();
  const drawer = findDrawer();
  if (!data || !drawer) return;
  drawer.Open();
  panes.worksInfo.show(() => new ZOVInfoContainer())?.SetupWithData(data);
  drawer.Open();
  drawer.Show();
}

/**
 * Works and sites come and go with the map's selection, and a saved inspection form makes the pane
 * ask the host for fresh data.
 */
export const worksInfoMessages: Record<string, MessageHandlerFunction> = {
  [showInfoPane]: show,
  // Removing the pane also ends what hangs on it, such as an open dialog for a new inspection.
  [MVC_COMMAND_HIDE_PROPERTIES_DIALOG]: () => panes.worksInfo.remove(),
  "ZOV.Message.SaveInspectionFormCollection": panes.worksInfo.hears((pane) => pane.Refresh()),
};

/** What is shown now is no street. */
const deselectStreet = panes.inspections.hears((pane) => pane.SetStreetRelatedViewsEnabledState(false));

/**
 * A tap on works or a site and an emptied selection have the same effect here: inspections of a
 * street can't be started until a street is confirmed again.
 */
export const inspectionMessages: Record<string, MessageHandlerFunction> = {
  [MVC_COMMAND_SHOW_INSTANCE_INFO]: panes.inspections.hears((pane, message) =>
    pane.HandleShowInstanceInfo(message),
  ),
  [showInfoPane]: deselectStreet,
  [MVC_COMMAND_HIDE_PROPERTIES_DIALOG]: deselectStreet,
};
