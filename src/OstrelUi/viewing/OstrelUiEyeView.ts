/** The host's readout of how far the view looks up or down. */
import { MobileVylUiView } from "../../framework/ui.ts";
import { declareHostCalls, foreignCalls, hostCalls } from "../../framework/views/PlatformViewProxy.ts";

const calls = { EyeSetVerticalAngle: "double", EyeGetVerticalAngle: ["", "double"] } as const;
const host = hostCalls(calls);
const desktopHost = foreignCalls({ EyeGetEyeSize: ["", "double"] });

export class OstrelUiEyeView extends MobileVylUiView {
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiEyeView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiEyeView$PortableUiEyeViewProxy";

  static override _OnDefined(): void {
    declareHostCalls(OstrelUiEyeView, calls);
  }

  SetVerticalAngle(angle: number): void {
    host.EyeSetVerticalAngle(this, angle);
  }
  GetVerticalAngle(): number | undefined {
    return host.EyeGetVerticalAngle(this);
  }
  /** The size in which it is drawn best. Only desktop hosts have one. */
  GetEyeSize(): number {
    return (this.IsWpfPlatform() && desktopHost.EyeGetEyeSize?.(this)) || 0;
  }
}
