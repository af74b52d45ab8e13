/**
 * Where a user begins who isn't signed in: he signs in on the identity service's page, or by the desktop's sign-in client, accepts
 * the license agreement if he hasn't yet, and comes to his first page.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_OskanSignedIn, ORVENDEL_MESSAGE_SignOut } from "../../../gen/messages.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../../MobileUtils/records.ts";
import { VylProjectFileHandler } from "../../../MobileUtils/VylProjectFileHandler.ts";
import { ZendrySignInHandler } from "../../../MobileUtils/ZendrySignInHandler.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { CreateResourceIconView } from "../../../OstrelUi/icons.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { EulaAcceptDialog } from "../../../OstrelUi/signIn/EulaAcceptDialog.ts";
import { OskanSignInDialog } from "../../../OstrelUi/signIn/OskanSignInDialog.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { Toolbar } from "../../../OstrelUi/toolbars/Toolbar.ts";
import { GetLocalizedFontFamily } from "../../language.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { Icons, LayoutScheme } from "../../schemes.ts";
import { chooseForUser } from "../../start/firstFrontstage.ts";

const white = 0xffffffff;

/** The host tells of it also when the page has gone, and for the rest of the run. */
function forgetFolders(message: Message): void {
  // A message without data or without $RemoteId gives undefined, which is passed on as it is.
  const projectRemoteId = message.GetData()?.$RemoteId;
  new VylProjectFileHandler(Messenger.global).DeleteAllFolders({ projectRemoteId });
}

/**
 * OnLoad picks one of two ways in by OrvendelUi.s_useZendryClient. On the service's page the mode
 * goes from SignIn to Eula if the agreement has to be accepted, and back if it is declined. With
 * the desktop's client the page just shows a status text while requests run. Both ways end in
 * OnSignInSucceeded.
 */
export class SignInPageViewGroup extends MobileVylUiViewGroup {
  static readonly modes = { Undefined: 0, SignIn: 1, Eula: 2 } as const;
  /**
   * Static because forgetFolders is added once for the whole run. With a flag for each page,
   * another page would add the handler again.
   */
  private static s_hearsSignOut = false;

  /**
   * Keeps the two Enter methods from building a mode twice. It stays Undefined while the desktop's
   * client is used.
   */
  m_mode: number = SignInPageViewGroup.modes.Undefined;
  m_signInDialog: OskanSignInDialog | null = null;
  m_refreshButton: MobileVylUiButton | null = null;
  /**
   * Made together with the sign-in dialog, before it is known whether it will be needed. While it
   * is null, EnterEulaAgreementMode does nothing.
   */
  m_eulaDialog: EulaAcceptDialog | null = null;
  m_eulaContainer: MobileVylUiContainerView | null = null;
  /** For the desktop's client only. */
  m_signInHandler: ZendrySignInHandler | null = null;
  m_statusText: MobileVylUiTextView | null = null;
  /** To the desktop's client: how many there were, and up to which they are over, since one of them has succeeded. */
  m_clientRequests = 0;
  m_endedClientRequests = 0;

  override GetName(): string {
    return "SignIn";
  }

  override OnLoad(): void {
    if (!SignInPageViewGroup.s_hearsSignOut) {
      MobileVyl.Messages.AddHandlerFunction(ORVENDEL_MESSAGE_SignOut, forgetFolders);
      SignInPageViewGroup.s_hearsSignOut = true;
    }
    // OnUnload removes the views but leaves the mode. If the same page loads again with SignIn
    // still set, EnterSignInDialogMode would return at once and the page would stay empty.
    this.m_mode = SignInPageViewGroup.modes.Undefined;
    if (OrvendelUi.s_useZendryClient) this.EnterWaitForZendryClientSignInDialogMode();
    else this.EnterSignInDialogMode();
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
    // The handler was made on the global messenger, which outlives this page. On the other way in
    // there is none.
    this.m_signInHandler?.Detach();
  }

  /**
   * Leaving a mode removes all views, the toolbar among them, so each mode that shows one has to
   * add it anew.
   */
  private _AddToolbar(more: MobileVylUiButton[] = []): Toolbar {
    const items = [this.CreateAppIconView(), OrvendelUi.l10n.action_sign_in, ...more];
    const toolbar = new Toolbar("", items, null, true);
    toolbar.Attach(this.GetContainerView());
    return toolbar;
  }
  CreateAppIconView(): MobileVylUiIconView {
    const size = LayoutScheme.current.AppIconSize;
    const icon = CreateResourceIconView(Icons.Logo, ColorScheme.Dark.ForegroundColor, size, size);
    icon.Configure({ margin: [8, 0, 0, 0] });
    return icon;
  }

  // On the identity service's page.

  EnterSignInDialogMode(): void {
    const { modes } = SignInPageViewGroup;
    // A second call leaves the dialog alone that the user may be typing in.
    if (this.m_mode === modes.SignIn) return;
    // Clears the container and sets the mode to Undefined, so it has to run before the new mode is
    // set and before any view is added.
    this.LeaveEulaAgreementDialogMode();
    this.m_mode = modes.SignIn;

    const refresh = new MobileVylUiButton();
    refresh.Configure({ width: 48, height: 48, icon: { icon: "refresh_dark_24.png" } });
    refresh.SetTooltip(OrvendelUi.l10n.TASK_TOOLTIP_Refresh);
    refresh.OnPressed(() => this.OnRefresh());
    this.m_refreshButton = refresh;
    const toolbar = this._AddToolbar([refresh]);

    const container = this.GetContainerView();
    const area = new MobileVylUiVerticalScrollView();
    area.LeftTopCorner().Align(toolbar.LeftBottomCorner());
    area.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(area);

    const dialog = new OskanSignInDialog("", false, GetLocalizedFontFamily());
    dialog.FitInView(area);
    // No refresh can be pressed while a page is still loading.
    dialog.OnLoadStarted = () => refresh.SetEnabled(false);
    dialog.OnLoadFinished = () => refresh.SetEnabled(true);
    dialog.OnDisplayEulaDialog = (eula) => this.EnterEulaAgreementMode(eula);
    dialog.OnSignInSucceeded = () => this.OnSignInSucceeded();
    this.m_signInDialog = dialog;
    const eulaDialog = new EulaAcceptDialog({ zendryBackstage: "signin", zendryFrontstage: "signin" });
    // Most users never see it.
    this._UntilEnd(() => {
      // A dialog that was never shown has no parent that could destroy it, so it is destroyed by
      // hand. One that has a parent is left to it. The check uses the local constant, since
      // m_eulaDialog may be null or hold a newer dialog by then.
      if (!eulaDialog.__destroyed && !eulaDialog.GetParent()) eulaDialog._OnDestroy();
    });
    this.m_eulaDialog = eulaDialog;
    // Comes last, so that the handlers above are in place before the dialog can report anything.
    dialog.LoadSignInPage();
  }
  /**
   * Leaves m_eulaDialog alone, unlike LeaveEulaAgreementDialogMode: EnterEulaAgreementMode calls
   * this just before it shows that dialog.
   */
  LeaveSignInDialogMode(): void {
    this.m_signInDialog = null;
    this.m_refreshButton = null;
    this.GetContainerView().RemoveAllViews();
    this.m_mode = SignInPageViewGroup.modes.Undefined;
  }
  OnRefresh(): void {
    this.m_signInDialog?.RefreshSignInPage();
  }

  // The license agreement.

  EnterEulaAgreementMode(eula: string): void {
    const { modes } = SignInPageViewGroup;
    const dialog = this.m_eulaDialog;
    // The sign-in dialog may report the agreement twice, or after the page has gone.
    if (this.m_mode === modes.Eula || this.__destroyed || !dialog) return;
    // Sets the mode to Undefined, so Eula can be set only after it.
    this.LeaveSignInDialogMode();
    this.m_mode = modes.Eula;

    // On a phone the agreement fills the page. Elsewhere it keeps 30 free at the left, right and
    // bottom, and 10 at the top.
    const [side, top] = DeviceIsPhone() ? [0, 0] : [30, 10];
    const container = new MobileVylUiContainerView();
    container.SetBackgroundColor(white);
    dialog.ShowEulaAcceptDialog(eula);
    this.GetContainerView().FillV([container]);
    container.FillV([dialog], side, top, side, side);
    dialog.OnAbortEula = () => this.OnDeclineEula();
    dialog.OnSignIn = () => this.OnSignInSucceeded();
    container.BringToFront();
    this.m_eulaContainer = container;
  }
  /**
   * Forgets the dialog too, so a user who declined gets a new one with the next sign-in dialog.
   */
  LeaveEulaAgreementDialogMode(): void {
    this.GetContainerView().RemoveAllViews();
    this.m_eulaDialog = null;
    this.m_eulaContainer = null;
    this.m_mode = SignInPageViewGroup.modes.Undefined;
  }
  /** The user is signed out by then. */
  OnDeclineEula(): void {
    // The mode is still Eula here, so the check in EnterSignInDialogMode lets the call through and
    // everything is built again.
    if (!this.__destroyed) this.EnterSignInDialogMode();
  }
  OnAcceptEula(): void {
    this.GetContainerView().RemoveAllViews();
    this.GoToNextPage();
  }

  // By the desktop's client.

  EnterWaitForZendryClientSignInDialogMode(): void {
    const toolbar = this._AddToolbar();
    const container = this.GetContainerView();
    const area = new MobileVylUiContainerView();
    area.LeftTopCorner().Align(toolbar.LeftBottomCorner());
    area.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(area);

    const status = new MobileVylUiTextView();
    status.Configure({
      text: { size: 18, alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Bottom },
    });
    status.SetIsMultiline(true);
    status.LeftTopCorner().Align(area.LeftTopCorner());
    status.AlignRightToRight(area);
    area.AddView(status);
    // Around the area's middle line: the text ends above it.
    const gap = new MobileVylUiView();
    // Half of the 16 lies above the middle line, so the text ends 8 above it: in an area 600 high
    // the gap reaches from 292 to 308.
    gap.SetHeight(16);
    gap.VerticalAxisCenterline().Align(area.VerticalAxisCenterline());
    area.AddView(gap);
    status.AlignBottomToTop(gap);
    this.m_statusText = status;

    this.m_signInHandler = new ZendrySignInHandler(Messenger.global);
    // Set before the first request, so that a user reported while it runs is heard.
    this.m_signInHandler.AddZendryClientSignInHandler(() => this.OnZendryClientSignIn());
    this.DoZendryClientSignIn();
  }
  /** The client has signed a user in. */
  OnZendryClientSignIn(): void {
    // The report alone doesn't let the user on. It starts another request, and the success of a
    // request does.
    this.DoZendryClientSignIn();
  }
  DoZendryClientSignIn(ignoreLastUser = false): void {
    this.m_statusText?.SetText(OrvendelUi.l10n.MESSAGE_ZendryClientSigningIn);
    // The number is copied into a constant, so each pair of callbacks knows its own request when
    // later ones have raised the count.
    this.m_clientRequests += 1;
    const request = this.m_clientRequests;
    // The client may report a user while an earlier request is open, which may be refused still.
    const isOver = () => request <= this.m_endedClientRequests;
    this.m_signInHandler?.SignInWithZendryClient(
      ignoreLastUser,
      () => {
        if (isOver()) return;
        // Ends all requests made so far, not just this one. Say 1 is open when a report starts 2:
        // if 1 succeeds, the mark becomes 2, and a later success of 2 doesn't run
        // OnSignInSucceeded a second time. If 2 succeeds first, 1 is over as well.
        this.m_endedClientRequests = this.m_clientRequests;
        this.OnSignInSucceeded();
      },
      (error) => {
        // Only the newest request may show a refusal. If 1 is refused while 2 is open, the text
        // still says that sign-in is going on.
        if (!isOver() && request === this.m_clientRequests) this._OnClientRefused(error);
      },
    );
  }
  private _OnClientRefused({ Message: message, AnotherUser, AnotherUserName }: ErrorRecord): void {
    // An ordinary refusal shows the error's own message, or a general text if that is empty. The
    // page then stays as it is, and the client's next report tries again.
    if (AnotherUser !== true) {
      this.m_statusText?.SetText(message || OrvendelUi.l10n.MESSAGE_ChangeZendryUser);
      return;
    }
    // For another user than the last one, the user is asked first. The answer may come when the
    // page has gone, and is dropped then.
    const close = Confirm(message, (isOk) => {
      if (this.__destroyed) return;
      const { FORMAT_ChangeZendryUser, MESSAGE_ChangeZendryUser } = OrvendelUi.l10n;
      // True makes the new request pass over the last user, which the one before was refused for.
      // Without consent the page names that user, if the error gave a name.
      if (isOk) this.DoZendryClientSignIn(true);
      else if (AnotherUserName) this.m_statusText?.SetText(sprintf(FORMAT_ChangeZendryUser, AnotherUserName));
      else this.m_statusText?.SetText(MESSAGE_ChangeZendryUser);
    });
    // Takes the open question away when the page ends.
    this._UntilEnd(close);
  }

  // And on.

  /** When the page has gone meanwhile, the user is signed in all the same, but stays where he is. */
  OnSignInSucceeded(): void {
    LOGI("ZENDRY sign in SUCCEEDED!");
    // The backstage and its profile item are updated before the message goes out, and all three
    // steps happen even without the page. Only moving on depends on it.
    const backstage = ConfigurableUiManager.GetManager().Backstage();
    backstage.Update();
    backstage.GetItem("profile", (item) => item?.Update());
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_OskanSignedIn, {}));
    if (!this.__destroyed) this.GoToNextPage();
  }
  GoToNextPage(): void {
    this.m_eulaDialog = null;
    this.m_eulaContainer = null;
    // Both ways in leave the choice of page to chooseForUser. The frontstage is opened in the
    // callback, once its id is there.
    this._TakeLatest("the next page", chooseForUser(), (id) =>
      ConfigurableUiManager.GetManager().Frontstage(id).Open(),
    );
  }
}
