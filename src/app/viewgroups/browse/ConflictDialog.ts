/**
 * Says what stands in the way of an upload, and lets people decide: the first of the issues counts. The page beneath hears what
 * they chose as a message, and acts on it.
 */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
} from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_UploadToKtp } from "../../../gen/messages.ts";
import type { FileToImport, ImportIssue } from "../../../MobileUtils/records.ts";
import { BasicTextButton } from "../../../OstrelUi/buttons/BasicTextButton.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { TorviskUiLayoutScheme } from "../../../OstrelUi/torvisk/TorviskUiLayoutScheme.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { BrowseUploads } from "./BrowseUploads.ts";

const white = 0xffffffff;
/**
 * Colours hold red, green, blue and then opacity in the lowest byte, so this is opaque black.
 */
const black = 0x000000ff;
const contentWidth = 400;
/**
 * The height that the content starts with. For a duplicate fitText then sets the dialog's height
 * by its text and buttons.
 */
const errorHeight = 400;
/** Of the text and what is around it, where buttons follow. */
const leastTextHeight = 104;
const buttonHeight = 44;
const toolButtonRadius = 2;
const toolButtonPadding = 12;

/**
 * Covers three cases: a duplicate, a file that was imported but did not reach the server, and a
 * file whose import failed. Most decisions go to the page as a message made by _Post; renaming
 * goes back to the upload dialog instead.
 */
export class ConflictDialog extends TorviskToolbarDialog<MobileVylUiContainerView> {
  declare readonly m_parentPage: BrowseUploads;
  declare readonly m_conflictData: ImportIssue[];

  /**
   * Needs at least one issue, as the first is read without a check. Any type other than
   * "Duplicate" counts as a failure.
   */
  constructor(parentPage: BrowseUploads, conflictData: ImportIssue[]) {
    const { redline_upload_duplicate_title, redline_upload_failed, Text_Cancel } = OrvendelUi.l10n;
    const content = new MobileVylUiContainerView();
    content.Configure({ width: contentWidth, height: errorHeight, background: white });
    // Made before super, where `this` cannot be used yet, so its handler is attached afterwards.
    const cancel = new TorviskTextToolButton(null, Text_Cancel);
    const isDuplicate = conflictData[0].IssueType === "Duplicate";
    super(isDuplicate ? redline_upload_duplicate_title : redline_upload_failed, content, [cancel]);
    this.toolbar.titleLabel.SetAutoFontScaling(true);
    this.m_parentPage = parentPage;
    this.m_conflictData = conflictData;
    cancel.OnPressed(() => this.OnCancel());
    // On a small screen the text scrolls, and the buttons stay.
    const frame = content.GetParent();
    if (frame) this._ListenTo(frame, "ELC", () => content.SetHeight(frame.GetHeight()));
    // The type of the issue goes first. Only for a failure does m_importSuccess tell whether the
    // server or the import was the trouble.
    if (isDuplicate) this.CreateDuplicateContentView(this._Issue);
    else if (parentPage.m_importSuccess) this.CreateSyncErrorContentView();
    else this.CreateImportErrorContentView();
  }

  private get _Issue(): ImportIssue {
    return this.m_conflictData[0];
  }

  // The views.

  CreateDuplicateContentView({ FileName, PossibleActions }: ImportIssue): void {
    const { redline_upload_duplicate_error, redline_upload_rename, redline_upload_add_version } =
      OrvendelUi.l10n;
    const { smallMargin: margin } = TorviskUiLayoutScheme;
    // Functions rather than buttons, so that only those on offer are made.
    const offered: Record<string, () => BasicTextButton> = {
      Rename: () => new BasicTextButton(() => this.OnRename(), null, redline_upload_rename),
      AddVersion: () => new BasicTextButton(() => this.OnAddNewVersion(), null, redline_upload_add_version),
    };
    // The buttons follow the order of PossibleActions. Actions unknown here are dropped, and
    // without any actions only the toolbar's cancel button remains.
    const buttons = (PossibleActions ?? [])
      .filter((action) => Object.hasOwn(offered, action))
      .map((action) => offered[action]());
    const rowHeight = buttonHeight + margin;
    const text = this._AddText(sprintf(redline_upload_duplicate_error, FileName), buttons.length * rowHeight);
    for (const [index, button] of buttons.entries()) {
      button.AlignLeftToLeft(this.contentView, margin);
      button.AlignRightToRight(this.contentView, margin);
      // Counted from the bottom so that the first button ends up on top. With a margin of 8 a row
      // is 52, so of two buttons the first sits 60 above the bottom and the second 8.
      button.AlignBottomToBottom(this.contentView, margin + (buttons.length - 1 - index) * rowHeight);
      this.contentView.AddView(button);
    }
    const fitText = () => {
      // With a margin of 8, a text of 60 gives 84 and is raised to 104, while a text of 100 gives
      // 124. With two buttons the latter makes the dialog 228 high plus its toolbar.
      const textHeight = Math.max(leastTextHeight, text.GetHeight() + 3 * margin);
      this.SetHeight(this.toolbar.GetHeight() + textHeight + buttons.length * rowHeight);
    };
    // The text's height can change after this point, so the fit is repeated on each event as well
    // as made once now.
    this._ListenTo(text, "ELC", fitText);
    fitText();
  }
  CreateImportErrorContentView(): void {
    this._AddErrorText(OrvendelUi.l10n.redline_upload_import_error);
    this._AddRetryButton(() => this.OnReImport());
  }
  /**
   * The import has worked here, so retrying sends only what the device already has. The way back
   * to the model stands at the left, opposite the retry button.
   */
  CreateSyncErrorContentView(): void {
    const { redline_upload_sync_error, redline_upload_return_to_model } = OrvendelUi.l10n;
    const { smallMargin } = TorviskUiLayoutScheme;
    this._AddErrorText(redline_upload_sync_error);
    this._AddRetryButton(() => this.OnReUpload());
    const back = this._AddToolButton(redline_upload_return_to_model, () => this.OnBackToModel());
    back.AlignLeftToLeft(this.contentView, smallMargin);
  }

  /**
   * The text scrolls in the space above roomBelow, which the caller reserves for its buttons; one
   * more margin keeps them apart.
   */
  private _AddText(text: string, roomBelow: number): MobileVylUiTextView {
    const { smallMargin: margin, defaultFontSize: size } = TorviskUiLayoutScheme;
    const view = new MobileVylUiTextView();
    view.SetIsMultiline(true);
    view.Configure({ text: { text, size, color: black } });
    view.GetHeightFromPlatformTarget();
    const scroller = new MobileVylUiVerticalScrollView();
    scroller.FillV([view], margin, margin, margin, null);
    scroller.FitInView(this.contentView, 0, 0, 0, roomBelow + margin);
    return view;
  }
  private _AddErrorText(explanation: string): void {
    const { l10n } = OrvendelUi;
    const { Error: message, FileName } = this._Issue;
    // A size that is missing or 0 leaves its line out.
    const { m_fileSize: size } = this.m_parentPage;
    const file = [
      l10n.redline_upload_file_info,
      sprintf(l10n.FORMAT_UploadName, FileName),
      ...(size ? [sprintf(l10n.FORMAT_FileSize, size)] : []),
    ];
    const parts = [
      explanation,
      sprintf(l10n.FORMAT_ErrorMessage, message),
      l10n.redline_upload_contact_admin,
      file.join("\n"),
    ];
    // Paragraphs are parted by an empty line, while the lines about the file stay together as one
    // paragraph.
    this._AddText(parts.join("\n\n"), TorviskUiLayoutScheme.buttonHeight + TorviskUiLayoutScheme.smallMargin);
  }
  /**
   * Fixes only the bottom edge; the caller has to align the button to the left or the right.
   */
  private _AddToolButton(label: string, onPressed: () => void): TorviskTextToolButton {
    const button = new TorviskTextToolButton(onPressed, label);
    button.SetCornerRadius(toolButtonRadius);
    button.GetLabelView()?.SetTextPadding(toolButtonPadding, 0, toolButtonPadding, 0);
    button.AlignBottomToBottom(this.contentView, TorviskUiLayoutScheme.smallMargin);
    this.contentView.AddView(button);
    return button;
  }
  private _AddRetryButton(onPressed: () => void): void {
    const retry = this._AddToolButton(OrvendelUi.l10n.Text_Retry, onPressed);
    retry.AlignRightToRight(this.contentView, TorviskUiLayoutScheme.smallMargin);
  }

  // What people decide.

  OnAddNewVersion(): void {
    this._Resolve({ Action: "AddVersion", CopyFile: true, SyncOnly: false });
    this.Dismiss();
  }
  /**
   * Posts nothing: the upload dialog opens again with the same issue, and the new name is settled
   * there. This dialog closes first, so the two do not overlap.
   */
  OnRename(): void {
    const page = this.m_parentPage;
    this._Issue.CopyFile = true;
    this.Dismiss();
    page.m_fileInfoReceived = false;
    page._OpenUploadDialog(this._Issue);
  }
  /** The server is to get what the device has. */
  OnReUpload(): void {
    // SyncOnly sets this apart from OnReImport, which goes through the import again.
    this._Resolve({ SyncOnly: true, CopyFile: true });
    this.Dismiss();
  }
  /**
   * A new record instead of the issue, so neither its error nor an earlier decision travels along.
   */
  OnReImport(): void {
    const file: FileToImport = {
      Path: this._Issue.FilePath,
      AddNewVersion: false,
      Name: "",
      CopyFile: true,
      SyncOnly: false,
    };
    this._Post(file);
    this.Dismiss();
  }
  /**
   * The deletion is posted before the page's own OnCancel is called, the one behind its button for
   * cancelling uploads.
   */
  OnBackToModel(): void {
    this._Delete();
    this.m_parentPage.OnCancel();
  }
  /**
   * A copy exists on the device only if the import succeeded, and only then is a deletion posted.
   * Otherwise no message goes out, so the flag has to be cleared here.
   */
  OnCancel(): void {
    this.m_parentPage.m_fileInfoReceived = false;
    if (this.m_parentPage.m_importSuccess) this._Delete();
    this.Dismiss();
  }
  override OnBackKey(): void {
    this.OnCancel();
  }

  /** The device's copy goes. */
  private _Delete(): void {
    this._Resolve({ Action: "Delete", SyncOnly: false });
  }
  /**
   * The decision is merged into the issue itself, not into a copy. After OnAddNewVersion the same
   * record holds its file data along with Action "AddVersion", CopyFile true and SyncOnly false.
   */
  private _Resolve(decision: Partial<ImportIssue>): void {
    this._Post(Object.assign(this._Issue, decision));
  }
  /** The page takes it as the next upload. */
  private _Post(record: FileToImport | ImportIssue): void {
    // Cleared before sending, so the page never handles the message with the flag of the previous
    // file still set.
    this.m_parentPage.m_fileInfoReceived = false;
    MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_UploadToKtp, record));
  }
}
