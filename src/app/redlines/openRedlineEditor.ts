import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager, Frontstage } from "../../framework/screens/index.ts";
import { ORVENDEL_MESSAGE_EditMarkup } from "../../gen/messages.ts";
import { IsRedlineViewerOpen } from "../screens.ts";
import type { MarkupControl } from "./palette/MarkupControl.ts";

/** The editor's palette, also while another screen covers it. Null before it was opened first. */
export function findPalette(): MarkupControl | null {
  const editor = ConfigurableUiManager.GetManager().Frontstage("redlineViewer");
  return editor instanceof Frontstage ? editor.GetControl<MarkupControl>("MarkupControl") : null;
}

/** At once, or as soon as the editor has opened, which is asked for here. */
export function whenEditorIsOpen(act: () => void): void {
  if (IsRedlineViewerOpen()) {
    act();
    return;
  }
  ConfigurableUiManager.GetManager()
    .Frontstage("redlineViewer")
    .Open(undefined, true, () => {
      // It hears of the next screen, whichever that is.
      if (IsRedlineViewerOpen()) act();
    });
}

/** Opens the redline with that model name for editing. `fill` puts its panes into the editor's drawer, once the editor is there. */
export function openRedlineEditor(redlineModelName: unknown, fill: () => void): void {
  whenEditorIsOpen(fill);
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_EditMarkup, { redlineModelName }));
}
