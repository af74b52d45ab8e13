/**
 * The half of the Browse page that sends markup to a repository. The page derives from it, tells it where people are, and calls
 * `_StartUploads` once it has its texts.
 *
 * An upload begins with the host's "UploadToKtp", which brings the file. How it ends comes as signals: that the import went
 * through, then that the server has the file; or else an issue, about which people decide in a dialog. What they decide comes
 * back as another "UploadToKtp".
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { FTI_REDLINES_SHARE_UPLOAD_TO_SERVER } from "../../../gen/features.ts";
import {
  ORVENDEL_MESSAGE_RenameMarkupAndUpload,
  ORVENDEL_MESSAGE_UploadToKtp,
} from "../../../gen/messages.ts";
import { FileImportHandler } from "../../../MobileUtils/FileImportHandler.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ErrorRecord, FileToImport, ImportIssue } from "../../../MobileUtils/records.ts";
import { LastingAlert } from "../../../OstrelUi/dialogs/alerts.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ConflictDialog } from "./ConflictDialog.ts";
import { showHostWork } from "./showHostWork.ts";
import { UploadDialog } from "./UploadDialog.ts";

/** Under it the host reports the progress: the file has no id of its own until it is there. */
const uploadId = "R0.-1.-1";
const dialogTop = 140;

export abstract class BrowseUploads extends MobileVylUiViewGroup {
  /** The repository's folder whose items came last: what is uploaded goes there. */
  m_currentItemId: string | null = null;
  /** Whether people are here to upload. */
  m_uploadMarkup = false;
  /** The frontstage to which they return. */
  m_uploadOrigin = "modelViewer";

  readonly m_fileImportHandler = new FileImportHandler(Messenger.global);
  /** While the host gives the markup its name. */
  readonly m_renaming = new LoadingCount();
  /** One upload at a time: true while its card or the dialog about its issue is open. */
  m_fileInfoReceived = false;
  /** Else what hosts tell is about an upload that began on another page, and leads nowhere. */
  m_hasUploaded = false;
  /** The file is in the device's copy of the repository. */
  m_importSuccess = false;
  /** The device's copy of a file that didn't reach the server is on its way out. People stay here, and may try elsewhere. */
  m_isRemoving = false;
  /** For people, as the host gave it last. */
  m_fileSize: string | number | undefined;

  /** Listens to the host's signals about uploads. Ends with the page. */
  protected _StartUploads(): void {
    this._ListenToMessages(ORVENDEL_MESSAGE_UploadToKtp, (message) => this.UploadToKtp(message));
    this._ListenToMessages("MU.FileImportHandler.ResolveIssues", (message) => this.HandleConflicts(message));
    this._ListenToMessages("MU.FileImportHandler.NoImportIssues", () => this.HandleImportSuccess());
    this._ListenToMessages("MU.FileImportHandler.NoSyncIssues", () => this.HandleSyncSuccess());
    this._UntilEnd(() => {
      this.m_fileImportHandler.Detach();
      this.m_renaming.clear();
    });
  }

  /** Asks for the name under which the markup is uploaded. */
  OnUploadtoKtpPressed(): void {
    this._OpenUploadDialog();
  }
  /** An issue's file is uploaded again, under another name. */
  _OpenUploadDialog(issue?: ImportIssue): void {
    new UploadDialog(this, issue).PresentCentered(this.GetContainerView(), dialogTop, true);
  }

  /** Leads back to where people came from. Nothing that has begun is stopped. */
  OnCancel(): void {
    ConfigurableUiManager.GetManager()
      .Frontstage(this.m_uploadOrigin || "modelViewer")
      .Open();
  }

  /** The host gives the open model's markup that name, and then sends "UploadToKtp" with the file. */
  _RenameAndUpload(fileName: string): void {
    const answer = MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_RenameMarkupAndUpload, { fileName }));
    this.m_renaming.until(answer, this.GetContainerView(), patience.answer);
    const fail = () => this._TellOfFailedUpload();
    this._TakeLatest("rename", answer, () => {}, fail, { patience: patience.answer });
  }
  private _TellOfFailedUpload(): void {
    const { redline_upload_contact_admin, redline_upload_failed } = OrvendelUi.l10n;
    this.CloseFailure = this._UntilEnd(
      LastingAlert(redline_upload_contact_admin, null, redline_upload_failed),
    );
  }
  /** Takes the notice away that an upload has failed: it may go on all the same. */
  CloseFailure(): void {}

  // An upload.

  /** A file for the folder that is open, or an issue with what is to be done about it. */
  UploadToKtp(message: Message): void {
    // The file has its name, whether the host has said so or not.
    this._ForgetQuestion("rename");
    this.m_renaming.clear();
    this.CloseFailure();
    Analytics.trackFeature(FTI_REDLINES_SHARE_UPLOAD_TO_SERVER);
    const record: FileToImport | ImportIssue = message.GetData();
    if (this.m_fileInfoReceived || !record) return;
    this.m_fileInfoReceived = true;
    this.m_hasUploaded = true;
    this.m_isRemoving = "Action" in record && record.Action === "Delete";
    this._ShowUploadProgress();
    const onError = (error: ErrorRecord) => this._OnUploadFailed(error);
    if (record.SyncOnly) this.m_fileImportHandler.SyncFiles([record], null, onError);
    else if ("Action" in record) {
      this.m_fileImportHandler.ResolveAndSyncOnlyIssues([record], null, onError);
    } else {
      const file = record as FileToImport;
      this.m_importSuccess = false;
      this.m_fileSize = file.fileSize || this.m_fileSize;
      // Without a folder the host says so.
      this.m_fileImportHandler.ImportAndSyncOnlyFiles(this.m_currentItemId as string, [file], null, onError);
    }
  }

  private _ShowUploadProgress(): void {
    this.ClearProgressView = showHostWork(this, {
      itemId: uploadId,
      caption: OrvendelUi.l10n.LABEL_UploadingDotDotDot,
      staysUp: true,
      onSilence: () => {
        this._EndUpload();
        this._TellOfFailedUpload();
      },
    });
  }
  /** Takes the card of the upload that runs away. Each upload has its own. */
  ClearProgressView(): void {}

  /** The next one may come. */
  private _EndUpload(): void {
    this.ClearProgressView();
    this.m_fileInfoReceived = false;
  }
  private _OnUploadFailed(error: ErrorRecord): void {
    this._EndUpload();
    Messenger.global.DefaultErrorHandler(error);
  }

  // How it ends.

  HandleImportSuccess(): void {
    this.m_importSuccess = this.m_hasUploaded;
  }
  HandleSyncSuccess(): void {
    this._EndUpload();
    if (this.m_importSuccess && !this.m_isRemoving) this.OnCancel();
  }
  /** The reply to what people have decided comes here as well. It brings no issues. */
  HandleConflicts(message: Message): void {
    const { Data: issues, Error: error } = message.GetData() ?? {};
    if (error) {
      this._OnUploadFailed(error);
      return;
    }
    this._EndUpload();
    if (!issues?.length) return;
    this.m_fileInfoReceived = true;
    if (this.m_importSuccess) this.HandleSyncConflicts(issues);
    else this.HandleImportConflicts(issues);
  }
  HandleImportConflicts(issues: ImportIssue[]): void {
    this._OpenConflictDialog(issues);
  }
  HandleSyncConflicts(issues: ImportIssue[]): void {
    this._OpenConflictDialog(issues);
  }
  private _OpenConflictDialog(issues: ImportIssue[]): void {
    new ConflictDialog(this, issues).PresentCentered(this.GetContainerView(), dialogTop, true);
  }
}
