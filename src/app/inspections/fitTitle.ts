import { DeviceIsPhone } from "../../OstrelUi/device.ts";
import type { ToolbarBase } from "../../OstrelUi/toolbars/ToolbarBase.ts";

const phoneTextSize = 13;

/** The titles of this area say what to do, and are too long for a phone's bar: they are small there, and may take two lines. */
export function fitTitle({ titleLabel }: ToolbarBase): void {
  if (!DeviceIsPhone()) return;
  titleLabel.SetTextSize(phoneTextSize);
  titleLabel.SetIsMultiline(true);
}
