import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager, Frontstage } from "../../framework/screens/index.ts";
import { ORVENDEL_MESSAGE_EditMarkup } from "../../gen/messages.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { tellFailure } from "../../OstrelUi/dialogs/noAnswer.ts";
import { IsRedlineViewerOpen } from "../screens.ts";
import type { MarkupControl } from "./palette/MarkupControl.ts";

/** The editor's palette, also while another screen covers it. Null before it was opened first. */
export function findPalette(): MarkupControl | null {
  const editor = ConfigurableUiManager.GetManager().Frontstage("redlineViewer");
  return editor instanceof Frontstage ? editor.GetControl<MarkupControl>("MarkupControl") : null;
}

/** So often somebody has wanted a redline in the editor. */
let openings = 0;

/** At once, or as soon as the editor has opened, which is asked for here. */
export function whenEditorIsOpen(act: () => void): void {
  openings += 1;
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

/**
 * Opens the redline with that model name for editing. `fill` puts its panes into the editor's drawer, once the editor is there.
 * Nobody stays in an editor without markup: when the host refuses the redline, people learn it where they were. A host that says nothing
 * may have opened it.
 */
export function openRedlineEditor(redlineModelName: unknown, fill: () => void): void {
  const manager = ConfigurableUiManager.GetManager();
  const before = manager.Frontstage()?.GetFrontstageId();
  const origin = before && before !== "redlineViewer" ? before : "modelViewer";
  const leave = () => manager.Frontstage(origin).Open();
  let isRefused = false;
  let isFilled = false;
  whenEditorIsOpen(() => {
    if (isRefused) {
      leave();
      return;
    }
    isFilled = true;
    fill();
  });
  const opening = openings;
  const answer = MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_EditMarkup, { redlineModelName }));
  answer.Then(null, (error?: ErrorRecord | null) => {
    // Another one was opened meanwhile, or people have left by themselves.
    if (opening !== openings || (isFilled && !IsRedlineViewerOpen())) return;
    isRefused = true;
    if (isFilled) leave();
    tellFailure(error);
  });
}
