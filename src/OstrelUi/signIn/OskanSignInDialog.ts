/**
 * Signs the user in on the identity service's web page. That ends with a security token, with which the host signs the user in. In
 * credentials mode there is a form for email and password in its place. The owner replaces the hooks and calls `LoadSignInPage`.
 */
import { inTime } from "../../framework/bridge/inTime.ts";
import { LOGI } from "../../framework/bridge/log.ts";
import type { Message } from "../../framework/bridge/Message.ts";
import {
  MobileVylUiContext,
  MobileVylUiDialog,
  MobileVylUiVerticalScrollView,
  MobileVylUiWebView,
  MobileVylUiWebViewContainer,
} from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { ZendrySignInHandler } from "../../MobileUtils/ZendrySignInHandler.ts";
import { DeviceIsPhone, DismissKeyboard } from "../device.ts";
import { Confirm } from "../dialogs/alerts.ts";
import type { LoadingView } from "../dialogs/LoadingView.ts";
import { CredentialsForm } from "./CredentialsForm.ts";
import { awaitReply, patience, ShowSpinner, showError } from "./dialogSpinner.ts";
import { messagePage } from "./messagePage.ts";
import { loadSignInTexts, OstrelUiOskanSignIn } from "./OstrelUiOskanSignIn.ts";
import { OstrelUiOskanSignInWebView } from "./OstrelUiOskanSignInWebView.ts";
import { tokenScripts } from "./tokenScript.ts";

const tokenFound = "Ostrel.Message.OnTokenFound";
const nonRecoverableError = "Ostrel.Message.OnNonRecoverableError";

type LoginView = OstrelUiOskanSignInWebView | MobileVylUiWebView;

export class OskanSignInDialog extends MobileVylUiVerticalScrollView {
  declare readonly m_useCredentialsMode: boolean;
  declare readonly m_fontFamily: string;
  /** Answers reach it also when the dialog is gone: the host has signed the user in then. */
  declare readonly m_signInHandler: ZendrySignInHandler;
  declare m_windowsDomainName: string;
  /** Empty until the host has told where to sign in. */
  declare appRelyingPartyUri: string;
  declare loginView: LoginView | null;
  /** In memory only. */
  declare token: string | null;
  /** A token has arrived: pages that load now aren't searched for one. */
  declare loginComplete: boolean;
  declare m_spinner: LoadingView | null;
  /** In credentials mode only. */
  declare m_form: CredentialsForm | null;

  constructor(windowsDomainName = "", useCredentialsMode = false, fontFamily?: string | null) {
    super();
    loadSignInTexts();
    this.m_useCredentialsMode = useCredentialsMode;
    this.m_fontFamily = fontFamily || "Verdana";
    this.m_signInHandler = new ZendrySignInHandler(Messenger.global);
    if (!this.IsWpfPlatform()) {
      this.AddBoundEventListener(tokenFound, this.OnTokenFound);
      this.AddBoundEventListener(nonRecoverableError, this.OnNonRecoverableError);
    }
    if (useCredentialsMode) this.InitializeCredentialsForm();
    else this.InitializeWebView(windowsDomainName);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_windowsDomainName = "";
    this.appRelyingPartyUri = "";
    this.loginView = null;
    this.token = null;
    this.loginComplete = false;
    this.m_spinner = null;
    this.m_form = null;
  }

  // Hooks for the owner.

  /** The user has yet to accept the license agreement, an HTML document. */
  OnDisplayEulaDialog(_eula: string): void {}
  OnSignInSucceeded(): void {}
  OnLoadStarted(): void {}
  OnLoadFinished(): void {}

  // The login view.

  /** In place of the one before. */
  InitializeWebView(windowsDomainName: string): void {
    this.m_windowsDomainName = windowsDomainName;
    this.RemoveAllViews();
    const view = this.IsWpfPlatform() ? this._AddWebView() : this._AddSignInView();
    Object.assign(view, {
      OnError: (error?: string | null) => this.OnError(error),
      OnLoadStarted: () => this.OnLoadStarted(),
      OnLoadFinished: () => this.OnLoadFinished(),
    });
    this.loginView = view;
    // Nobody tells of the end of a page that the one before was loading: the owner's refresh button must work again.
    this.OnLoadFinished();
  }
  private _AddSignInView(): OstrelUiOskanSignInWebView {
    const view = new OstrelUiOskanSignInWebView();
    view.FitInView(this);
    return view;
  }
  private _AddWebView(): MobileVylUiWebView {
    const container = new MobileVylUiWebViewContainer();
    container.FitInView(this);
    const view = new MobileVylUiWebView();
    view.SetBackgroundColor(0);
    const load = view.LoadWebPage;
    view.LoadWebPage = (address) => {
      this.OnLoadStarted();
      load.call(view, address);
    };
    view.OnPageLoadFinished = () => {
      this.OnLoadFinished();
      this.OnPageLoadFinished();
      return "";
    };
    view.OnJsonReceived = (token: string) => this.OnJsonReceived(token);
    view.FitInView(container);
    return view;
  }
  private _StopLoginSession(): void {
    if (this.loginView instanceof OstrelUiOskanSignInWebView) this.loginView.StopOskanLoginSession();
  }

  LoadSignInPage(): void {
    if (this.m_useCredentialsMode) return;
    this.loginView?.LoadHTMLString(this.FormatIntroWebPageAsString());
    const address = this.m_signInHandler.GetFederatedSignInUrl(this.m_windowsDomainName, null, () => {});
    this._TakeLatest(
      "the sign-in address",
      inTime(address, patience),
      (url) => (url ? this._StartSignIn(url) : this.OnError()),
      // Without a record the host has given no answer.
      (error?: ErrorRecord | string) => (typeof error === "object" ? showError(error) : this.OnError()),
    );
  }
  private _StartSignIn(url: string): void {
    this.appRelyingPartyUri = this.ExtractRelyingPartyUriFromSignInUrl(url);
    const signInUrl = this.AddBrandingParameterToFederatedSignInUrl(url);
    LOGI(`OskanSignInDialog: signInUrl=${signInUrl}`);
    const view = this.loginView;
    if (view instanceof MobileVylUiWebView) view.LoadWebPage(signInUrl);
    else view?.StartOskanLoginSession(signInUrl, this.appRelyingPartyUri);
  }
  RefreshSignInPage(): void {
    this.LoadSignInPage();
  }
  /** With a new login view. */
  ReloadSignInPage(): void {
    if (this.m_useCredentialsMode) return;
    LOGI("Reloading SignIn Page");
    this.InitializeWebView(this.m_windowsDomainName);
    this.LoadSignInPage();
  }
  private _StartOver(): void {
    if (this.__destroyed) return;
    this.loginComplete = false;
    this.InitializeWebView(this.m_windowsDomainName);
    this.LoadSignInPage();
  }

  /** The address of the app, for which tokens have to be made. Empty when the sign-in address names none that can be read. */
  ExtractRelyingPartyUriFromSignInUrl(url: string): string {
    const [, value = ""] = /wtrealm=([^&]*)/.exec(url) ?? [];
    try {
      return decodeURIComponent(value);
    } catch {
      return "";
    }
  }
  /** Asks for a page without footer, links and registration. */
  AddBrandingParameterToFederatedSignInUrl(url: string): string {
    return `${url}&b=nbnr`;
  }

  FormatIntroWebPageAsString(): string {
    return this.FormatMessageWebPageAsString(OstrelUiOskanSignIn.l10n.OSTREL_SignInConnecting);
  }
  FormatMessageWebPageAsString(message: string): string {
    return messagePage(message, this.m_fontFamily);
  }

  /** The page shows the error as well, since the dialog may be closed without an answer. */
  OnError(error?: string | null): void {
    const { l10n } = OstrelUiOskanSignIn;
    const message = error || l10n.TEXT_CouldNotConnect;
    // Not every host tells of the end of a page that has failed: the owner's refresh button must work again.
    this.OnLoadFinished();
    this.loginView?.LoadHTMLString(this.FormatMessageWebPageAsString(message));
    const buttons = [
      { key: "RETRY", text: l10n.BUTTON_Retry },
      { key: "CANCEL", text: l10n.BUTTON_Cancel },
    ];
    MobileVylUiDialog.CustomDialog(JSON.stringify({ title: l10n.LABEL_Error, message, buttons }), (key) => {
      if (key === "RETRY" && !this.__destroyed) this.LoadSignInPage();
    });
  }
  OnNonRecoverableError(): void {
    this.ReloadSignInPage();
  }

  /** On desktops, where the pages themselves are searched for the token. */
  OnPageLoadFinished(): void {
    const view = this.loginView;
    if (this.loginComplete || !(view instanceof MobileVylUiWebView)) return;
    for (const script of tokenScripts(this.appRelyingPartyUri)) view.ExecuteScript(script);
  }

  // Signing in with the token.

  OnTokenFound(event: Message): void {
    const token = event.GetData()?.token;
    if (token) this.OnJsonReceived(token);
  }
  OnJsonReceived(token: string, ignoreLastUser = false): void {
    this.token = token;
    this.loginComplete = true;
    this.HideAfterSuccessfulSignIn();
    ShowSpinner(this, OstrelUiOskanSignIn.l10n.OSTREL_SigningInDotDotDot);
    this.m_signInHandler.SignInWithToken(
      token,
      ignoreLastUser,
      ...this._AwaitSignIn((error) => this._OnRefused(token, error)),
    );
  }
  private _AwaitSignIn(onError: (error: ErrorRecord) => void) {
    return awaitReply<{ Eula?: string } | null>(this, (data) => this._OnSignedIn(data?.Eula), onError);
  }
  private _OnSignedIn(eula?: string): void {
    if (eula) this.OnDisplayEulaDialog(eula);
    else this._OnSignInSucceeded();
  }
  _OnSignInSucceeded(): void {
    this.OnSignInSucceeded();
  }
  private _OnRefused(token: string, error: ErrorRecord): void {
    if (error.AnotherUser !== true) {
      showError(error);
      this._StartOver();
      return;
    }
    this._AskAboutLastUser(error, (isOk) => {
      if (isOk) this.OnJsonReceived(token, true);
      else this._StartOver();
    });
  }
  /** What the device keeps of him goes when somebody else signs in. */
  private _AskAboutLastUser({ Message, MessageTitle }: ErrorRecord, answer: (isOk: boolean) => void): void {
    this._UntilEnd(Confirm(Message, (isOk) => !this.__destroyed && answer(isOk), MessageTitle));
  }

  // Signing in with email and password.

  InitializeCredentialsForm(): void {
    const form = new CredentialsForm(OstrelUiOskanSignIn.l10n);
    form.TopEdgeMidpoint().Align(this.TopEdgeMidpoint(), 0, false, DeviceIsPhone() ? 0 : 30);
    form.OnSignIn = () => this.SignInWithCredentials();
    this.AddView(form);
    this.m_form = form;
    if (this.IsIosPlatform()) this._MakeRoomForKeyboard(form);
  }
  private _MakeRoomForKeyboard(form: CredentialsForm): void {
    const context = MobileVylUiContext.GetContext();
    form._ListenTo(context, "EKS", (_width, height) => this.SetBottomInset(height));
    form._ListenTo(context, "EKH", () => {
      this.SetBottomInset(0);
      // What is scrolled now could no longer be scrolled back.
      for (const view of this.GetViews()) {
        if (view instanceof MobileVylUiVerticalScrollView) view.ScrollToTop();
      }
    });
  }
  /** Whatever was entered: the host says what is missing. After an error the entries are still there. */
  SignInWithCredentials(ignoreLastUser = false): void {
    const { m_form: form } = this;
    if (!form) return;
    DismissKeyboard();
    ShowSpinner(this, OstrelUiOskanSignIn.l10n.OSTREL_SigningInDotDotDot);
    this.m_signInHandler.SignInWithCredentials(
      form.m_email.GetUserInputText(),
      form.m_password.GetUserInputText(),
      ...this._AwaitSignIn((error) => {
        // A host that doesn't know the answer asks again.
        if (error.AnotherUser !== true || ignoreLastUser) showError(error);
        else this._AskAboutLastUser(error, (isOk) => isOk && this.SignInWithCredentials(true));
      }),
      ignoreLastUser,
    );
  }

  HideAfterSuccessfulSignIn(): void {
    this._StopLoginSession();
    this.loginView = null;
    this.RemoveAllViews();
  }
  Uninitialize(): void {
    this.RemoveAllBoundEventListeners();
  }
  override _OnDestroy(): void {
    this._StopLoginSession();
    this.token = null;
    super._OnDestroy();
  }
}
