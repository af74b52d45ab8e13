/** Follows the account: who is signed out elsewhere, or for too long, is led to the page to sign in. */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { ORVENDEL_MESSAGE_CloseProject } from "../../gen/messages.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { ZendrySignInHandler } from "../../MobileUtils/ZendrySignInHandler.ts";
import { LastingAlert } from "../../OstrelUi/dialogs/alerts.ts";
import { whenSessionEnds } from "../../OstrelUi/services/session.ts";
import { showSignedOut } from "../../OstrelUi/signIn/signedOut.ts";
import { ZendryProfileDialog } from "../../OstrelUi/signIn/ZendryProfileDialog.ts";
import { LocalizeStrings } from "../../OstrelUi/text/localisation.ts";
import { Toast } from "../controls/Toast.ts";
import { GPS } from "../GPS.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { HideLoadingSpinner } from "../spinners.ts";

const signInPage = "signin";

function signOut(): void {
  showSignedOut({ zendryBackstage: signInPage, zendryFrontstage: signInPage });
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_CloseProject, {}));
}

function forgetUser(): void {
  // The next one is asked to sign on, whatever this one has declined: also by the end of his session.
  OrvendelUi.SkippedKtpRepositories = {};
  Toast.ClearAll();
  GPS.End();
  // A model that was about to open won't.
  HideLoadingSpinner();
}

let isTelling = false;

/** The host may say it several times, also to somebody who is about to sign in again. */
function onTokenExpired(): void {
  const openPage = ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId();
  if (isTelling || openPage === signInPage) return;
  isTelling = true;
  const texts = englishTexts("OstrelUi", ["OSTREL_TokenExpired", "OSTREL_SignIn"]);
  const onRead = () => {
    isTelling = false;
    signOut();
  };
  LocalizeStrings("OstrelUi", texts, ({ OSTREL_TokenExpired, OSTREL_SignIn }) =>
    LastingAlert(OSTREL_TokenExpired, onRead, OSTREL_SignIn),
  );
}

export function InitZendrySignInHandler(): void {
  whenSessionEnds(forgetUser);
  const handler = new ZendrySignInHandler(Messenger.global);
  OrvendelUi.zendrySignInHandler = handler;
  handler.SetTokenExpiredHandler(onTokenExpired);
  handler.ShouldUseZendryClient(({ UseZendryClient }) => {
    OrvendelUi.s_useZendryClient = UseZendryClient;
    if (!UseZendryClient) return;
    ZendryProfileDialog.SetHideSignOut(true);
    ZendryProfileDialog.SetShowZendryClientMessage(true);
    handler.StartZendryClientListener(signOut);
  });
}
