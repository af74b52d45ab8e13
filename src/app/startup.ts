/**
 * What the app puts on the global object when it starts, for its screens and for hosts. A screen's classes have their names from
 * the layout files, and are registered here.
 */
import { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { publish } from "../framework/publish.ts";
import { LOG_FLURRY_EVENT } from "../gen/messages.ts";
import { OrvendelUi } from "./OrvendelUi.ts";
import { initializeL10n, OrvendelOstrelUi } from "./start/texts.ts";

/** Has the host log an event. */
function logFlurry(event: string): void {
  MobileVyl.Messages.SendToUiThread(new Message(LOG_FLURRY_EVENT, { EVENT: event }));
}

export function startOrvendelUi(): void {
  publish(globalThis, { OrvendelUi, OrvendelOstrelUi, initializeL10n, logFlurry });
}
