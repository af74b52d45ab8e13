/** An icon button for toolbars: a primary one has the accent colour, a secondary one gets it. */
import type { ButtonHandler } from "../../framework/controls/MobileVylUiButton.ts";
import { TorviskIconButton } from "./TorviskIconButton.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskIconToolButton extends TorviskIconButton {
  constructor(
    onPressedFunction: ButtonHandler | null | undefined,
    iconName: string,
    tooltip?: string | null,
    secondaryToolButton = false,
  ) {
    const { normal, active, background } = torviskToolColors;
    const [color, alternate] = secondaryToolButton ? [normal, active] : [active, normal];
    super(onPressedFunction, iconName, tooltip, color, alternate);
    this.SetBackgroundColor(background);
  }
}
