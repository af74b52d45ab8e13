/** Goes back in the pages of a frontstage, and opens the menu when there is nothing to go back to. */
import { ConfigurableUiManager, type ViewGroupBrowser } from "../../framework/screens/index.ts";
import { PageBackButton } from "../buttons/PageBackButton.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskFrontstageBackButton extends PageBackButton {
  constructor(lastPageName?: string | null, browserId = "browser") {
    super(lastPageName, torviskToolColors);
    this.OnPressed(() => goBack(browserId));
  }
}

function goBack(browserId: string): void {
  const manager = ConfigurableUiManager.GetManager();
  const browser = manager.Frontstage()?.GetControl(browserId) as ViewGroupBrowser | null | undefined;
  if (!browser?.GoBack?.()) manager.Backstage().Open();
}
