/** Signs the user in with email and password. The owner replaces the hooks. */
import { LOGI } from "../../framework/bridge/log.ts";
import type { Message } from "../../framework/bridge/Message.ts";
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenHeight } from "../device.ts";
import { Alert } from "../dialogs/alerts.ts";
import type { LoadingView } from "../dialogs/LoadingView.ts";
import { Analytics } from "../services/Analytics.ts";
import { DismissSpinner } from "../signIn/dialogSpinner.ts";
import { SignOnForm } from "../signIn/SignOnForm.ts";
import { askAndWait, signInMessage } from "./hostMessages.ts";
import { OstrelUiZendrySignOn } from "./OstrelUiZendrySignOn.ts";

/** Under which the use of sign-ins is reported. */
export const FEATURE_TRACKING_ID = "D6DA6101-F68F-4010-ACCA-EB9B497E0157";

const succeeded = "Ostrel.Message.Zendry.SignIn_Succeeded";
const failed = "Ostrel.Message.Zendry.SignIn_Failed";

export class ZendrySignOnDialog extends SignOnForm {
  declare m_spinner: LoadingView | null;
  declare m_signInRequested: boolean;
  /** Where the dialog was before it made room for the keyboard. */
  declare m_usualTop: number | null;

  constructor() {
    super(OstrelUiZendrySignOn.l10n);
    if (!this.IsWpfPlatform()) {
      this.m_email.OnFocus = () => this.OnEmailFocus();
      this.m_password.OnFocus = () => this.OnPasswordFocus();
      this.m_email.OnBlur = this.m_password.OnBlur = () => this.OnTextFieldBlur();
    }
    this.AddBoundEventListener(succeeded, this._OnSucceeded);
    this.AddBoundEventListener(failed, this._OnFailed);
    this.FlashScrollIndicators();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_spinner = null;
    this.m_signInRequested = false;
    this.m_usualTop = null;
  }

  // Hooks for the owner.

  OnSignInSucceeded(): void {}
  /** True when the owner has told the user himself. The signal's data may be missing. */
  OnSignInFailed(_event: Message | null): boolean {
    return false;
  }
  /** The links open their pages without these. */
  OnForgotPassword(): void {
    LOGI("OnForgotPassword");
  }
  OnSignUp(): void {
    LOGI("OnSignUp");
  }

  // Signing in.

  override OnSignIn(): void {
    Analytics.trackFeature(FEATURE_TRACKING_ID);
    if (this.m_signInRequested) return;
    const { l10n } = OstrelUiZendrySignOn;
    const username = this.m_email.GetUserInputText().trim();
    const password = this.m_password.GetUserInputText();
    if (!username || !password) {
      Alert(l10n.OSTREL_EmailAndPasswordRequired, null, l10n.OSTREL_Error);
      if (!DeviceIsPhone()) this.SetFocus();
      this.m_signInButton.SetActive(false);
      return;
    }
    this.m_signInRequested = true;
    askAndWait(this, l10n.OSTREL_SigningInDotDotDot, signInMessage(username, password), () =>
      this._OnFailed(null),
    );
  }
  private _OnSucceeded(): void {
    this.m_signInRequested = false;
    DismissSpinner(this);
    DismissKeyboard();
    this.OnSignInSucceeded();
  }
  private _OnFailed(event: Message | null): void {
    this.m_signInRequested = false;
    DismissSpinner(this);
    const data = event?.GetData();
    LOGI("ZENDRY sign in FAILED!");
    LOGI(`event: ${JSON.stringify(data)}`);
    if (!this.OnSignInFailed(event)) {
      const { OSTREL_SignInFailed, OSTREL_UnknownError } = OstrelUiZendrySignOn.l10n;
      Alert(data ? String(data.message ?? "") : OSTREL_UnknownError, null, OSTREL_SignInFailed);
    }
    this.SetFocus();
    this.m_signInButton.SetActive(false);
  }

  // The fields.

  /** Into the field that comes next, after whatever else takes the focus now. */
  SetFocus(): void {
    this._CallLater(() => {
      const email = this.m_email.GetUserInputText().trim();
      const isEmpty = !email || email === OstrelUiZendrySignOn.l10n.OSTREL_Email;
      (isEmpty ? this.m_email : this.m_password).SetFocus();
    }, 0);
  }
  override OnPasswordReturnKeyPress(): boolean {
    DismissKeyboard();
    return super.OnPasswordReturnKeyPress();
  }

  // On low screens the dialog goes up, so that the keyboard doesn't cover the field.

  OnEmailFocus(): void {
    this._MakeRoom(650, 0);
  }
  OnPasswordFocus(): void {
    this._MakeRoom(750, -30);
  }
  OnTextFieldBlur(): void {
    this.SetTopPosition(this.m_usualTop ?? 56);
  }
  private _MakeRoom(lowScreen: number, top: number): void {
    if (GetDeviceScreenHeight() > lowScreen) return;
    this.m_usualTop ??= this.GetYOffsetFromParent();
    this.SetTopPosition(top);
    this.SendToBack();
  }

  override _OnDestroy(): void {
    DismissKeyboard();
    super._OnDestroy();
  }
}
