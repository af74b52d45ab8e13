/** A bar that shows a percentage. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";

/**
 * One table for both uses: `host` makes the call from it and `_OnDefined` declares it for this
 * class.
 */
const calls = { ProgressBarSetProgress: "int" } as const;
const host = hostCalls(calls);

export class MobileVylUiProgressBarView extends MobileVylUiView {
  static override readonly ViewType: number = 25;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiProgressBarView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiProgressBarView$PortableUiProgressBarViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_ProgressBarThemes";

  declare m_progress: number;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiProgressBarView, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // This sets the layer's own copy; the host hears of a value first through `SetProgress`.
    this.m_progress = 0;
  }

  SetProgress(value: number): void {
    // Kept as given, without limiting it to the range that the two getters below report. With 0
    // and 100 as the ends, 25 stands for a quarter of the bar.
    this.m_progress = value;
    host.ProgressBarSetProgress(this, value);
  }
  GetProgress(): number {
    return this.m_progress;
  }
  GetMinimumProgress(): number {
    return 0;
  }
  GetMaximumProgress(): number {
    return 100;
  }
}
