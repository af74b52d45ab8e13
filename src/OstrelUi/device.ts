/** The device: which screens choose their layouts by, and its soft keyboard. */
import { DeviceIdiom } from "../framework/bridge/enums.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { OstrelUi } from "./OstrelUi.ts";

const context = () => MobileVylUiContext.GetContext();

// Asked once: a device stays what it is. A desktop is neither.

export function DeviceIsPhone(): boolean {
  OstrelUi._DeviceIsPhoneValue ??= context().GetDeviceIdiom() === DeviceIdiom.Phone;
  return OstrelUi._DeviceIsPhoneValue;
}
export function DeviceIsTablet(): boolean {
  OstrelUi._DeviceIsTabletValue ??= context().GetDeviceIdiom() === DeviceIdiom.Tablet;
  return OstrelUi._DeviceIsTabletValue;
}

export const GetDeviceScreenWidth = (): number => context().GetDeviceScreenWidth();
export const GetDeviceScreenHeight = (): number => context().GetDeviceScreenHeight();

export function DismissKeyboard(): void {
  context().ForceCloseSoftKeyboard();
}
