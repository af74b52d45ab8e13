/** The desktop host's toggle inside a switch: it tells its parent what the user did. */
import { MobileVylUiControl } from "./MobileVylUiControl.ts";
import type { MobileVylUiSwitchControl } from "./MobileVylUiSwitchControl.ts";

const hostClass = "MobileVylNet.QuorvelT2681.MobileVyl.Net.Controls.PortableUi.PortableUiSwitch";

export class MobileVylUiSwitchBase extends MobileVylUiControl {
  static override readonly ViewType: number = 16;
  static override readonly PlatformViewClass: string = hostClass;
  static override readonly PlatformViewProxyClass: string = `${hostClass}+PortableUiSwitchViewProxy`;

  _OnChecked(): void {
    (this.m_parent as MobileVylUiSwitchControl | null)?._OnChecked();
  }
  _OnUnchecked(): void {
    (this.m_parent as MobileVylUiSwitchControl | null)?._OnUnchecked();
  }
}
