/** Colours along a line, from its first end to its last. One gradient serves any number of views. */
import type { LinearGradientOrientation } from "../bridge/enums.ts";
import { QvAssert } from "../bridge/globals.ts";
import { MobileVylUiGradient } from "./MobileVylUiGradient.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";

/** The host's names, by `LinearGradientOrientation`. */
const orientationNames = [
  "LEFT_RIGHT",
  "TL_BR",
  "TOP_BOTTOM",
  "TR_LB",
  "RIGHT_LEFT",
  "BR_LT",
  "BOTTOM_TOP",
  "BL_TR",
];

export class MobileVylUiLinearGradient extends MobileVylUiGradient {
  readonly m_orientation: LinearGradientOrientation;
  readonly m_colors: readonly number[];

  /** A `LinearGradientOrientation` and the packed colours. */
  constructor(orientation: LinearGradientOrientation, colors: readonly number[]) {
    super();
    QvAssert(colors.length >= 2, "Gradient should have at least 2 colors");
    this.m_orientation = orientation;
    this.m_colors = colors;
  }

  override _ApplyBackground(view: MobileVylUiView): void {
    const orientation = orientationNames[this.m_orientation] ?? "";
    PlatformViewProxy.SetBackgroundGradientLinear(view, orientation, this.m_colors.join(","));
    view._OnBackgroundSet();
  }
}
