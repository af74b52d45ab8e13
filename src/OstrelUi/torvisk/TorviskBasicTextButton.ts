/*
 * Gives the shared text button its Torvisk look: rounded corners, the theme's text colour and a
 * background for each state. The base class asks for it through `_GetLook`, which reads the theme
 * anew at each call. A disabled button has the same background as a normal one.
 */
import { ButtonState } from "../../framework/bridge/enums.ts";
import { BasicTextButtonBase, type BasicTextButtonLook } from "../buttons/BasicTextButtonBase.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

export class TorviskBasicTextButton extends BasicTextButtonBase {
  protected override _GetLook(): BasicTextButtonLook {
    return {
      cornerRadius: 5,
      textColor: TorviskUiTheme.foregroundColor,
      backgrounds: {
        [ButtonState.Normal]: TorviskUiTheme.basicTextButtonBackgroundColor,
        [ButtonState.Disabled]: TorviskUiTheme.basicTextButtonBackgroundColor,
        [ButtonState.MouseOver]: TorviskUiTheme.basicTextButtonHoverColor,
        [ButtonState.Pressed]: TorviskUiTheme.basicTextButtonPressedColor,
      },
    };
  }
}
