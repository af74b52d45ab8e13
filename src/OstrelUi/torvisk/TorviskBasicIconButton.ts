/** An icon that fills its button. */
import { ButtonState } from "../../framework/bridge/enums.ts";
import type { ButtonHandler } from "../../framework/controls/MobileVylUiButton.ts";
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

export class TorviskBasicIconButton extends MobileVylUiButton {
  /**
   * Height comes before width here, while `SetDimensions` takes the width first. A side that is
   * left out or null gets the scheme's icon size.
   */
  constructor(
    onPressedFunction: ButtonHandler | null | undefined,
    iconName: string,
    height?: number | null,
    width?: number | null,
  ) {
    super();
    const size = TorviskUiLayoutScheme.iconButtonSize;
    const iconWidth = width ?? size;
    const iconHeight = height ?? size;
    this.SetDimensions(iconWidth, iconHeight);
    this.OnPressed(onPressedFunction ?? null);
    // The colours are read from the theme at each call, so a changed theme shows the next time a
    // style is applied. A disabled button returns early and keeps the icon it had; states other
    // than normal share the active colour.
    this.OnApplyStyle((state) => {
      if (state === ButtonState.Disabled) return;
      const { foregroundColor, activeForegroundColor } = TorviskUiTheme;
      const color = state === ButtonState.Normal ? foregroundColor : activeForegroundColor;
      this.SetIcon(new MobileVylUiResourcePath(iconName), color, iconWidth, iconHeight);
    });
  }
}
