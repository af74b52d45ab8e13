/**
 * Asks the host whether the user has accepted the license agreement, and shows it when he hasn't. Who declines is signed out. The
 * owner calls `OnCheckEula` and replaces the hooks.
 */
import { LOGI } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  ORVENDEL_MESSAGE_AcceptEula,
  ORVENDEL_MESSAGE_CheckEula,
  ORVENDEL_MESSAGE_ResetEula,
  ORVENDEL_MESSAGE_SetEulaToken,
} from "../../gen/messages.ts";
import { Alert } from "../dialogs/alerts.ts";
import { DismissSpinner } from "../signIn/dialogSpinner.ts";
import { EulaDialogBase } from "../signIn/EulaDialogBase.ts";
import { type SignedOutScreens, showSignedOut } from "../signIn/signedOut.ts";
import { askAndWait, signInMessage } from "./hostMessages.ts";
import { OstrelUiZendrySignOn } from "./OstrelUiZendrySignOn.ts";

const signOutSucceeded = "Ostrel.Message.Zendry.SignOut_Succeeded";

/** By the report's code. */
const failures: Record<number, string> = {
  1: "UnknownError",
  2: "NetworkError",
  3: "UnexpectedResponseError",
  4: "CredentialsError",
};

export class EulaAcceptDialog extends EulaDialogBase {
  declare m_onSignedOut: (() => void) | null;

  constructor(options?: SignedOutScreens | null) {
    super(options);
    this.AddBoundEventListener("ZendrySpaces.Message.EulaStatus", this._OnEulaStatus);
    this.AddBoundEventListener("ZendrySpaces.Message.StatusReport", this._OnStatusReport);
    this.AddBoundEventListener("ZendrySpaces.Message.EulaTokenUpdate", this._OnEulaTokenUpdate);
    this.AddBoundEventListener(ORVENDEL_MESSAGE_ResetEula, this._OnResetEula);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_onSignedOut = null;
  }

  protected override _GetTexts() {
    return OstrelUiZendrySignOn.l10n;
  }
  protected override _GetButtonLook() {
    return { cornerRadius: 5, height: 40 };
  }

  // Hooks for the owner.

  OnEulaStatus(_accepted: boolean): void {}
  /** How something that was asked of the host has ended: 0 stands for success. */
  OnStatusReport(_statusAction: unknown, _statusCode: number): void {}

  OnCheckEula(): void {
    this._Ask(OstrelUiZendrySignOn.l10n.OSTREL_EulaChecking, ORVENDEL_MESSAGE_CheckEula);
  }
  override OnAcceptEula(): void {
    this._Ask(OstrelUiZendrySignOn.l10n.OSTREL_EulaAccepting, ORVENDEL_MESSAGE_AcceptEula);
  }
  /** The host takes a text for these. */
  private _Ask(caption: string, type: string): void {
    const { OSTREL_UnknownError, OSTREL_Error } = OstrelUiZendrySignOn.l10n;
    askAndWait(this, caption, new Message(type, "{}"), () => Alert(OSTREL_UnknownError, null, OSTREL_Error));
  }

  // The host's signals.

  private _OnEulaStatus(event: Message): void {
    LOGI("EulaStatus");
    DismissSpinner(this);
    const { accepted, EULA } = event.GetData()?.data ?? {};
    const isAccepted = accepted === true;
    if (isAccepted) this.RemoveAllBoundEventListeners();
    else this._ShowEula(EULA);
    this.OnEulaStatus(isAccepted);
  }
  private _OnStatusReport(event: Message): void {
    LOGI("_OnStatusReport");
    DismissSpinner(this);
    this.RemoveAllBoundEventListeners();
    const { statusAction, statusCode } = event.GetData()?.data ?? {};
    this.OnStatusReport(statusAction, statusCode);
    if (statusCode === 0) return;
    this.AbortEula();
    if (Object.hasOwn(failures, statusCode)) Alert(failures[statusCode]);
  }
  private _OnEulaTokenUpdate(event: Message): void {
    LOGI("_OnEulaTokenUpdate");
    this.OnSetEulaToken({ token: event.GetData()?.data });
  }
  OnSetEulaToken(token: { token: unknown }): void {
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_SetEulaToken, token));
  }
  private _OnResetEula(event: Message): void {
    Alert(String(event.GetData()?.data ?? ""), null, "Eula on reset responce");
  }

  // Declining.

  /** Nothing happens while no user is known. */
  override AbortEula(): void {
    MobileVyl.AbstractUiState.GetValue("QuorvelZendry_UserName", "").Then((name) => {
      if (typeof name !== "string" || !name) return;
      this._StopWaiting();
      // Also for a dialog that has gone: the user is signed out all the same.
      this.m_onSignedOut = () => {
        this._StopWaiting();
        this.OnSignOutSucceeded();
      };
      MobileVyl.Messages.AddHandlerFunction(signOutSucceeded, this.m_onSignedOut);
      MobileVyl.Messages.Send(signInMessage(name, ""));
      LOGI("OnSignOut");
    });
  }
  private _StopWaiting(): void {
    if (this.m_onSignedOut) MobileVyl.Messages.RemoveHandlerFunction(signOutSucceeded, this.m_onSignedOut);
    this.m_onSignedOut = null;
  }
  OnSignOutSucceeded(): void {
    LOGI("ZENDRY sign out SUCCEED!");
    showSignedOut(this.m_options);
    this.RemoveAllBoundEventListeners();
    this.OnAbortEula();
  }
}
