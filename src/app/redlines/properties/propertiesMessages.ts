/** What the redlines' panes do with the host's messages about the open redline. */
import { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import {
  ORVENDEL_MESSAGE_InvalidRedlineTitle,
  ORVENDEL_MESSAGE_OpenRedlinePropertiesDrawer,
  ORVENDEL_MESSAGE_RedlineTitleFixed,
  ORVENDEL_MESSAGE_UpdateRedlinePropertiesDrawer,
} from "../../../gen/messages.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { IsRedlineViewerOpen } from "../../screens.ts";
import { findPalette, whenEditorIsOpen } from "../openRedlineEditor.ts";
import { isSameId } from "../records.ts";
import { InvalidTitleDialog } from "../sharing/InvalidTitleDialog.ts";
import { fillEditorDrawer } from "./editorDrawer.ts";
import { RedlinePropertiesContainer } from "./RedlinePropertiesContainer.ts";

/** `extraData` says how the editor begins: with a pen, unless told otherwise, and with the favourites only if told so. */
function open(message: Message): void {
  const { redlineProperties, extraData } = message.GetData() ?? {};
  if (!redlineProperties) return;
  whenEditorIsOpen(() => {
    fillEditorDrawer(redlineProperties);
    const drawer = findDrawer("redlineViewer");
    const favorites = extraData?.showFavorites === true && panes.redlineFavorites.find();
    if (favorites) {
      drawer?.SelectDrawerItem(favorites);
      drawer?.Open();
    } else drawer?.Close();
    if (extraData?.startTool !== false) {
      findPalette()?.OnStartMarkupType(new Message("Orvendel.Message.Pencil"));
    }
  });
}

/** The redline has other photos or fields. */
function update(message: Message): void {
  const before = panes.redlineProperties.find();
  const redline = message.GetData();
  if (!before || !redline) return;
  const arrangement = before.GetArrangement();
  const pane = panes.redlineProperties.replace(
    () => new RedlinePropertiesContainer(redline, before.m_project),
    { frontstage: "redlineViewer" },
  );
  pane?.Arrange(arrangement);
  pane?.SetOverrideBackButton(before.GetOverrideBackButton());
  const drawer = findDrawer("redlineViewer");
  if (!drawer || !IsRedlineViewerOpen()) return;
  // Some hosts lose sight of a drawer whose pane is replaced while it is open.
  drawer.Close();
  pane?._CallLater(() => drawer.ShowDrawer().Open());
}

function showTitle(id: unknown, title: string): void {
  const pane = panes.redlineProperties.find();
  if (pane && isSameId(pane.m_itemData.id, id)) pane.TitleChanged(title);
}

export const propertiesMessages: Record<string, MessageHandlerFunction> = {
  [ORVENDEL_MESSAGE_OpenRedlinePropertiesDrawer]: open,
  [ORVENDEL_MESSAGE_UpdateRedlinePropertiesDrawer]: update,
  [ORVENDEL_MESSAGE_InvalidRedlineTitle]: (message) => {
    const info = message.GetData();
    if (!info) return;
    // Else the pane would send the refused one again.
    showTitle(info.id, info.autoTitle);
    if (!InvalidTitleDialog.shown) new InvalidTitleDialog(info);
  },
  [ORVENDEL_MESSAGE_RedlineTitleFixed]: (message) => {
    const { shown, fixedId } = InvalidTitleDialog;
    // The host may have refused this one, too, by now.
    if (!shown || !isSameId(shown.m_info.id, fixedId)) showTitle(fixedId, message.GetData()?.title);
  },
};
