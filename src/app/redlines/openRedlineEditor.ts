import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { ORVENDEL_MESSAGE_EditMarkup } from "../../gen/messages.ts";
import { IsRedlineViewerOpen } from "../screens.ts";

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
