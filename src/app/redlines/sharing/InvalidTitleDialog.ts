/** Asks for another title when the host has refused one. */
import { TextFieldReturnKeyType } from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextField,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_RedlineTitleFixed,
  ORVENDEL_MESSAGE_SaveMarkupChanges,
} from "../../../gen/messages.ts";
import { TextToolButton } from "../../../OstrelUi/buttons/TextToolButton.ts";
import { DismissKeyboard } from "../../../OstrelUi/device.ts";
import { tellFailure } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { ToolbarDialog } from "../../../OstrelUi/toolbars/ToolbarDialog.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { FinishContainer } from "../../screens.ts";
import { sendTitle } from "../records.ts";

export interface InvalidTitle {
  /** The redline's. */
  id: unknown;
  /** Another redline has it. */
  isValidTitle?: boolean;
  /** What the redline is called now. */
  autoTitle?: string;
  /**
   * What the field starts with when the title is a duplicate; otherwise it starts with
   * `autoTitle`.
   */
  userTitle?: string;
}

const width = 480;
const margin = 16;
const spacing = 8;
const fieldHeight = 32;

/**
 * The constructor shows the refusal and a field with a title to edit. OK closes the dialog and
 * sends the title to the host, then tells the app's own panes through `RedlineTitleFixed`. If the
 * host refuses again, its next message opens a new dialog. The two static fields are what the
 * handlers of these messages read to tell which redline is meant and whether a dialog is open.
 */
export class InvalidTitleDialog extends ToolbarDialog<MobileVylUiContainerView> {
  /** One at a time. */
  static shown: InvalidTitleDialog | null = null;
  /** Whose title was changed here last: the message about it doesn't say. */
  static fixedId: unknown = null;

  declare readonly m_info: InvalidTitle;
  declare readonly m_titleField: MobileVylUiTextField;

  /** Opens at once. */
  constructor(info: InvalidTitle) {
    const { l10n } = OrvendelUi;
    const autoTitle = toText(info.autoTitle);
    const content = new MobileVylUiContainerView();
    // 32 + 2 * 16 = 64 is for the field and the margins; the message isn't counted, since the
    // platform measures its height.
    content.Configure({ width, height: fieldHeight + 2 * margin, background: 0xffffffff });
    const ok = new TextToolButton(null, l10n.Text_OK);
    const cancel = new TextToolButton(null, l10n.Text_Cancel);
    const title = info.isValidTitle ? l10n.LABEL_DuplicateRedlineTitle : l10n.LABEL_InvalidRedlineTitle;
    super(title, content, [cancel], [ok], true);
    // On a phone it is longer than its place between the buttons.
    this.m_toolbar.titleLabel.SetAutoFontScaling(true);
    InvalidTitleDialog.shown = this;
    // The handler of refusals opens a dialog only while `shown` is null. If this weren't cleared
    // at the end, later refusals would go unseen.
    this._UntilEnd(() => {
      InvalidTitleDialog.shown = null;
    });
    this.m_info = info;
    ok.OnPressed(() => this._OnOK());
    cancel.OnPressed(() => this._OnCancel());

    const message = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    // With `isValidTitle`, `autoTitle` "Pump (1)" and `userTitle` "Pump", the message names "Pump
    // (1)" and the field offers "Pump". Without `isValidTitle` the message is a fixed text and the
    // field offers "Pump (1)".
    const text = info.isValidTitle
      ? sprintf(l10n.FORMAT_DuplicateRedlineTitleMessage, autoTitle)
      : l10n.LABEL_InvalidRedlineTitleMessage;
    message.Configure({ text: { text, size: 16 } });
    message.SetIsMultiline(true);
    message.GetHeightFromPlatformTarget();
    const field = new MobileVylUiTextField();
    field.Configure({
      height: fieldHeight,
      border: { width: 1, color: 0x808080ff },
      text: { text: info.isValidTitle ? toText(info.userTitle) : autoTitle, padding: [4, 0, 4, 0] },
    });
    field.SetTooltip(l10n.name);
    field.SetReturnKeyType(TextFieldReturnKeyType.Go);
    field.OnReturnKeyPress = () => {
      this._OnOK();
      return true;
    };
    this.m_titleField = field;
    content.FillV([message, spacing, field], margin, margin, margin, null);
    FinishContainer(content, field, margin);

    this.PresentCentered(
      MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView(),
      40,
      true,
    );
    field.SetFocus();
    // The whole title is selected, for "Pump" from 0 to 4, so typing replaces it.
    field.SetTextSelectionIndices(0, field.GetText().length);
  }

  /** The host judges the new title again. */
  _OnOK(): void {
    const title = this.m_titleField.GetText();
    const { id: redlineModelId } = this.m_info;
    this.Dismiss();
    // Set before `RedlineTitleFixed` goes out, because its handler takes the id from here to find
    // the pane that shows the new title.
    InvalidTitleDialog.fixedId = redlineModelId;
    const { Messages } = MobileVyl;
    // Only a failed request is told here. A title that the host finds invalid comes back as a
    // message of its own.
    sendTitle(redlineModelId, title).Then(null, tellFailure);
    // Sent after the title, so that the request to save follows the change it is meant to include.
    Messages.Send(new Message(ORVENDEL_MESSAGE_SaveMarkupChanges));
    Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_RedlineTitleFixed, { title }));
  }
  _OnCancel(): void {
    // Nothing is sent: the redline keeps `autoTitle`, which the handler has already put into its
    // open pane.
    this.Dismiss();
  }
  override OnBackKey(): void {
    this._OnCancel();
  }
  override WillDismiss(): void {
    // Both OK and Cancel go through `Dismiss`, so the keyboard is put away here once for both.
    DismissKeyboard();
  }
}
