import { LOGI } from "../../framework/bridge/log.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { ZendrySignInHandler } from "../../MobileUtils/ZendrySignInHandler.ts";
import { awaitReply, ShowSpinner } from "./dialogSpinner.ts";
import { EulaDialogBase } from "./EulaDialogBase.ts";
import { OstrelUiOskanSignIn } from "./OstrelUiOskanSignIn.ts";
import { type SignedOutScreens, showSignedOut } from "./signedOut.ts";

/** Completes a sign-in for which the license agreement has yet to be accepted. */
export class EulaAcceptDialog extends EulaDialogBase {
  declare readonly m_signInHandler: ZendrySignInHandler;

  constructor(options?: SignedOutScreens | null) {
    super(options);
    this.m_signInHandler = new ZendrySignInHandler(Messenger.global);
  }

  protected override _GetTexts() {
    return OstrelUiOskanSignIn.l10n;
  }
  protected override _GetButtonLook() {
    return { cornerRadius: 3 };
  }

  ShowEulaAcceptDialog(eula: string): void {
    LOGI("ShowEulaAcceptDialog");
    this._ShowEula(eula);
  }

  override OnAcceptEula(): void {
    ShowSpinner(this, OstrelUiOskanSignIn.l10n.OSTREL_EulaAccepting);
    this.m_signInHandler.AcceptEula(...awaitReply(this, () => this.OnSignIn()));
  }
  override AbortEula(): void {
    this.m_signInHandler.SignOut(...awaitReply(this, () => this._OnSignedOut()));
  }
  private _OnSignedOut(): void {
    LOGI("ZENDRY sign out SUCCEEDED!");
    showSignedOut(this.m_options);
    this.RemoveAllBoundEventListeners();
    this.OnAbortEula();
  }

  /** For the owner: the user has accepted, and is signed in. */
  OnSignIn(): void {}
}
