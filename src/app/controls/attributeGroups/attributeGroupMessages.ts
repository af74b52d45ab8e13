/** The pane of the highlights comes with the first of them and goes with the last. */
import type { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { ORVENDEL_MESSAGE_UpdateAttributeGroupForTab } from "../../../gen/messages.ts";
import { optionalParts } from "../../optionalParts.ts";
import { type DrawerFrontstage, findDrawer } from "../drawers.ts";
import { DrawerIndex } from "../search/constants.ts";
import { ActiveAttributeGroupsContainer } from "./ActiveAttributeGroupsContainer.ts";

function onHighlights(message: Message): void {
  const { hilites, count } = message.GetData() ?? {};
  const drawer = findDrawer();
  if (!drawer) return;
  const openId = ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId() ?? "";
  const elementPane = optionalParts.InstanceInfoContainerInstances[openId];
  let pane = optionalParts.ActiveAttributeGroupsContainerInstance;
  if (count === 0) {
    if (!pane) return;
    findDrawer(pane.m_frontstageId as DrawerFrontstage)?.RemoveDrawerItem(pane);
    optionalParts.ActiveAttributeGroupsContainerInstance = null;
    if (elementPane) drawer.SelectDrawerItem(elementPane);
    else drawer.SelectDrawerItemAtIndex(DrawerIndex);
    return;
  }
  if (!pane) {
    pane = new ActiveAttributeGroupsContainer();
    optionalParts.ActiveAttributeGroupsContainerInstance = pane;
    drawer.AddDrawerItem(pane, false);
    drawer.SelectDrawerItem(elementPane ?? pane);
  }
  pane.UpdateGroups(hilites);
}

export const attributeGroupMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_UpdateAttributeGroupForTab]: onHighlights,
};
