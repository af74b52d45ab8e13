/** Says who is signed in, and signs him out: after a warning, and after the question what becomes of his proxy credentials. */
import { ButtonState, HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { LOGI } from "../../framework/bridge/log.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { ZendrySignInHandler } from "../../MobileUtils/ZendrySignInHandler.ts";
import { Confirm } from "../dialogs/alerts.ts";
import type { LoadingView } from "../dialogs/LoadingView.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { whenSessionEnds } from "../services/session.ts";
import { createDialogButton } from "./dialogButton.ts";
import { awaitReply, ShowSpinner } from "./dialogSpinner.ts";
import { loadSignInTexts, OstrelUiOskanSignIn } from "./OstrelUiOskanSignIn.ts";
import { type SignedOutScreens, showSignedOut } from "./signedOut.ts";

const usualTextSize = 20;

/** The proxy settings ask for themselves, where they are part of the build. */
interface ProxySettings {
  OnZendrySignOut(): Promise<unknown>;
}

export class ZendryProfileDialog extends MobileVylUiContainerView {
  // Where another program signs the user in and out. Dialogs that are there already stay as they are.
  static s_hideSignOut = false;
  static s_showZendryClientMessage = false;

  static SetHideSignOut(value: boolean): void {
    ZendryProfileDialog.s_hideSignOut = value;
  }
  static SetShowZendryClientMessage(value: boolean): void {
    ZendryProfileDialog.s_showZendryClientMessage = value;
  }
  /** Fetches the texts of all dialogs of the sign-in, for those that are made afterwards. */
  static LoadLocalizedText(): void {
    loadSignInTexts();
  }

  declare readonly m_options: SignedOutScreens;
  declare readonly m_prompt: MobileVylUiTextView;
  declare readonly m_userName: MobileVylUiTextView;
  declare m_textSize: number;
  declare m_signOutWarningText: string | null;
  declare m_signInHandler: ZendrySignInHandler;
  declare m_spinner: LoadingView | null;

  /** The options say where the user comes when he is signed out. */
  constructor(options?: SignedOutScreens | null) {
    super();
    ZendryProfileDialog.LoadLocalizedText();
    this.m_options = options ?? {};
    const { l10n } = OstrelUiOskanSignIn;

    const prompt = this._AddText(l10n.OSTREL_SignInAs, this.m_textSize);
    const userName = this._AddText("", this.m_textSize);
    userName.GetHeightFromPlatformTarget();
    userName.AlignLeftToLeft(this);
    userName.AlignRightToRight(this);
    userName.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.m_userName = userName;

    prompt.GetWidthFromPlatformTarget();
    prompt.GetHeightFromPlatformTarget();
    prompt.AlignBottomToTop(userName, 8);
    prompt.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    this.m_prompt = prompt;

    if (!ZendryProfileDialog.s_hideSignOut) this._AddSignOutButton(l10n.OSTREL_SignOut);
    if (ZendryProfileDialog.s_showZendryClientMessage) {
      const message = this._AddText(l10n.OSTREL_SignInHandledByZC, 16);
      message.SetHeight(100);
      message.AlignTopToBottom(userName);
      message.AlignLeftToLeft(this, 8);
      message.AlignRightToRight(this, 8);
    }
    // Its end has closed the question about the proxy: a sign-out now would delete what an expired session leaves.
    this._UntilEnd(whenSessionEnds(() => this._ForgetQuestion("the proxy")));
    LOGI("OstrelUi.ZendryProfileDialog");
    this.m_signInHandler = new ZendrySignInHandler(Messenger.global);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_textSize = usualTextSize;
    this.m_signOutWarningText = null;
    this.m_spinner = null;
  }

  private _AddText(text: string, size: number): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({ text: { text, size, alignment: HorizontalAlignment.Center } });
    view.SetIsMultiline(true);
    this.AddView(view);
    return view;
  }
  private _AddSignOutButton(title: string): void {
    const colors = ColorScheme.current;
    const look = {
      cornerRadius: 3,
      background: colors.SignOutButtonBackground,
      color: colors.SignOutButtonForeround,
    };
    const button = createDialogButton(title, look, () => this.OnSignOut());
    button.OnApplyStyle((state) => {
      const isOver = state === ButtonState.MouseOver;
      button.SetBackgroundColor(
        isOver ? colors.SignOutButtonMouseOverBackground : colors.SignOutButtonBackground,
      );
    });
    button.AlignTopToBottom(this.m_userName, 12);
    button.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    this.AddView(button);
  }

  /** Without one the user is signed out at the first press, and not asked anything. */
  SetSignOutWarningText(text: string | null): void {
    this.m_signOutWarningText = text;
  }
  UpdateUserName(): void {
    this._TakeLatest(
      "the user's name",
      MobileVyl.AbstractUiState.GetValue("QuorvelZendry_UserName", ""),
      (name) => {
        if (typeof name === "string" && name) this.m_userName.SetText(name);
      },
    );
  }
  SetTextSize(size: number): void {
    this.m_textSize = size > 0 ? size : usualTextSize;
    this.m_prompt.SetTextSize(this.m_textSize);
    this.m_userName.SetTextSize(this.m_textSize);
  }

  // Hooks for the owner.

  /** The request is about to be sent. */
  OnDoSignOut(): void {}
  /** The app has left for the sign-in page. */
  OnSignOutSucceeded(): void {}

  OnSignOut(): void {
    if (!this.m_signOutWarningText) {
      this._DoSignOut();
      return;
    }
    const answer = (isOk: boolean) => {
      if (isOk) this._AskAboutProxy();
    };
    this._UntilEnd(Confirm(this.m_signOutWarningText, answer, OstrelUiOskanSignIn.l10n.OSTREL_Warning));
  }
  /** When the proxy's settings can't be read the answer never comes, and the user may press again. */
  private _AskAboutProxy(): void {
    const { ProxySettings } = OstrelUi as { ProxySettings?: ProxySettings };
    if (ProxySettings)
      this._TakeLatest("the proxy", ProxySettings.OnZendrySignOut(), () => this._DoSignOut());
    else this._DoSignOut();
  }
  private _DoSignOut(): void {
    ShowSpinner(this, OstrelUiOskanSignIn.l10n.OSTREL_SigningOut);
    this.OnDoSignOut();
    this.m_signInHandler = new ZendrySignInHandler(Messenger.global);
    this.m_signInHandler.SignOut(...awaitReply(this, () => this._OnSignedOut()));
    LOGI("OnSignOut");
  }
  private _OnSignedOut(): void {
    showSignedOut(this.m_options);
    this.OnSignOutSucceeded();
  }
}
