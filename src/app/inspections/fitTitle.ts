import { DeviceIsPhone } from "../../OstrelUi/device.ts";
import type { ToolbarBase } from "../../OstrelUi/toolbars/ToolbarBase.ts";

const phoneTextSize = 13;

/** The titles of this area say what to do, and are too long for a phone's bar in its usual size. */
export function fitTitle({ titleLabel }: ToolbarBase): void {
  if (DeviceIsPhone()) titleLabel.SetTextSize(phoneTextSize);
}
