/**
 * The layer's messages: requests to the work thread go to the services, posts to the UI thread come back as signals. Whatever can
 * go back at once does so in the order in which the layer has sent it.
 */
import type { Answer } from "../services/index.ts";
import type { ServiceContext } from "../services/service.ts";
import { faultOf, lateness } from "./faults.ts";
import { layer, sendSignal } from "./layer.ts";
import { messageLog } from "./log.ts";
import { queue } from "./queue.ts";

/** Null when nobody knows the message. */
export type Answerer = (type: string, data: any, context: ServiceContext) => Promise<Answer | null> | null;

type PostAction = (data: any) => unknown;
const postActions = new Map<string, PostAction[]>();

/** What the host itself does when the layer posts such a message. */
export function onPost(type: string, action: PostAction): void {
  postActions.set(type, [...(postActions.get(type) ?? []), action]);
}

/** One for each request and post. */
interface Place {
  /** Of the message that may answer it. */
  name: string;
  /** Undefined until it can be sent. */
  send?: () => void;
  /** Only the name tells which request the answer belongs to. */
  isMatchedByName?: boolean;
}

/** What hasn't gone back to the layer yet, in the order in which it came. */
let line: Place[] = [];

function takePlace(name: string): Place {
  const place = { name };
  line.push(place);
  return place;
}

function fill(place: Place, send: () => void): void {
  place.send = send;
  queue.afterTask(sendReady);
}

/** A slow answer holds back only those that would be taken for it. */
function sendReady(): void {
  const missing = new Set<string>();
  const places = line;
  line = [];
  for (const place of places) {
    if (place.send && !(place.isMatchedByName && missing.has(place.name))) {
      place.send();
    } else {
      missing.add(place.name);
      line.push(place);
    }
  }
}

/** For services: what they do afterwards reaches the layer after the answers that were ready before. */
export const delay = (ms: number): Promise<void> =>
  new Promise((resolve) => {
    setTimeout(() => {
      sendReady();
      resolve();
    }, ms);
  });

export function receivePost(type: string, text?: string): void {
  messageLog.note("post", type);
  fill(takePlace(type), () => {
    for (const action of postActions.get(type) ?? []) queue.add(type, () => action(text && JSON.parse(text)));
    queue.add(type, () => layer.__onMobileVylMessageReceived(type, text));
  });
}

interface Request {
  __mobilevyl_message_id: string;
  __mobilevyl_message_data?: any;
}

/** Of a utility request, whose failure travels in the message. */
const isFailure = (message: unknown): boolean =>
  typeof message === "object" && message !== null && "Error" in message;

/** Done at once like any other, but the layer hears of it late: the answer, and what the service says besides. */
const tellingLate = (context: ServiceContext): ServiceContext => ({
  run: context,
  ...context,
  signal: (...message) => delay(lateness).then(() => context.signal(...message)),
});

/** Every request gets its reply, or the layer would remember it for ever. */
export function createRequestReceiver(answer: Answerer, context: ServiceContext) {
  return (type: string, text: string): void => {
    const request: Request = JSON.parse(text);
    messageLog.note("request", type);
    const data = request.__mobilevyl_message_data;
    const fault = faultOf(type, data);
    if (fault === "unanswered") return;
    const isLate = fault === "late";
    const place = takePlace(data?.requestType ?? type);
    const own = context.forRequest?.() ?? context;
    const take = async (answered: Answer | null) => {
      if (isLate) await delay(lateness);
      if (!answered) console.warn(`The host has no service for ${type}`);
      const { status, data, message } = answered ?? { status: "error" };
      if (status === "error" || isFailure(message)) messageLog.noteAlways("failed", type);
      place.isMatchedByName = message !== undefined && message.Id === undefined;
      fill(place, () => {
        if (message !== undefined) sendSignal(place.name, message);
        sendSignal("__mobilevyl_response_message", {
          __mobilevyl_message_id: request.__mobilevyl_message_id,
          __mobilevyl_message_response_status: status,
          __mobilevyl_message_data: data ?? null,
        });
      });
    };
    const answered = answer(type, data, isLate ? tellingLate(own) : own);
    if (answered) answered.then(take);
    else take(null);
  };
}
