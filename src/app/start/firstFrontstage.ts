/** What the user sees first: the page to sign in, the guide until he has finished it, else the Open page. */
import { inTime } from "../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContext, MobileVylUiDialog } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { QUORVEL_ZENDRY_SIGNED_IN } from "../../MobileUtils/gen/values.ts";
import { LocalizeStrings } from "../../OstrelUi/text/localisation.ts";
import { isCurrentGuide, readFinishedGuide } from "./guideVersion.ts";

/** In milliseconds. */
const patience = 3000;

export function openFirstFrontstage(): void {
  inTime(MobileVyl.AbstractUiState.GetValue(QUORVEL_ZENDRY_SIGNED_IN, ""), patience)
    .Then((isSignedIn) => (isSignedIn ? chooseForUser() : "signin"))
    .Catch(() => "signin")
    .Then(open);
}

/** Where a user goes on who is signed in: the id of a frontstage. */
export function chooseForUser(): Promise<string> {
  return readFinishedGuide()
    .Then((finished) => (isCurrentGuide(finished) ? "open" : "qsg"))
    .Catch(() => "qsg");
}

/** Leaves the user alone where he has opened a page himself. */
function open(id: string): void {
  const manager = ConfigurableUiManager.GetManager();
  if (manager.Frontstage()) return;
  manager.Frontstage(id).Open();
  MobileVylUiContext.GetContext().RequestDelayedCallback(() => {
    if (!manager.Frontstage()) offerRetry(() => open(id));
  }, patience);
}

function offerRetry(retry: () => void): void {
  const texts = englishTexts("OstrelUi", ["OSTREL_Error", "OSTREL_UnknownError", "BUTTON_Retry"]);
  LocalizeStrings("OstrelUi", texts, ({ OSTREL_Error, OSTREL_UnknownError, BUTTON_Retry }) => {
    const buttons = [{ key: "retry", text: BUTTON_Retry }];
    MobileVylUiDialog.CustomDialog(
      JSON.stringify({ title: OSTREL_Error, message: OSTREL_UnknownError, buttons }),
      retry,
    );
  });
}
