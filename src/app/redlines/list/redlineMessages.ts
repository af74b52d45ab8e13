/** What the list of redlines does with the host's messages, and the mail that the host wants written for a file of them. */
import { Message } from "../../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { MVC_COMMAND_SHOW_REDLINE_LIST, ORVENDEL_MESSAGE_SendRedlineEmail } from "../../../gen/messages.ts";
import { RemoveFileNameExtension } from "../../../OstrelUi/text/names.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { panes } from "../../controls/panes.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { GetFilenamePart } from "../../texts.ts";
import { isSameId, type RedlineRecord } from "../records.ts";
import { InvalidTitleDialog } from "../sharing/InvalidTitleDialog.ts";

/**
 * Answers the news of a temporary file with the texts for its mail. `filePath` and `messageData`
 * go back to the host just as they came.
 */
function sendMail(message: Message): void {
  // A message without data leaves both fields undefined instead of throwing.
  const { filePath, messageData } = message.GetData() ?? {};
  const { Redline_Email_Body_Format, Redline_Email_Subject } = OrvendelUi.l10n;
  // The body is a format filled with the file's name, without its extension. `toText` comes first
  // because the path may be missing.
  MobileVyl.Messages.SendToUiThread(
    new Message(ORVENDEL_MESSAGE_SendRedlineEmail, {
      filePath,
      messageData,
      bodyText: sprintf(
        Redline_Email_Body_Format,
        RemoveFileNameExtension(GetFilenamePart(toText(filePath))),
      ),
      subject: Redline_Email_Subject,
    }),
  );
}

/** Nobody needs a title for a redline that was deleted meanwhile. */
function forgetTitle(redlines: readonly RedlineRecord[]): void {
  const dialog = InvalidTitleDialog.shown;
  // One record with the dialog's id is enough to keep it open; an empty list closes it.
  if (dialog && !redlines.some(({ id }) => isSameId(id, dialog.m_info.id))) dialog.Dismiss();
}

export const redlineMessages: Record<string, MessageHandlerFunction> = {
  [MVC_COMMAND_SHOW_REDLINE_LIST]: panes.redlines.hears((pane, message) => {
    const redlines = message.GetData();
    // The pane takes in the new list before the dialog is checked against it.
    pane.UpdatePanelData(message);
    // Only a message without data leaves the dialog alone; null goes on to `recordsOf` as a list
    // would.
    if (redlines !== undefined) forgetTitle(recordsOf(redlines));
  }),
  "Orvendel.Message.TempRedlineFileCreated": sendMail,
};
