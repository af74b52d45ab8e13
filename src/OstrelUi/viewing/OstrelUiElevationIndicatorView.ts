/** The host's scale of heights, with a mark at the eye's own and, where it was asked for, at a second one. */
import { MobileVylUiView } from "../../framework/ui.ts";
import { declareHostCalls, hostCalls } from "../../framework/views/PlatformViewProxy.ts";

/**
 * A bare string gives the type of a setter's one argument; a pair gives an empty argument list and
 * then the type of the answer. The same table feeds hostCalls and declareHostCalls, so a call
 * added here reaches both, and `as const` keeps the type names literal.
 */
const calls = {
  ElevationIndicatorSetMaxElevation: "double",
  ElevationIndicatorGetMaxElevation: ["", "double"],
  ElevationIndicatorSetMinElevation: "double",
  ElevationIndicatorGetMinElevation: ["", "double"],
  ElevationIndicatorSetCurrentElevation: "double",
  ElevationIndicatorGetCurrentElevation: ["", "double"],
  ElevationIndicatorSetElevationLabel: "java.lang.String",
  ElevationIndicatorGetElevationLabel: ["", "java.lang.String"],
  ElevationIndicatorSetAlternateElevation: "double",
  ElevationIndicatorGetAlternateElevation: ["", "double"],
  ElevationIndicatorEnableAlternateElevation: "boolean",
} as const;
const host = hostCalls(calls);

/** What the walk screen needs of a scale, whoever draws it. */
export interface ElevationIndicator extends MobileVylUiView {
  /**
   * The walk pane passes on these four values from each walk message. Another class that draws a
   * scale needs them as well as the sizing and aligning it inherits as a view.
   */
  SetMaxElevation(value: number): void;
  SetMinElevation(value: number): void;
  SetCurrentElevation(value: number): void;
  SetElevationLabel(value: string): void;
}

export class OstrelUiElevationIndicatorView extends MobileVylUiView implements ElevationIndicator {
  static override readonly PlatformViewClass: string =
    "com.quorvel.android.vyl.PortableUiElevationIndicatorView";
  /**
   * The part after the $ is a class nested in the view class, as Java writes such names.
   */
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiElevationIndicatorView$PortableUiElevationIndicatorViewProxy";

  static override _OnDefined(): void {
    declareHostCalls(OstrelUiElevationIndicatorView, calls);
  }

  SetMaxElevation(value: number): void {
    host.ElevationIndicatorSetMaxElevation(this, value);
  }
  GetMaxElevation(): number | undefined {
    return host.ElevationIndicatorGetMaxElevation(this);
  }
  /**
   * The number goes on as it came; the two ends are not compared here.
   */
  SetMinElevation(value: number): void {
    host.ElevationIndicatorSetMinElevation(this, value);
  }
  GetMinElevation(): number | undefined {
    return host.ElevationIndicatorGetMinElevation(this);
  }
  SetCurrentElevation(value: number): void {
    host.ElevationIndicatorSetCurrentElevation(this, value);
  }
  /**
   * The answer can be undefined, so a caller has to check it before reckoning with it.
   */
  GetCurrentElevation(): number | undefined {
    return host.ElevationIndicatorGetCurrentElevation(this);
  }
  /** The unit, right after each number. */
  SetElevationLabel(value: string): void {
    host.ElevationIndicatorSetElevationLabel(this, value);
  }
  GetElevationLabel(): string | undefined {
    return host.ElevationIndicatorGetElevationLabel(this);
  }
  /**
   * Switching the second mark on and giving its height are separate calls, and neither makes the
   * other.
   */
  EnableAlternateElevation(enable: boolean): void {
    host.ElevationIndicatorEnableAlternateElevation(this, enable);
  }
  SetAlternateElevation(value: number): void {
    host.ElevationIndicatorSetAlternateElevation(this, value);
  }
  GetAlternateElevation(): number | undefined {
    return host.ElevationIndicatorGetAlternateElevation(this);
  }
}
