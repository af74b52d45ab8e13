/** The framework's switch in the size in which each platform has it. */
import { MobileVylUiSwitchControl } from "../../framework/ui.ts";

/** For a switch that was made in another way. */
export function SizeSwitchControl(switchControl: MobileVylUiSwitchControl): void {
  if (switchControl.IsWpfPlatform()) {
    switchControl.SetDimensions(65, 29);
    return;
  }
  switchControl.GetWidthFromPlatformTarget();
  switchControl.GetHeightFromPlatformTarget();
}

export class SwitchControl extends MobileVylUiSwitchControl {
  constructor() {
    super();
    SizeSwitchControl(this);
  }
}
