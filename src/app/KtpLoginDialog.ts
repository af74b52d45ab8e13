/** Asks for the user's name and password at a repository. */

import { TextFieldReturnKeyType, TextTransform } from "../framework/bridge/enums.ts";
import { LOGE } from "../framework/bridge/log.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiTextField,
  MobileVylUiTextView,
} from "../framework/ui.ts";
import { FTI_CHANGESETS_CREDENTIALS } from "../gen/features.ts";
import { TextToolButton } from "../OstrelUi/buttons/TextToolButton.ts";
import { DismissKeyboard } from "../OstrelUi/device.ts";
import { Analytics } from "../OstrelUi/services/Analytics.ts";
import { ShowPasswordButton } from "../OstrelUi/text/ShowPasswordButton.ts";
import { createSignOnField } from "../OstrelUi/text/signOnField.ts";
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
const fieldPadding = 4;

/**
 * A result leaves the dialog by `_End` or by the handler that the constructor gives to
 * `_UntilEnd`. Both fetch the callback through `_TakeCallback`, so whichever comes first reports
 * and the other finds null.
 */
export class KtpLoginDialog extends ToolbarDialog<MobileVylUiContainerView> {
  /**
   * `declare` emits no field of its own. A plain field could be set back to undefined after
   * `super` returns, and lose what the base constructor had stored there.
   */
  declare m_container: MobileVylUiContainerView | null;
  declare m_resultCallback: KtpLoginOptions["resultCallback"] | null;
  declare m_username: MobileVylUiTextField;
  declare m_password: MobileVylUiTextField;
  declare m_showPasswordButton: ShowPasswordButton;

  /** Opens at once. */
  constructor({ promptText, username, resultCallback }: KtpLoginOptions) {
    // What stands before `super` must not touch `this`. The content and the buttons are made here
    // because the base constructor takes them as arguments.
    Analytics.trackFeature(FTI_CHANGESETS_CREDENTIALS);
    const { l10n } = OrvendelUi;
    const content = new MobileVylUiContainerView();
    content.Configure({ width: 480, height: 248, background: 0xffffffff });
    const ok = new TextToolButton(null, l10n.Text_OK);
    const cancel = new TextToolButton(null, l10n.Text_Cancel);
    super(l10n.LABEL_SignOn, content, [cancel], [ok], true);
    this.m_resultCallback = resultCallback;
    // Whoever takes the dialog away has cancelled it.
    this._UntilEnd(() => this._TakeCallback()?.(false));
    ok.OnPressed(() => this._OnOK());
    cancel.OnPressed(() => this._OnCancel());

    const prompt = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    prompt.Configure({ text: { text: promptText, size: textSize } });
    prompt.SetIsMultiline(true);
    prompt.GetHeightFromPlatformTarget();
    const name = createSignOnField(
      l10n.preference_changesets_username,
      TextFieldReturnKeyType.Next,
      fieldPadding,
    );
    this.m_username = name.GetTextField();
    if (this.IsIosPlatform()) {
      this.m_username.SetTextTransform(TextTransform.NoAutoCapitalization);
      this.m_username.DisableSystemViewAutoCorrection();
    }
    this.m_username.OnReturnKeyPress = () => this._OnUsernameReturnKeyPress();
    if (username) this.m_username.SetText(username);
    const password = createSignOnField(
      l10n.preference_changesets_password,
      TextFieldReturnKeyType.Go,
      fieldPadding,
    );
    this.m_password = password.GetTextField();
    this.m_password.SetSecureTextEntry(true);
    this.m_password.OnReturnKeyPress = () => this._OnPasswordReturnKeyPress();
    content.FillV([prompt, spacing, name, spacing, password], margin, margin, margin, null);

    this.m_showPasswordButton = new ShowPasswordButton(this.m_password);
    this.m_showPasswordButton.OnPressed(() => this._OnToggleShowPassword());
    content.AddView(this.m_showPasswordButton);
    FinishContainer(content, password, margin);

    const context = MobileVylUiContext.GetContext();
    this.m_container = context.GetDefaultViewContext().GetContainerView();
    // Comes last, when the fields, their handlers and the callback are in place.
    this.PresentCentered(this.m_container, 10 + context.GetApplicationStatusBarHeightIos(), true);
  }

  _OnOK(): void {
    this._End(true, this.m_username.GetText(), this.m_password.GetUserInputText());
  }
  _OnCancel(): void {
    this._End(false);
  }
  override OnBackKey(): void {
    this._OnCancel();
  }
  /**
   * Takes the callback before `Dismiss`, since the end of the dialog reports a cancellation if the
   * callback is still there. On OK the order is: take it, dismiss, then call it with true, the
   * name and the password. The callback therefore runs when `Dismiss` has returned, and may open
   * another dialog.
   */
  private _End(isOk: boolean, username?: string, password?: string): void {
    const callback = this._TakeCallback();
    this.Dismiss();
    callback?.(isOk, username, password);
  }
  /**
   * Gives the callback to the first caller and null to later ones, which keeps the promise that it
   * is called once.
   */
  private _TakeCallback(): KtpLoginOptions["resultCallback"] | null {
    const callback = this.m_resultCallback;
    this.m_resultCallback = null;
    return callback;
  }
  override WillDismiss(): void {
    DismissKeyboard();
  }

  /**
   * The return key leads through the form: from the name to the password, and from there to the
   * same end as OK.
   */
  _OnUsernameReturnKeyPress(): boolean {
    this.m_password.SetFocus();
    return true;
  }
  _OnPasswordReturnKeyPress(): boolean {
    this._OnOK();
    return true;
  }
  _OnToggleShowPassword(): void {
    this.m_showPasswordButton.Toggle();
  }
}

type SignOn = () => void;

/**
 * What `_SetupSkippedSignOn` needs of the picker: one method marks the model and hands out its
 * tile, the other takes the handler for a tile that isn't there yet.
 */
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
  // Each call opens a new dialog with the same options. `resultCallback` is called once for each
  // dialog, so it must bear being called again after an earlier false.
  const signOn = () => {
    LOGE("OnSignOn");
    new KtpLoginDialog(loginDialogOptions);
  };
  const { srcPath } = response.modelInfo;
  // True marks the error as one that signing on can mend.
  const tile = picker.SetChangeSetsError(srcPath, response.error, true);
  if (tile) tile.OnSignOn = signOn;
  // Done even when a tile is shown, as the handler goes by the model's path and not by the tile.
  picker.SetChangeSetsOnSignOn(srcPath, signOn);
}
