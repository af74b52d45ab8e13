/** The end of a session, whichever way it came: all ways out lead here. */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { SetReadyForOpenIn } from "../services/openIn.ts";
import { endSession } from "../services/session.ts";

export interface SignedOutScreens {
  /** The id of the menu's item to bring up to date. */
  zendryBackstage?: string;
  /** The id of the frontstage to open. */
  zendryFrontstage?: string;
}

export function showSignedOut({ zendryBackstage, zendryFrontstage }: SignedOutScreens): void {
  // Else a file from another app would lead past the sign-in page.
  SetReadyForOpenIn(false);
  endSession();
  const manager = ConfigurableUiManager.GetManager();
  manager.Backstage().Update();
  if (zendryBackstage) manager.Backstage().GetItem(zendryBackstage, (item) => item?.Update());
  // An open menu would lie over it.
  if (zendryFrontstage) manager.Frontstage(zendryFrontstage).Open(undefined, true);
}
