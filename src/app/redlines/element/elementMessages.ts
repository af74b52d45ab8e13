/** The pane of the selected element comes and goes with the host's messages, in the drawer of whichever screen is open. */
import { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MVC_COMMAND_HIDE_PROPERTIES_DIALOG,
  MVC_COMMAND_HIDE_REDLINE_ELEMENT_INFO,
  MVC_COMMAND_SHOW_REDLINE_ELEMENT_INFO,
  MVC_COMMAND_SHOW_UNEDITABLE_REDLINE_ELEMENT_INFO,
  ORVENDEL_MESSAGE_RefreshMarkupElementDrawer,
  ORVENDEL_MESSAGE_SelectionChanged,
  ORVENDEL_MESSAGE_UpdateMarkupElementDrawer,
} from "../../../gen/messages.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { isSameId } from "../records.ts";
import { RedlineElementPropertiesContainer } from "./RedlineElementPropertiesContainer.ts";
import { RedlineElementPropertiesUneditableContainer } from "./RedlineElementPropertiesUneditableContainer.ts";

export const RemoveTab = () => panes.markupElement.remove();

function show(message: Message): void {
  const info = message.GetData();
  const drawer = findDrawer();
  if (!info || !drawer) return;
  const before = panes.markupElement.find();
  if (before && isSameId(before.m_itemData.elId, info.elId)) {
    // Each undo has it made anew: people go on with what they see.
    const arrangement = before.GetArrangement();
    const isSelected = drawer.IsDrawerItemSelected(before);
    const pane = panes.markupElement.replace(() => new RedlineElementPropertiesContainer(info), {
      isSelected,
    });
    pane?.Arrange(arrangement);
    return;
  }
  const favorite = panes.redlineFavorites.find()?.m_activeFavorite;
  const isLabelExpected = favorite?.labelExpected === true;
  const pane = panes.markupElement.replace(
    () => new RedlineElementPropertiesContainer(info, isLabelExpected),
  );
  drawer.ShowDrawer();
  if (!favorite || isLabelExpected) {
    drawer.Open();
    return;
  }
  // Who draws one after the other wants to see the picture, unless he has chosen otherwise.
  pane?._TakeLatest(
    "autoclose",
    MobileVyl.LocalState.GetValue("Orvendel", "favorite_drawer_autoclose"),
    (closesByItself) => closesByItself === false && drawer.Open(),
  );
}

function showUneditable(message: Message): void {
  const info = message.GetData();
  const drawer = findDrawer();
  if (!info || !drawer) return;
  panes.markupElement.replace(() => new RedlineElementPropertiesUneditableContainer(info));
  drawer.ShowDrawer().Open();
}

/** The host is to send the element anew, also that of a pane which has gone. */
function refresh(): void {
  const elId = panes.markupElement.last()?.m_itemData?.elId;
  if (elId) MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_UpdateMarkupElementDrawer, { elId }));
}

export const elementMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_RefreshMarkupElementDrawer]: refresh,
  [MVC_COMMAND_SHOW_REDLINE_ELEMENT_INFO]: show,
  [MVC_COMMAND_SHOW_UNEDITABLE_REDLINE_ELEMENT_INFO]: showUneditable,
  [MVC_COMMAND_HIDE_REDLINE_ELEMENT_INFO]: RemoveTab,
  [MVC_COMMAND_HIDE_PROPERTIES_DIALOG]: RemoveTab,
  [ORVENDEL_MESSAGE_SelectionChanged]: (message) => {
    if (!message.GetData()?.isSelected) RemoveTab();
  },
};
