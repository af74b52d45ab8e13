/** Asks for the name under which markup is uploaded: the open model's, unless another file of that name is in the way. */
import {
  FontWeight,
  TextFieldKeyboardType,
  TextFieldReturnKeyType,
  TextTransform,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextField,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { APPSTATE_ModelName } from "../../../gen/keys.ts";
import { ORVENDEL_MESSAGE_UploadToKtp } from "../../../gen/messages.ts";
import type { ImportIssue } from "../../../MobileUtils/records.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { TorviskUiLayoutScheme } from "../../../OstrelUi/torvisk/TorviskUiLayoutScheme.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { BrowseUploads } from "./BrowseUploads.ts";

/**
 * A full name carries two extensions, the model's and then this one, as in
 * "Bridge.vornix.markupdb".
 */
const markupExtension = ".markupdb";
/**
 * The match is case-sensitive: "Bridge.VORNIX" ends with neither, so it counts as a bare name and
 * goes out as "Bridge.VORNIX.vornix.markupdb".
 */
const modelExtensions = [".ivyldb", ".vornix"];
const usualExtension = ".vornix";
/** Some have a meaning for servers. Slashes would lead to other folders. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is refused.
const illegalCharacters = /[<>!@#$%^&*,/\\\u0000-\u001f\u007f]/;

const white = 0xffffffff;
const black = 0x000000ff;
const red = 0xff0000ff;
const contentWidth = 400;
const contentHeight = 100;
const heightWithWarning = 110;
const warningHeight = 40;
const fieldHeight = 30;

/**
 * Works in two modes. Without conflict data it proposes the open model's name and hands the result
 * to the parent page; with it, it proposes the conflicting file's name and sends the record back
 * as a message. A refused name leaves the dialog open with a warning.
 */
export class UploadDialog extends TorviskToolbarDialog<MobileVylUiContainerView> {
  declare readonly m_parentPage: BrowseUploads;
  /** Whose file gets another name. */
  declare readonly m_conflictData: ImportIssue | null;
  /**
   * The model's extension without the markup one. It changes only together with the label beside
   * the field, so what people see is what OnDone appends.
   */
  declare m_extension: string;
  declare m_nameField: MobileVylUiTextField;
  declare m_extensionLabel: MobileVylUiTextView;
  /**
   * Null until the first refused name; after that the same view takes each new warning.
   */
  declare m_warning: MobileVylUiTextView | null;

  constructor(parentPage: BrowseUploads, conflictData?: ImportIssue | null) {
    const { Text_Cancel, Text_Done } = OrvendelUi.l10n;
    const content = new MobileVylUiContainerView();
    content.Configure({ width: contentWidth, height: contentHeight, background: white });
    const cancel = new TorviskTextToolButton(null, Text_Cancel);
    const done = new TorviskTextToolButton(null, Text_Done);
    super("Upload", content, [cancel], [done]);
    this.m_parentPage = parentPage;
    this.m_conflictData = conflictData ?? null;
    cancel.OnPressed(() => this.OnCancel());
    done.OnPressed(() => this.OnDone());
    // Comes last because it ends in _Propose, which reads m_conflictData to choose the proposal.
    this.CreateContentView();
  }

  /**
   * The fields are only declared, without initializers, so their starting values have to come from
   * here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_extension = "";
    this.m_warning = null;
  }

  CreateContentView(): void {
    const { smallMargin, mediumMargin, defaultFontSize: size } = TorviskUiLayoutScheme;
    const content = this.contentView;
    const label = new MobileVylUiTextView();
    label.Configure({
      height: size + 1.5 * mediumMargin,
      text: { text: "Upload as:", size, color: black, weight: FontWeight.Bold },
    });
    label.AlignLeftToLeft(content, smallMargin);
    label.AlignTopToTop(content);

    // Laid out before the field, whose right edge is tied to this label: a longer extension leaves
    // less room for the name.
    const extension = new MobileVylUiTextView();
    extension.Configure({
      height: fieldHeight,
      text: { size, color: black, verticalAlignment: VerticalAlignment.Middle },
    });
    extension.GetWidthFromPlatformTarget();
    extension.AlignRightToRight(content, smallMargin);
    extension.AlignTopToBottom(label, smallMargin);
    this.m_extensionLabel = extension;

    const field = new MobileVylUiTextField();
    field.Configure({ height: fieldHeight, text: { size, verticalAlignment: VerticalAlignment.Middle } });
    field.SetKeyboardType(TextFieldKeyboardType.Url);
    field.SetReturnKeyType(TextFieldReturnKeyType.Done);
    field.SetTextTransform(TextTransform.NoAutoCapitalization);
    field.DisableSystemViewAutoCorrection();
    // The return key takes the same path as the Done button, checks included.
    field.OnReturnKeyPress = () => {
      this.OnDone();
      return true;
    };
    field.AlignLeftToLeft(content, smallMargin);
    field.AlignRightToLeft(extension, smallMargin);
    field.AlignTopToTop(extension);
    this.m_nameField = field;
    for (const view of [label, extension, field]) content.AddView(view);
    this._Propose();
  }
  private _Propose(): void {
    if (this.m_conflictData) {
      // Cuts by length alone and so relies on FileName ending with the markup extension:
      // "Bridge.vornix.markupdb" becomes "Bridge.vornix", which is then split once more into name
      // and extension.
      this._ProposeNameOf(this.m_conflictData.FileName.slice(0, -markupExtension.length));
      return;
    }
    // Gives the field and the extension usable values until the model's name arrives. Pressing
    // Done before then leads to the warning about a missing name.
    this._ProposeNameOf("");
    this._TakeLatest("name", MobileVyl.AbstractUiState.GetValue(APPSTATE_ModelName, ""), (name) => {
      // People may have been quicker.
      if (this.m_nameField.GetText() === "") this._ProposeNameOf(String(name ?? ""));
    });
  }
  /**
   * Splits a name into an editable part and a fixed one. "Site.ivyldb" gives "Site" and
   * ".ivyldb.markupdb"; "Plan" has no known extension, stays whole and gets ".vornix.markupdb".
   */
  private _ProposeNameOf(fileName: string): void {
    const extension = modelExtensions.find((end) => fileName.endsWith(end));
    this.m_extension = extension ?? usualExtension;
    this.m_extensionLabel.SetText(this.m_extension + markupExtension);
    this.m_nameField.SetText(extension ? fileName.slice(0, -extension.length) : fileName);
  }

  override PresentCentered(...values: Parameters<MobileVylUiContainerView["PresentCentered"]>): void {
    super.PresentCentered(...values);
    this.m_nameField.SetFocus();
  }

  OnDone(): void {
    const name = this.m_nameField.GetText();
    const fileName = name + this.m_extension;
    const { redline_upload_illegal_char, redline_upload_no_name } = OrvendelUi.l10n;
    // Illegal characters are looked for first, so a lone line break is reported as illegal, not as
    // a missing name. Trimming serves only the emptiness check: spaces around a name are kept in
    // what is uploaded.
    if (illegalCharacters.test(fileName)) this._Warn(redline_upload_illegal_char);
    else if (name.trim() === "") this._Warn(redline_upload_no_name);
    else {
      this.Dismiss();
      this._Upload(fileName);
    }
  }
  private _Upload(fileName: string): void {
    if (!this.m_conflictData) {
      this.m_parentPage._RenameAndUpload(fileName);
      return;
    }
    // Writes into the conflict record itself and sends that same object, so its other fields, such
    // as FileId and ParentId, go along unchanged. FileName gets back the markup extension that
    // _Propose cut off.
    const resolved = Object.assign(this.m_conflictData, {
      Action: "Rename",
      FileName: fileName + markupExtension,
      CopyFile: true,
      SyncOnly: false,
    });
    MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_UploadToKtp, resolved));
  }
  private _Warn(text: string): void {
    const { smallMargin, defaultFontSize: size } = TorviskUiLayoutScheme;
    if (!this.m_warning) {
      // Only the first warning makes the dialog grow, the content from 100 to 110 and the dialog
      // to the toolbar's height plus 110. Later ones just replace the text.
      this.contentView.SetHeight(heightWithWarning);
      this.SetHeight(this.toolbar.GetHeight() + heightWithWarning);
      this.m_warning = new MobileVylUiTextView();
      this.m_warning.Configure({
        height: warningHeight,
        text: { size, color: red, verticalAlignment: VerticalAlignment.Middle },
      });
      this.m_warning.AlignLeftToLeft(this.contentView, smallMargin);
      this.m_warning.AlignRightToRight(this.contentView, smallMargin);
      this.m_warning.AlignBottomToBottom(this.contentView);
      this.contentView.AddView(this.m_warning);
    }
    this.m_warning.SetText(text);
  }

  OnCancel(): void {
    this.Dismiss();
  }
  override OnBackKey(): void {
    this.OnCancel();
  }
}
