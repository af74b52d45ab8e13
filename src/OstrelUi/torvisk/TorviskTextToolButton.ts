/*
 * Gives the shared text button for toolbars the Torvisk tool colours, with its height and text
 * size read from the layout scheme at each call.
 */
import { TextToolButtonBase, type TextToolButtonLook } from "../buttons/TextToolButtonBase.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskTextToolButton extends TextToolButtonBase {
  protected override _GetLook(): TextToolButtonLook {
    const { buttonHeight, buttonFontSize } = TorviskUiLayoutScheme;
    return { colors: torviskToolColors, height: buttonHeight, textSize: buttonFontSize };
  }
}
