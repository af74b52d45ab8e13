/** The kit's text button for toolbars. The app may set the size of its text for all that are made afterwards. */
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { TextToolButtonBase, type TextToolButtonLook } from "./TextToolButtonBase.ts";
import { kitToolColors } from "./toolButtonStyle.ts";

export class TextToolButton extends TextToolButtonBase {
  static s_appParams = { titleFontSize: LayoutScheme.current.ButtonFontSize };

  Initialize({ titleFontSize }: { titleFontSize: number }): void {
    TextToolButton.s_appParams = { titleFontSize };
  }
  protected override _GetLook(): TextToolButtonLook {
    const { titleFontSize } = TextToolButton.s_appParams;
    return { colors: kitToolColors, height: LayoutScheme.current.ButtonHeight, textSize: titleFontSize };
  }
}
