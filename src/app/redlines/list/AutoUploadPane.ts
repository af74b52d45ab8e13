/**
 * Redlines that carry the folder they belong to go there by themselves. One upload runs at a time, also when the open redline's own
 * pane has asked for it.
 */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_AutoUploadRedlines,
  ORVENDEL_MESSAGE_AutoUploadRedlinesProgress,
  ORVENDEL_MESSAGE_AutoUploadRedlinesResponse,
  ORVENDEL_MESSAGE_SaveKtpRepositoryCredentials,
  ORVENDEL_MESSAGE_ShowAutoUploadProgress,
} from "../../../gen/messages.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../../MobileUtils/records.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { panes } from "../../controls/panes.ts";
import { KtpLoginDialog } from "../../KtpLoginDialog.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { HideTextSpinner } from "../../spinners.ts";
import { isSameId, type RedlineRecord, UpdateSubmissionDate } from "../records.ts";
import { AutoUploadProgressDialog } from "../sharing/AutoUploadProgressDialog.ts";
import { startHostWork } from "../sharing/hostWork.ts";
import { sharing } from "../sharing/SharingPane.ts";

/**
 * Everything is optional, since a response without data is read as an empty object.
 */
interface UploadResponse {
  /** Those that have arrived, also after an error. */
  successfulIds?: readonly unknown[];
  isError?: boolean;
  wasCanceled?: boolean;
  loginFailed?: boolean;
  /** Where the user has to log in. */
  properties?: { ChangeSetsFullyQualifiedServerName?: string; ChangeSetsRepository?: string };
  credentials?: { username?: string };
  error?: ErrorRecord;
}

/** Under which the host keeps the password. */
const credentialsKey = "ChangeSetsCredentials";

/**
 * The batch under way stays at the front of m_uploads until it is finished or given up, so the
 * length also tells whether the pane is busy. Each way for a batch to end has to reach
 * _UploadNext, or those behind it wait forever.
 */
export abstract class AutoUploadPane extends sharing(MobileVylUiContainerView) {
  /** The ids of each upload. The first one is under way. */
  declare m_uploads: (readonly unknown[])[];
  declare m_autoUploadProgressDialog: AutoUploadProgressDialog | null;
  /** After an upload that nothing was heard of for too long. */
  declare m_stopListeningForLate: () => void;

  override _SetDefaults(): void {
    super._SetDefaults();
    // Does nothing at first, so _Upload can call it without a check.
    this.m_stopListeningForLate = () => {};
    this.m_uploads = [];
    this.m_autoUploadProgressDialog = null;
  }

  abstract GetRedlines(): readonly RedlineRecord[];

  StartAutoUploads(autoUploadIds: readonly unknown[]): void {
    this.m_uploads.push(autoUploadIds);
    // A length of 1 means that nothing was under way before the push. A second batch makes it 2
    // and waits for _UploadNext.
    if (this.m_uploads.length === 1) this._Upload();
  }
  private _Upload(): void {
    const ids = this.m_uploads[0];
    // This also ends the chain: after the last batch has been shifted out there are no ids.
    if (!ids || this.__destroyed) return;
    // Otherwise the answer to this upload would also reach the listener that was left behind by an
    // earlier one.
    this.m_stopListeningForLate();
    // The callbacks use `leave`, which is declared further down, so none of them may run before
    // startHostWork has returned.
    const end = startHostWork(
      new Message(ORVENDEL_MESSAGE_AutoUploadRedlines, { ids }),
      {
        [ORVENDEL_MESSAGE_ShowAutoUploadProgress]: () => this.OnShowAutoUploadProgress(ids.length),
        [ORVENDEL_MESSAGE_AutoUploadRedlinesProgress]: () => {},
        [ORVENDEL_MESSAGE_AutoUploadRedlinesResponse]: (message) => {
          leave();
          this.OnAutoUploadRedlinesResponse(ids, message);
        },
      },
      () => {
        leave();
        this._UploadNext();
        // If another batch has begun, its own handler listens for responses. The extra listener is
        // for an empty queue.
        if (this.m_uploads.length === 0) this._ListenForLate();
      },
    );
    // One cleanup serves the answer, the upload given up and the end of the pane: it stops the
    // host work and takes the progress dialog away.
    const leave = this._UntilEnd(() => {
      end();
      this._CloseProgress();
    });
  }
  /** People have been told that something is wrong, but the redlines may arrive all the same. */
  private _ListenForLate(): void {
    this.m_stopListeningForLate = this._ListenToMessages(
      ORVENDEL_MESSAGE_AutoUploadRedlinesResponse,
      (message) => {
        // One late response is enough, so the listener removes itself. It marks the redlines but
        // shows no error and leaves the queue alone.
        this.m_stopListeningForLate();
        this._MarkUploaded(message.GetData()?.successfulIds ?? []);
      },
    );
  }
  private _UploadNext(): void {
    this.m_uploads.shift();
    this._Upload();
  }

  OnShowAutoUploadProgress(numFiles: number): void {
    // A dialog that is already there is kept, with the number of files it was made with.
    this.m_autoUploadProgressDialog ??= new AutoUploadProgressDialog(numFiles);
    HideTextSpinner();
  }
  private _CloseProgress(): void {
    const dialog = this.m_autoUploadProgressDialog;
    // The field is emptied before the dialog is dismissed, so a second call finds nothing to
    // close.
    this.m_autoUploadProgressDialog = null;
    if (dialog && !dialog.__destroyed) dialog.Dismiss();
  }

  /**
   * What has arrived is marked first, whatever else the response says. A refused login then keeps
   * the batch at the front while the user is asked; other errors are shown and the next batch
   * begins. A cancelled upload moves on without an error.
   */
  OnAutoUploadRedlinesResponse(autoUploadIds: readonly unknown[], event: Message): void {
    const response: UploadResponse = event.GetData() ?? {};
    this._MarkUploaded(response.successfulIds ?? []);
    const hasFailed = response.isError === true && !response.wasCanceled;
    if (hasFailed && response.loginFailed && response.properties) {
      this._AskForPassword(response, autoUploadIds);
      return;
    }
    if (hasFailed) Messenger.global.DefaultErrorHandler(response.error);
    this._UploadNext();
  }
  private _MarkUploaded(ids: readonly unknown[]): void {
    // All redlines of one response get the same time.
    const date = new Date().toISOString();
    const isUploaded = ({ id }: RedlineRecord) => ids.some((uploaded) => isSameId(uploaded, id));
    for (const redline of this.GetRedlines()) if (isUploaded(redline)) UpdateSubmissionDate(redline, date);
    // The open redline's own pane shows a date too, so it is told separately from the records in
    // the list.
    const open = panes.redlineProperties.find();
    if (open && isUploaded(open.m_itemData)) open.ShowSubmissionDate(date);
  }

  /** The same upload begins again with the password. */
  private _AskForPassword({ properties, credentials }: UploadResponse, ids: readonly unknown[]): void {
    const { l10n } = OrvendelUi;
    const server = properties?.ChangeSetsFullyQualifiedServerName ?? "";
    const repository = properties?.ChangeSetsRepository ?? "";
    // A name sent back means that the host has tried credentials and they failed. The user is told
    // so first, and the name is filled in again.
    const refused = credentials?.username;
    const ask = () => {
      // The pane may have gone while the alert was open.
      if (this.__destroyed) return;
      const dialog = new KtpLoginDialog({
        promptText: sprintf(l10n.FORMAT_AutoUploadCredentials, repository, server),
        username: refused,
        resultCallback: (isOk, username, password) => {
          if (!isOk) {
            // Declining gives up this batch alone; those behind it still get their turn.
            this._UploadNext();
            return;
          }
          // Sent ahead of the new upload, which needs the password.
          MobileVyl.Messages.Send(
            new Message(ORVENDEL_MESSAGE_SaveKtpRepositoryCredentials, {
              key: credentialsKey,
              server,
              repository,
              username,
              password,
            }),
          );
          // Replaces the front entry and pushes nothing, so batches that came in meanwhile stay
          // behind it in their order.
          this.m_uploads[0] = ids;
          this._Upload();
        },
      });
      // The dialog must not outlive the pane, and one that has already closed isn't dismissed
      // again.
      this._UntilEnd(() => dialog.__destroyed || dialog.Dismiss());
    };
    if (refused) Alert(l10n.LABEL_BadCredentialsMessage, ask, l10n.LABEL_BadCredentialsTitle);
    else ask();
  }
}
