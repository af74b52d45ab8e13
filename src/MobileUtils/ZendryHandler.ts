/** Signing in to the cloud service by name and password, and its set-up. */

import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export class ZendryHandler extends BaseHandler {
  Login(username: string, password: string, ...callbacks: Callbacks) {
    return this._Request("Ostrel.Message.Zendry.SignIn", { username, password }, ...callbacks);
  }
  Setup(...callbacks: Callbacks) {
    return this._Request("ZENDRY.Message.Setup", {}, ...callbacks);
  }
  /** Tells what the application's state says; nothing when that can't be read. */
  static IsSignedIn(callback: (isSignedIn: unknown) => unknown): void {
    MobileVyl.AbstractUiState.GetValue("QuorvelZendry_SignedIn", "").Then(callback, () => {});
  }
}
