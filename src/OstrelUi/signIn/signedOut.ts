/** What the app shows once the host has signed the user out. */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { SetReadyForOpenIn } from "../services/openIn.ts";

export interface SignedOutScreens {
  /** The id of the menu's item to bring up to date. */
  zendryBackstage?: string;
  /** The id of the frontstage to open. */
  zendryFrontstage?: string;
}

export function showSignedOut({ zendryBackstage, zendryFrontstage }: SignedOutScreens): void {
  // Else a file from another app would lead past the sign-in page.
  SetReadyForOpenIn(false);
  const manager = ConfigurableUiManager.GetManager();
  manager.Backstage().Update();
  if (zendryBackstage) manager.Backstage().GetItem(zendryBackstage, (item) => item?.Update());
  if (zendryFrontstage) manager.Frontstage(zendryFrontstage).Open();
}
