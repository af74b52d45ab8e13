/** An icon to press. Its alternate colour is for when it is pressed, active or under the mouse. */

import type { ButtonHandler } from "../../framework/controls/MobileVylUiButton.ts";
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { applyToolButtonStyle, type ToolButton } from "../buttons/toolButtonStyle.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskIconButton extends MobileVylUiButton implements ToolButton {
  declare m_iconName: string;
  declare m_iconSize: number;

  /** `iconColor` alone is for all states. */
  constructor(
    onPressedFunction: ButtonHandler | null | undefined,
    iconName: string,
    tooltip?: string | null,
    iconColor?: number | null,
    iconAltColor?: number | null,
  ) {
    super();
    const { iconButtonSize, iconButtonIconSize } = TorviskUiLayoutScheme;
    // `??` replaces only null and undefined, so a colour of 0 counts as given.
    const normal = iconColor ?? torviskToolColors.normal;
    // The alternate colour falls back to `iconColor` before the theme. With 0xff0000ff as the only
    // colour, both states get it; with only an `iconAltColor`, the normal state keeps the theme's
    // foreground.
    const alternate = iconAltColor ?? iconColor ?? torviskToolColors.active;
    this.m_iconName = iconName;
    this.m_iconSize = iconButtonIconSize;
    this.Configure({
      width: iconButtonSize,
      height: iconButtonSize,
      icon: { icon: iconName, color: normal, width: iconButtonIconSize, height: iconButtonIconSize },
    });
    // An empty tooltip counts as none.
    if (tooltip) this.SetTooltip(tooltip);
    this.OnPressed(onPressedFunction ?? null);
    applyToolButtonStyle(torviskToolColors, this, normal, alternate);
  }

  /**
   * The remembered name lets a repeated call return without loading the picture again. It is
   * stored even if there is no icon view to update.
   */
  SetIconName(iconName: string): void {
    if (iconName === this.m_iconName) return;
    this.m_iconName = iconName;
    this.GetIconView()?.SetPath(new MobileVylUiResourcePath(iconName));
  }
  /**
   * Only the picture changes: the button around it keeps the `iconButtonSize` from the
   * constructor.
   */
  SetIconSize(iconSize: number): void {
    if (iconSize === this.m_iconSize) return;
    this.m_iconSize = iconSize;
    this.GetIconView()?.SetDimensions(iconSize, iconSize);
  }
  SetApplyStyleStateColor(color: number): void {
    this.GetIconView()?.SetIconColor(color);
  }
}
