/** Files that other apps hand over: the Open page opens them while it loads. */
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { dismissOverlays } from "../dialogs/overlays.ts";
import { OstrelUi } from "../OstrelUi.ts";

/** Whether such a file may be opened now: only while a user is signed in, and the Open page has its settings. */
export function SetReadyForOpenIn(isReady: unknown): void {
  OstrelUi.readyForOpenIn = Boolean(isReady);
}

/** At the host's message, the frontstage is closed and opened again, so that its page loads anew. */
export function ListenForOpenIn(messageName: string, frontstageId = "open"): void {
  MobileVyl.Messages.AddHandlerFunction(messageName, () => {
    if (!OstrelUi.readyForOpenIn) return;
    // Questions and windows are about what people were at.
    dismissOverlays();
    const frontstage = ConfigurableUiManager.GetManager().Frontstage(frontstageId);
    if (frontstage.IsOpen()) frontstage.Close();
    // An open menu would lie over it.
    frontstage.Open(undefined, true);
  });
}
