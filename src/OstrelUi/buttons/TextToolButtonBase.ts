/** A text in a toolbar or a row of buttons, as wide as it is. A primary one has the accent colour, a secondary one gets it. */

import type { ButtonHandler } from "../../framework/controls/MobileVylUiButton.ts";
import { MobileVylUiButton } from "../../framework/ui.ts";
import { applyToolButtonStyle, type ToolButton, type ToolButtonColors } from "./toolButtonStyle.ts";

export interface TextToolButtonLook {
  readonly colors: ToolButtonColors;
  readonly height: number;
  readonly textSize: number;
}

export abstract class TextToolButtonBase extends MobileVylUiButton implements ToolButton {
  declare m_normalColor: number;
  declare m_activeColor: number;
  declare m_mouseOverColor: number;

  constructor(
    onPressedFunction?: ButtonHandler | null,
    label?: string | null,
    tooltip?: string | null,
    secondaryToolButton = false,
  ) {
    super();
    // This runs before a subclass's own field initialisers, so a look must come from what exists
    // by then, such as the static s_appParams in TextToolButton.
    const { colors, height, textSize } = this._GetLook();
    if (tooltip) this.SetTooltip(tooltip);
    // A missing label becomes an empty title, so there is still a label view to take the colours.
    this.Configure({
      background: colors.background,
      height,
      margin: [12, 0, 12, 0],
      title: { title: label ?? "", size: textSize },
    });
    // Both kinds use the same pair, swapped: with 0x008be1ff as active and white as normal, a
    // primary button rests in 0x008be1ff and turns white when pressed, a secondary one the
    // reverse.
    this.m_normalColor = secondaryToolButton ? colors.normal : colors.active;
    this.m_activeColor = secondaryToolButton ? colors.active : colors.normal;
    this.m_mouseOverColor = this.m_activeColor;
    this.GetWidthFromPlatformTarget();
    this.OnPressed(onPressedFunction ?? null);
    applyToolButtonStyle(colors, this, this.m_normalColor, this.m_activeColor, this.m_mouseOverColor);
  }

  protected abstract _GetLook(): TextToolButtonLook;

  /**
   * The handler from applyToolButtonStyle calls this with the colour of the new state.
   */
  SetApplyStyleStateColor(color: number): void {
    this.GetLabelView()?.SetTextColor(color);
  }
}
