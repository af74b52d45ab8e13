/** The first cell of a grid panel that covers another one: leads back there. */
import { nameButton } from "../../controls/localizedText.ts";
import type { GridGroupPanel } from "./GridGroupPanel.ts";
import { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import { ColorScheme, Icons, LayoutScheme } from "./taskManagerSchemes.ts";

export class CloseGridPanelButtonControl extends TaskManagerButtonControl {
  constructor(panel: GridGroupPanel) {
    super();
    this.SetIcon(Icons.Back, ColorScheme.current.Foreground, LayoutScheme.current.ButtonIconSize);
    nameButton(this, "TOOLTIP_BackToPreviousList");
    // The host's report of the end closes the panel.
    this.OnPressed(() => panel.m_groupButton.GetItem()?.End());
  }
}
