/** Whether the layer wants to know where the device is. The position itself is the model engine's. */
import { onPost } from "../bridge/messages.ts";

export const tracking = {
  isOn: false,
  onChange: () => {},
};

function turn(isOn: boolean): void {
  tracking.isOn = isOn;
  tracking.onChange();
}

onPost("Orvendel.Message.GPSStart", () => turn(true));
onPost("Orvendel.Message.GPSStop", () => turn(false));
