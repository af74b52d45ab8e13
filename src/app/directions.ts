/** The way to a place, shown by a maps service. */
import { LOGE } from "../framework/bridge/log.ts";
import type { Message } from "../framework/bridge/Message.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { LOCALSTATE_ForceGoogleMaps } from "../gen/keys.ts";
import { LocalStateAdapter } from "./LocalStateAdapter.ts";

const service = "https://www.google.com/maps/dir/?api=1&origin=here&destination=";

/** On iOS only where the user has chosen this service: the host has one there. */
export function OnShowDirections(message: Message): void {
  if (!MobileVylUiContext.GetContext().IsIosPlatform()) {
    OnShowDirectionsInner(message);
    return;
  }
  new LocalStateAdapter().GetValue(LOCALSTATE_ForceGoogleMaps, (isChosen) => {
    if (isChosen) OnShowDirectionsInner(message);
  });
}

export function OnShowDirectionsInner(message: Message): void {
  const data = message.GetData();
  const place = [data?.destAddrLat, data?.destAddrLong].map(coordinate);
  if (place.some(Number.isNaN)) {
    LOGE("destAddrLat or destAddrLong not defined in MVC_COMMAND_SHOW_DIRECTIONS message.");
    return;
  }
  const address = service + place.join();
  const context = MobileVylUiContext.GetContext();
  // Desktops start a browser with it, as with a word of a command.
  context.OpenUrl(context.IsWpfPlatform() ? `"${address}"` : address);
}

/** Nothing but a number goes into the address, since anybody may have written the message. */
function coordinate(value: unknown): number {
  const isText = typeof value === "string" && value.trim() !== "";
  const number = typeof value === "number" || isText ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : Number.NaN;
}
