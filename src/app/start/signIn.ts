/** Follows the account: who is signed out elsewhere, or for too long, is led to the page to sign in. */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { ORVENDEL_MESSAGE_CloseProject } from "../../gen/messages.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { ZendrySignInHandler } from "../../MobileUtils/ZendrySignInHandler.ts";
import { Alert } from "../../OstrelUi/dialogs/alerts.ts";
import { SetReadyForOpenIn } from "../../OstrelUi/services/openIn.ts";
import { LocalizeStrings } from "../../OstrelUi/text/localisation.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { optionalParts } from "../optionalParts.ts";
import { HideLoadingSpinner } from "../spinners.ts";

function signOut(): void {
  // Else a file from another app would lead past the sign-in page.
  SetReadyForOpenIn(false);
  const manager = ConfigurableUiManager.GetManager();
  manager.Backstage().Update();
  manager.Backstage().GetItem("signin", (item) => item?.Update());
  manager.Frontstage("signin").Open();
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_CloseProject, {}));
  // A model that was about to open won't.
  HideLoadingSpinner();
}

function onTokenExpired(): void {
  const texts = englishTexts("OstrelUi", ["OSTREL_TokenExpired", "OSTREL_SignIn"]);
  LocalizeStrings("OstrelUi", texts, ({ OSTREL_TokenExpired, OSTREL_SignIn }) =>
    Alert(OSTREL_TokenExpired, signOut, OSTREL_SignIn),
  );
}

export function InitZendrySignInHandler(): void {
  const handler = new ZendrySignInHandler(Messenger.global);
  OrvendelUi.zendrySignInHandler = handler;
  handler.SetTokenExpiredHandler(onTokenExpired);
  handler.ShouldUseZendryClient(({ UseZendryClient }) => {
    OrvendelUi.s_useZendryClient = UseZendryClient;
    if (!UseZendryClient) return;
    optionalParts.ZendryProfileDialog?.SetHideSignOut(true);
    optionalParts.ZendryProfileDialog?.SetShowZendryClientMessage(true);
    handler.StartZendryClientListener(signOut);
  });
}
