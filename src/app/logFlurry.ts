/*
 * Passes an event's name on to the host through the bridge's UI-thread channel, without waiting
 * for any reply.
 */
import { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { LOG_FLURRY_EVENT } from "../gen/messages.ts";

/** Has the host log an event. */
export function logFlurry(event: string): void {
  MobileVyl.Messages.SendToUiThread(new Message(LOG_FLURRY_EVENT, { EVENT: event }));
}
