/** Asks for the user's name and password at a repository. */

import { ButtonState, FontWeight, TextFieldReturnKeyType, TextTransform } from "../framework/bridge/enums.ts";
import { LOGE } from "../framework/bridge/log.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiResourcePath,
  type MobileVylUiTextField,
  MobileVylUiTextView,
} from "../framework/ui.ts";
import { FTI_CHANGESETS_CREDENTIALS } from "../gen/features.ts";
import { TextToolButton } from "../OstrelUi/buttons/TextToolButton.ts";
import { DismissKeyboard } from "../OstrelUi/device.ts";
import { ColorScheme } from "../OstrelUi/schemes/ColorScheme.ts";
import { Analytics } from "../OstrelUi/services/Analytics.ts";
import { LabeledTextField } from "../OstrelUi/text/LabeledTextField.ts";
import { ToolbarDialog } from "../OstrelUi/toolbars/ToolbarDialog.ts";
import { OrvendelUi } from "./OrvendelUi.ts";
import { FinishContainer } from "./screens.ts";

export interface KtpLoginOptions {
  promptText: string;
  /** Filled in at the start. */
  username?: string | null;
  /** Called once, without name and password when the user has cancelled. */
  resultCallback(isOk: boolean, username?: string, password?: string): unknown;
}

const margin = 16;
const spacing = 8;
const textSize = 16;
const iconSize = 24;

export class KtpLoginDialog extends ToolbarDialog<MobileVylUiContainerView> {
  declare m_container: MobileVylUiContainerView | null;
  declare m_resultCallback: KtpLoginOptions["resultCallback"] | null;
  declare m_username: MobileVylUiTextField;
  declare m_password: MobileVylUiTextField;
  declare m_showPasswordButton: MobileVylUiButton;

  /** Opens at once. */
  constructor({ promptText, username, resultCallback }: KtpLoginOptions) {
    Analytics.trackFeature(FTI_CHANGESETS_CREDENTIALS);
    const { l10n } = OrvendelUi;
    const content = new MobileVylUiContainerView();
    content.Configure({ width: 480, height: 248, background: 0xffffffff });
    const ok = new TextToolButton(null, l10n.Text_OK);
    const cancel = new TextToolButton(null, l10n.Text_Cancel);
    super(l10n.LABEL_SignOn, content, [cancel], [ok], true);
    this.m_resultCallback = resultCallback;
    ok.OnPressed(() => this._OnOK());
    cancel.OnPressed(() => this._OnCancel());

    const prompt = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    prompt.Configure({ text: { text: promptText, size: textSize } });
    prompt.SetIsMultiline(true);
    prompt.GetHeightFromPlatformTarget();
    const name = createField(l10n.preference_changesets_username, TextFieldReturnKeyType.Next);
    this.m_username = name.GetTextField();
    if (this.IsIosPlatform()) {
      this.m_username.SetTextTransform(TextTransform.NoAutoCapitalization);
      this.m_username.DisableSystemViewAutoCorrection();
    }
    this.m_username.OnReturnKeyPress = () => this._OnUsernameReturnKeyPress();
    if (username) this.m_username.SetText(username);
    const password = createField(l10n.preference_changesets_password, TextFieldReturnKeyType.Go);
    this.m_password = password.GetTextField();
    this.m_password.SetSecureTextEntry(true);
    this.m_password.OnReturnKeyPress = () => this._OnPasswordReturnKeyPress();
    content.FillV([prompt, spacing, name, spacing, password], margin, margin, margin, null);

    this.m_showPasswordButton = this._CreateShowPasswordButton();
    this.m_showPasswordButton.RightEdgeMidpoint().Align(this.m_password.RightEdgeMidpoint(), -2);
    content.AddView(this.m_showPasswordButton);
    FinishContainer(content, password, margin);

    const context = MobileVylUiContext.GetContext();
    this.m_container = context.GetDefaultViewContext().GetContainerView();
    this.PresentCentered(this.m_container, 10 + context.GetApplicationStatusBarHeightIos(), true);
  }

  private _CreateShowPasswordButton(): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({ width: 48, height: 48 });
    button.OnPressed(() => this._OnToggleShowPassword());
    const { SignOnInputForeground, ActiveForegroundColor } = ColorScheme.current;
    showIcon(button, "show.png");
    if (this.IsWpfPlatform()) {
      button.OnApplyStyle((state) => {
        const isNormal = state === ButtonState.Normal;
        button.GetIconView()?.SetIconColor(isNormal ? SignOnInputForeground : ActiveForegroundColor);
      });
    }
    return button;
  }

  _OnOK(): void {
    const password = this.IsWpfPlatform() ? this.m_password.GetUserInputText() : this.m_password.GetText();
    this._End(true, this.m_username.GetText(), password);
  }
  _OnCancel(): void {
    this._End(false);
  }
  private _End(isOk: boolean, username?: string, password?: string): void {
    const callback = this.m_resultCallback;
    this.m_resultCallback = null;
    this.Dismiss();
    callback?.(isOk, username, password);
  }
  override WillDismiss(): void {
    DismissKeyboard();
  }

  _OnUsernameReturnKeyPress(): boolean {
    this.m_password.SetFocus();
    return true;
  }
  _OnPasswordReturnKeyPress(): boolean {
    this._OnOK();
    return true;
  }
  _OnToggleShowPassword(): void {
    const isHidden = !this.m_password.IsSecureTextEntrySet();
    this.m_password.SetSecureTextEntry(isHidden);
    showIcon(this.m_showPasswordButton, isHidden ? "show.png" : "hide.png");
  }
}

function createField(label: string, returnKey: TextFieldReturnKeyType): LabeledTextField {
  const { SignOnForeground, SignOnInputBorder, SignOnInputForeground } = ColorScheme.current;
  const field = new LabeledTextField();
  field.Configure({
    label: { text: { text: label, color: SignOnForeground, weight: FontWeight.Bold } },
    input: {
      border: { color: SignOnInputBorder },
      text: { color: SignOnInputForeground, size: textSize, padding: [4, 0, 4, 0] },
    },
  });
  field.GetTextField().SetPlaceholderText(label);
  field.GetTextField().SetReturnKeyType(returnKey);
  return field;
}

function showIcon(button: MobileVylUiButton, name: string): void {
  const { SignOnInputForeground } = ColorScheme.current;
  button.SetIcon(new MobileVylUiResourcePath(name), SignOnInputForeground, iconSize, iconSize);
}

type SignOn = () => void;

interface ModelPicker {
  /** Gives the model's tile, when that is shown. */
  SetChangeSetsError(
    path: string,
    error: unknown,
    isSignOn: boolean,
  ): { OnSignOn: SignOn } | null | undefined;
  SetChangeSetsOnSignOn(path: string, signOn: SignOn): void;
}

/** Lets a user who has cancelled the dialog sign on later, from the model's tile: also from one that comes into view then. */
export function _SetupSkippedSignOn(
  receiver: { m_picker?: ModelPicker | null },
  response: { modelInfo: { srcPath: string }; error: unknown },
  loginDialogOptions: KtpLoginOptions,
): void {
  const picker = receiver.m_picker;
  if (!picker) return;
  const signOn = () => {
    LOGE("OnSignOn");
    new KtpLoginDialog(loginDialogOptions);
  };
  const { srcPath } = response.modelInfo;
  const tile = picker.SetChangeSetsError(srcPath, response.error, true);
  if (tile) tile.OnSignOn = signOn;
  picker.SetChangeSetsOnSignOn(srcPath, signOn);
}
