import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { ORVENDEL_MESSAGE_EditMarkup } from "../../gen/messages.ts";
import { IsRedlineViewerOpen } from "../screens.ts";
import type { MarkupControl } from "./palette/MarkupControl.ts";

/** The editor's palette, also while another screen covers it. Null before it was opened first. */
export const findPalette = (): MarkupControl | null =>
  ConfigurableUiManager.GetManager().Frontstage("redlineViewer").GetControl<MarkupControl>("MarkupControl");

/** Opens the redline with that model name for editing. `fill` puts its panes into the editor's drawer, once the editor is there. */
export function openRedlineEditor(redlineModelName: unknown, fill: () => void): void {
  if (IsRedlineViewerOpen()) fill();
  else {
    ConfigurableUiManager.GetManager()
      .Frontstage("redlineViewer")
      .Open(undefined, true, () => {
        // It hears of the next screen, whichever that is.
        if (IsRedlineViewerOpen()) fill();
      });
  }
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_EditMarkup, { redlineModelName }));
}
