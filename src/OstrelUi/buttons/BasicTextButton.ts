/*
 * A text button in the colours of the current scheme, which can also shrink to its text. The base
 * class asks for the look while it constructs the button, and again on a change of state for the
 * background. A changed scheme therefore reaches the background at the next change of state, while
 * text colour and corner radius stay as they were at construction.
 */
import { ButtonState } from "../../framework/bridge/enums.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { BasicTextButtonBase, type BasicTextButtonLook } from "./BasicTextButtonBase.ts";

export class BasicTextButton extends BasicTextButtonBase {
  /** As large as its text with some room around it. */
  SetAutoSize(): void {
    const { ButtonPaddingX, ButtonPaddingY } = LayoutScheme.Default;
    // The order is left, top, right, bottom, so both sides get the same room.
    this.GetLabelView()?.SetTextPadding(ButtonPaddingX, ButtonPaddingY, ButtonPaddingX, ButtonPaddingY);
    this.GetWidthFromPlatformTarget();
    this.GetHeightFromPlatformTarget();
  }

  protected override _GetLook(): BasicTextButtonLook {
    const colors = ColorScheme.current;
    return {
      cornerRadius: 3,
      textColor: colors.BasicTextButtonText,
      backgrounds: {
        [ButtonState.Normal]: colors.BasicTextButtonBackground,
        [ButtonState.Disabled]: colors.BasicTextButtonDisabled,
        [ButtonState.MouseOver]: colors.BasicTextButtonHover,
        [ButtonState.Pressed]: colors.BasicTextButtonPressed,
      },
    };
  }
}
