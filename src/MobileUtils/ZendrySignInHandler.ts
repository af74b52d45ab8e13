/**
 * Signing in to the cloud and out again, and news about it from the host: an expired token, a sign-in or sign-out through
 * the desktop client.
 */
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import {
  BaseHandler,
  type Callbacks,
  type CallbacksWithCompletion,
  type OnError,
  type OnSuccess,
} from "./BaseHandler.ts";
import { QUORVEL_ZENDRY_SIGNED_IN } from "./gen/values.ts";
import type { MessageName } from "./vocabulary.ts";

/** Holds the licence agreement when the user still has to accept it. */
interface SignedIn {
  Eula?: string;
}

export class ZendrySignInHandler extends BaseHandler {
  /** The one listener for each signal. */
  readonly m_messageHandlers = new Map<string, () => void>();

  /** Calls back with whether a user is signed in. */
  static IsSignedIn(callback: (value: unknown) => void): void {
    MobileVyl.AbstractUiState.GetValue(QUORVEL_ZENDRY_SIGNED_IN, "").Then(callback);
  }

  /** The token comes from the web sign-in page. Fails with "AnotherUser" unless `ignoreLastUser` is set. */
  SignInWithToken(token: string, ignoreLastUser?: boolean | null, ...callbacks: Callbacks<SignedIn>) {
    return this._Request(
      "MU.ZendrySignInHandler.SignInWithToken",
      { Token: token, IgnoreLastUser: ignoreLastUser ?? false },
      ...callbacks,
    );
  }
  SignInWithCredentials(
    username: string,
    password: string,
    onSuccess?: OnSuccess<SignedIn>,
    onError?: OnError,
    ignoreLastUser = false,
  ) {
    return this._Request(
      "MU.ZendrySignInHandler.SignInWithCredentials",
      { Username: username, Password: password, ...(ignoreLastUser && { IgnoreLastUser: true }) },
      onSuccess,
      onError,
    );
  }
  SignInWithZendryClient(ignoreLastUser?: boolean | null, ...callbacks: CallbacksWithCompletion<SignedIn>) {
    return this._Request(
      "MU.ZendrySignInHandler.SignInWithZendryClient",
      { IgnoreLastUser: ignoreLastUser ?? false },
      ...callbacks,
    );
  }
  SignOut(...callbacks: Callbacks) {
    return this._Request("MU.ZendrySignInHandler.SignOut", {}, ...callbacks);
  }

  /** The address of the web sign-in page. */
  GetFederatedSignInUrl(windowsDomainName: string, ...callbacks: Callbacks<string>) {
    return this._Request(
      "MU.ZendrySignInHandler.GetFederatedSignInUrl",
      { WindowsDomainName: windowsDomainName },
      ...callbacks,
    );
  }
  ResetEula(...callbacks: Callbacks) {
    return this._Request("MU.ZendrySignInHandler.ResetEula", {}, ...callbacks);
  }
  AcceptEula(...callbacks: Callbacks) {
    return this._Request("MU.ZendrySignInHandler.AcceptEula", {}, ...callbacks);
  }
  /** Whether the desktop client signs the user in and out. */
  ShouldUseZendryClient(...callbacks: Callbacks<{ UseZendryClient: boolean }>) {
    return this._Request("MU.ZendrySignInHandler.ShouldUseZendryClient", {}, ...callbacks);
  }

  /** Also has the token checked now. */
  SetTokenExpiredHandler(callback: () => void): void {
    this._SetMessageHandler("MU.ZendrySignInHandler.TokenExpired", callback);
    this.m_messenger.SendMessage("MU.ZendrySignInHandler.CheckIfTokenExpired");
  }
  /** Calls back when the desktop client signs the user out. */
  StartZendryClientListener(callback: () => void): void {
    this._SetMessageHandler("MU.ZendrySignInHandler.SignedOut", callback);
    this.m_messenger.SendMessage("MU.ZendrySignInHandler.StartZendryClientListener");
  }
  /** Calls back when the desktop client has signed a user in. */
  AddZendryClientSignInHandler(callback: () => void): void {
    this._SetMessageHandler("MU.ZendrySignInHandler.SignedIn", callback);
  }

  override Detach(): void {
    this._ClearMessageHandlers();
    super.Detach();
  }

  /** Replaces the listener that this handler has for the signal. */
  _SetMessageHandler(message: MessageName, callback: () => void): void {
    const previous = this.m_messageHandlers.get(message);
    if (previous) MobileVyl.Messages.RemoveHandlerFunction(message, previous);
    const listener = () => callback();
    this.m_messageHandlers.set(message, listener);
    MobileVyl.Messages.AddHandlerFunction(message, listener);
  }

  _ClearMessageHandlers(): void {
    for (const [message, listener] of this.m_messageHandlers) {
      MobileVyl.Messages.RemoveHandlerFunction(message, listener);
    }
    this.m_messageHandlers.clear();
  }
}
