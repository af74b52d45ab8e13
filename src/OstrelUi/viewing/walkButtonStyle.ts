import { ButtonState } from "../../framework/bridge/enums.ts";
import type { MobileVylUiButton } from "../../framework/ui.ts";
import { TorviskUiTheme } from "../torvisk/TorviskUiTheme.ts";

/** The shared looks of the walk screen's buttons. */
export const OstrelUiWalkUtils = {
  /** A disabled button keeps its background. */
  ApplyButtonStyle(button: MobileVylUiButton, state: ButtonState): void {
    if (state === ButtonState.Pressed || state === ButtonState.Active) button.SetBackgroundColor(0x40a3faa0);
    else if (state === ButtonState.MouseOver) button.SetBackgroundColor(0x40a3faff);
    else if (state === ButtonState.Normal) button.SetBackgroundColor(TorviskUiTheme.toolbarBackgroundColor);
  },
};
