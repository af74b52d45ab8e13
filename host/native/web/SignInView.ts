/**
 * The view in which people sign in. Whatever address it is given, it shows the stand-in's own identity page. Of what that page
 * sends, the layer hears the token alone, and only while a sign-in runs and when the token was made for the app.
 */
import { notifyObject, sendSignal } from "../../bridge/layer.ts";
import { isOffline } from "../../bridge/network.ts";
import { hostText } from "../../bridge/strings.ts";
import { identityPage } from "../../sample/identityPage.ts";
import { WebView } from "./WebView.ts";

interface PageMessage {
  /** The first assertion that the page holds. */
  assertion?: string;
  failure?: "page" | "view";
}

const audienceOf = (assertion: string) => /<saml:Audience>(.*?)<\/saml:Audience>/s.exec(assertion)?.[1];

export class SignInView extends WebView {
  #relyingParty = "";
  #isSigningIn = false;

  View_SetAppRelyingPartyUri(address: string): void {
    this.#relyingParty = address;
  }
  View_StartOskanLoginSession(_address: string): void {
    this.#isSigningIn = true;
    if (isOffline()) notifyObject(this.id, "OnError", "");
    else this.View_LoadHtmlString(identityPage(this.#relyingParty));
  }
  View_StopOskanLoginSession(): void {
    this.#isSigningIn = false;
  }
  View_LoadHTMLString(html: string): void {
    this.#isSigningIn = false;
    this.View_LoadHtmlString(html);
  }

  protected override tell(event: "Started" | "Finished"): void {
    notifyObject(this.id, `OnLoad${event}`);
  }

  override receive(text: string): void {
    const { assertion, failure }: PageMessage = JSON.parse(text) ?? {};
    if (!this.#isSigningIn || this.destroyed) return;
    if (failure === "page") notifyObject(this.id, "OnError", hostText("signInPageFailed"));
    else if (failure) sendSignal("Ostrel.Message.OnNonRecoverableError");
    else if (assertion && this.#relyingParty && audienceOf(assertion) === this.#relyingParty) {
      sendSignal("Ostrel.Message.OnTokenFound", { token: assertion });
    }
  }
}
