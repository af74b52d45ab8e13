/**
 * The identity service's sign-in page in a view of the host's, which finds the security token itself and tells of it by the signal
 * "Ostrel.Message.OnTokenFound". Desktop hosts have no such view.
 */
import { mobilevyl } from "../../framework/bridge/nameSpace.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { declareHostCalls, hostCalls } from "../../framework/views/PlatformViewProxy.ts";

const text = "java.lang.String";
const calls = {
  SetAppRelyingPartyUri: text,
  StartOskanLoginSession: text,
  StopOskanLoginSession: "",
  LoadHTMLString: text,
} as const;
const host = hostCalls(calls);

export class OstrelUiOskanSignInWebView extends MobileVylUiView {
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.OstrelUiOskanSignInWebView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.OstrelUiOskanSignInWebView$OstrelUiOskanSignInWebViewProxy";

  static override _OnDefined(): void {
    if (!mobilevyl.s_context?.IsWpfPlatform()) declareHostCalls(OstrelUiOskanSignInWebView, calls);
  }

  /** Only a token that was made for the app, which the second address names, is told of. */
  StartOskanLoginSession(signInUrl: string, appRPUri: string): void {
    host.SetAppRelyingPartyUri(this, appRPUri);
    host.StartOskanLoginSession(this, signInUrl);
  }
  /** No token is told of afterwards. */
  StopOskanLoginSession(): void {
    host.StopOskanLoginSession(this);
  }
  /** Shows a page that is given as a text. */
  LoadHTMLString(htmlString: string): void {
    host.LoadHTMLString(this, htmlString);
  }

  // Hooks, which the host calls: for pages given as a text as well.

  /** A page failed to load. The text may be missing. */
  OnError(_error?: string | null): void {}
  OnLoadStarted(): void {}
  OnLoadFinished(): void {}
}
