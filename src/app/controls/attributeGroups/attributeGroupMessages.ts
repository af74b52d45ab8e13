/** The pane of the highlights comes with the first of them and goes with the last. */
import type { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { ORVENDEL_MESSAGE_UpdateAttributeGroupForTab } from "../../../gen/messages.ts";
import { findDrawer } from "../drawers.ts";
import { panes } from "../panes.ts";
import { DrawerIndex } from "../search/constants.ts";
import { ActiveAttributeGroupsContainer } from "./ActiveAttributeGroupsContainer.ts";

function onHighlights(message: Message): void {
  const { hilites, count } = message.GetData() ?? {};
  const drawer = findDrawer();
  if (!drawer) return;
  const elementPane = panes.elementInfo.find();
  let pane = panes.highlights.find();
  // An explicit count of 0 removes the pane. If there is none, nothing happens and the drawer's
  // selection stays untouched.
  if (count === 0) {
    if (!pane) return;
    panes.highlights.remove();
    if (elementPane) drawer.SelectDrawerItem(elementPane);
    else drawer.SelectDrawerItemAtIndex(DrawerIndex);
    return;
  }
  if (!pane) {
    // Made unselected, since the next lines decide: an element's pane keeps the front, and the
    // highlights are selected only without one.
    pane = panes.highlights.replace(() => new ActiveAttributeGroupsContainer(), { isSelected: false });
    if (elementPane) drawer.SelectDrawerItem(elementPane);
    else if (pane) drawer.SelectDrawerItem(pane);
  }
  // Runs for new and existing panes alike. Later reports refresh the rows without changing which
  // pane is selected.
  pane?.UpdateGroups(hilites);
}

export const attributeGroupMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_UpdateAttributeGroupForTab]: onHighlights,
};
