/** The colours of the Torvisk family's tool buttons. */
import { applyToolButtonStyle, type ToolButton, type ToolButtonColors } from "../buttons/toolButtonStyle.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

export const torviskToolColors: ToolButtonColors = {
  get background() {
    return TorviskUiTheme.toolbarBackgroundColor;
  },
  get normal() {
    return TorviskUiTheme.foregroundColor;
  },
  get active() {
    return TorviskUiTheme.activeForegroundColor;
  },
  get disabled() {
    return TorviskUiTheme.disabledForegroundColor;
  },
};

/** For tool buttons that a screen makes itself. */
export function _TorviskToolButtonSetApplyStyle(
  button: ToolButton,
  ...colors: (number | null | undefined)[]
): void {
  applyToolButtonStyle(torviskToolColors, button, ...colors);
}
