/** How tool buttons look in each of their states: what they show takes the state's colour. */
import { ButtonState } from "../../framework/bridge/enums.ts";
import type { MobileVylUiButton } from "../../framework/ui.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";

export interface ToolButton extends MobileVylUiButton {
  /** Colours the label, the icon, or both. */
  SetApplyStyleStateColor(color: number): void;
}

/** The colours of one family of tool buttons. They are read each time. */
export interface ToolButtonColors {
  readonly background: number;
  readonly normal: number;
  readonly active: number;
  readonly disabled: number;
}

export const kitToolColors: ToolButtonColors = {
  get background() {
    return ColorScheme.Dark.ToolbarBackgroundColor;
  },
  get normal() {
    return ColorScheme.Dark.ForegroundColor;
  },
  get active() {
    return ColorScheme.Dark.ActiveForegroundColor;
  },
  disabled: 0x677480ff,
};

type StateColor = number | null | undefined;

/** Without any colour the button has those of its family. Under the mouse it looks as active, unless told otherwise. */
export function applyToolButtonStyle(
  family: ToolButtonColors,
  button: ToolButton,
  normalColor?: StateColor,
  activeColor?: StateColor,
  mouseOverColor?: StateColor,
): void {
  const isGiven = [normalColor, activeColor, mouseOverColor].some((color) => color !== undefined);
  const normal = isGiven ? normalColor : family.normal;
  const active = isGiven ? activeColor : family.active;
  const colors: Partial<Record<ButtonState, StateColor>> = {
    [ButtonState.Normal]: normal,
    [ButtonState.Pressed]: active,
    [ButtonState.Active]: active,
    [ButtonState.MouseOver]: mouseOverColor ?? active,
  };
  button.OnApplyStyle((state) => {
    const color = state === ButtonState.Disabled ? family.disabled : colors[state];
    if (color != null) button.SetApplyStyleStateColor(color);
  });
}

/** For tool buttons that a screen makes itself. */
export function _ToolButtonSetApplyStyle(button: ToolButton, ...colors: StateColor[]): void {
  applyToolButtonStyle(kitToolColors, button, ...colors);
}
