import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MVC_REQUEST_ZOOM_TO } from "../../gen/messages.ts";

/** Shows the place on the map. `x` and `y` are the model's coordinates. */
export function zoomTo(x: unknown, y: unknown, options: { checkBounds?: boolean } = {}): void {
  const place = { zoomFlag: true, zoom: 100, decoratorFlag: false, latLongFlag: false, ...options, x, y };
  MobileVyl.Messages.Send(new Message(MVC_REQUEST_ZOOM_TO, place)).Catch(() => {});
}
