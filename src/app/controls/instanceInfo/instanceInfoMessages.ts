/** The pane of the picked element comes and goes with the host's messages, in the drawer of whichever frontstage is open. */
import type { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { FTI_INSTANCE_INFO_SHOW } from "../../../gen/features.ts";
import {
  MVC_COMMAND_HIDE_PROPERTIES_DIALOG,
  MVC_COMMAND_SHOW_INSTANCE_INFO,
  ORVENDEL_MESSAGE_UpdateAttributeGroupForTab,
} from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { logFlurry } from "../../logFlurry.ts";
import { optionalParts } from "../../optionalParts.ts";
import { findDrawer } from "../drawers.ts";
import { DrawerIndex } from "../search/constants.ts";
import { InstanceInfoContainer } from "./InstanceInfoContainer.ts";

const openFrontstageId = () => ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId() ?? "";

function show(message: Message): void {
  Analytics.trackFeature(FTI_INSTANCE_INFO_SHOW);
  logFlurry("Instance_Info_Show");
  const data = message.GetData();
  const drawer = findDrawer();
  if (!data || !drawer) return;
  drawer.Open();

  // Panes that show an element take each other's place.
  const id = openFrontstageId();
  const markup = optionalParts.RedlineElementPropertiesContainerInstances[id];
  if (markup) drawer.RemoveDrawerItem(markup);
  optionalParts.RedlineElementPropertiesContainerInstances[id] = null;
  const works = optionalParts.ZOVInfoContainerInstance;
  if (works) drawer.RemoveDrawerItem(works);
  optionalParts.ZOVInfoContainerInstance = null;

  const panes = optionalParts.InstanceInfoContainerInstances;
  let pane = panes[id];
  if (pane) {
    drawer.SelectDrawerItem(pane);
  } else {
    pane = new InstanceInfoContainer();
    panes[id] = pane;
    drawer.AddDrawerItem(pane, true);
  }
  pane.UpdatePanelData(data);
  drawer.Open();
  drawer.Show();
}

export function RemoveTab(): void {
  const panes = optionalParts.InstanceInfoContainerInstances;
  const pane = panes[openFrontstageId()];
  const drawer = findDrawer();
  if (pane && drawer) {
    const wasSelected = drawer.IsDrawerItemSelected(pane);
    const active = drawer.GetActiveDrawerItem();
    drawer.RemoveDrawerItem(pane);
    if (wasSelected) drawer.SelectDrawerItemAtIndex(DrawerIndex);
    else if (active) drawer.SelectDrawerItem(active);
  }
  if (panes.walk) findDrawer("walk")?.Hide();
}

export function ActivateInfoTab(): void {
  const pane = optionalParts.InstanceInfoContainerInstances[openFrontstageId()];
  if (pane) findDrawer()?.SelectDrawerItem(pane);
}

function onHighlights(message: Message): void {
  const { modelViewer, walk } = optionalParts.InstanceInfoContainerInstances;
  if (!modelViewer) return;
  const highlight = message.GetData()?.instanceHilite;
  for (const pane of [modelViewer, walk]) pane?.UpdatePanelGroupData(highlight);
}

export const instanceInfoMessages: Record<string, MessageHandlerFunction> = {
  [MVC_COMMAND_SHOW_INSTANCE_INFO]: show,
  [MVC_COMMAND_HIDE_PROPERTIES_DIALOG]: RemoveTab,
  [ORVENDEL_MESSAGE_UpdateAttributeGroupForTab]: onHighlights,
  InstanceInfoActivateInfoTab: ActivateInfoTab,
};
