/** The host's compass dial, which shows the way that the view looks. */
import { MobileVylUiView } from "../../framework/ui.ts";
import { declareHostCalls, foreignCalls, hostCalls } from "../../framework/views/PlatformViewProxy.ts";

const calls = { CompassSetCompassAngle: "double", CompassGetCompassAngle: ["", "double"] } as const;
const host = hostCalls(calls);
const desktopHost = foreignCalls({ CompassGetCompassSize: ["", "double"] });

export class OstrelUiCompassView extends MobileVylUiView {
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiCompassView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiCompassView$PortableUiCompassViewProxy";

  static override _OnDefined(): void {
    declareHostCalls(OstrelUiCompassView, calls);
  }

  SetCompassAngle(angle: number): void {
    host.CompassSetCompassAngle(this, angle);
  }
  GetCompassAngle(): number | undefined {
    return host.CompassGetCompassAngle(this);
  }
  /** The size in which the dial is drawn best. Only desktop hosts have one. */
  GetCompassSize(): number {
    return (this.IsWpfPlatform() && desktopHost.CompassGetCompassSize?.(this)) || 0;
  }
}
