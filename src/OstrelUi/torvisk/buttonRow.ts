/** The buttons at the bottom of a dialog. */
import type { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";

const buttonHeight = 44;
const bottomInset = 10;

/** Puts the buttons side by side, all as wide as the first one's `width`. */
export function addButtonRow(
  dialog: MobileVylUiContainerView,
  buttons: readonly MobileVylUiView[],
  { left, gap, width }: { left: number; gap: number; width: number },
): void {
  buttons.forEach((button, index) => {
    button.SetDimensions(width, buttonHeight);
    button.AlignBottomToBottom(dialog, bottomInset);
    button.AlignLeftToLeft(dialog, left + index * (width + gap));
    dialog.AddView(button);
  });
}
