/** The layer's messages: requests to the work thread go to the services, posts to the UI thread come back as signals. */
import type { Answer } from "../services/index.ts";
import type { ServiceContext } from "../services/service.ts";
import { faultOf, lateness } from "./faults.ts";
import { layer, sendSignal } from "./layer.ts";
import { messageLog } from "./log.ts";
import { queue } from "./queue.ts";

/** Null when nobody knows the message. */
export type Answerer = (type: string, data: any, context: ServiceContext) => Promise<Answer | null> | null;

const postActions = new Map<string, () => void>();

/** What the host itself does when the layer posts such a message. */
export function onPost(type: string, action: () => void): void {
  postActions.set(type, action);
}

export function receivePost(type: string, text?: string): void {
  messageLog.note("post", type);
  const action = postActions.get(type);
  if (action) queue.add(type, action);
  queue.add(type, () => layer.__onMobileVylMessageReceived(type, text));
}

interface Request {
  __mobilevyl_message_id: string;
  __mobilevyl_message_data?: unknown;
}

/** Of a utility request, whose failure travels in the message. */
const isFailure = (message: unknown): boolean =>
  typeof message === "object" && message !== null && "Error" in message;

/** Every request gets its reply, or the layer would remember it for ever. */
export function createRequestReceiver(answer: Answerer, context: ServiceContext) {
  const receive = (type: string, request: Request): void => {
    const reply = (status: Answer["status"], data?: unknown) =>
      sendSignal("__mobilevyl_response_message", {
        __mobilevyl_message_id: request.__mobilevyl_message_id,
        __mobilevyl_message_response_status: status,
        __mobilevyl_message_data: data ?? null,
      });
    const take = (answered: Answer | null) => {
      if (!answered) console.warn(`The host has no service for ${type}`);
      const { status, data, message } = answered ?? { status: "error" };
      if (status === "error" || isFailure(message)) messageLog.noteAlways("failed", type);
      if (message !== undefined) sendSignal(type, message);
      reply(status, data);
    };
    const answered = answer(type, request.__mobilevyl_message_data, context);
    if (answered) answered.then(take);
    else take(null);
  };
  return (type: string, text: string): void => {
    const request: Request = JSON.parse(text);
    messageLog.note("request", type);
    const fault = faultOf(type, request.__mobilevyl_message_data);
    if (fault === "late") setTimeout(receive, lateness, type, request);
    else if (fault !== "unanswered") receive(type, request);
  };
}
