/**
 * Requests that the host answers with a message of its own, not with the reply: a photo, a file that it has saved. Both ways
 * listen before they send, so no answer is lost. `send` gives the request's promise where a refused request means that no
 * message will come, and nothing where the reply says nothing.
 */
import { patience } from "./inTime.ts";
import type { Message } from "./Message.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { mobilevyl } from "./nameSpace.ts";
import { Promise } from "./Promise.ts";

type Send = (() => Promise<unknown>) | (() => void);

/** Why a promise of `nextSignal` fails when somebody has asked anew. `_TakeLatest` tells nobody. */
export const overtaken = "Somebody else has asked for the same signal";

/** What ends the latest question for each type of signal. */
const asked = new Map<string, (reason: unknown) => void>();

/**
 * The next signal of that type. It fails when its request does. One question for a type counts at a time: a newer one replaces
 * it, whoever asks.
 */
export function nextSignal(type: string, send: Send): Promise<Message> {
  asked.get(type)?.(overtaken);
  return new Promise((resolve, reject) => {
    const hear = (message: Message) => {
      end();
      resolve(message);
    };
    const fail = (reason: unknown) => {
      end();
      reject(reason);
    };
    const end = () => {
      MobileVyl.Messages.RemoveHandlerFunction(type, hear);
      if (asked.get(type) === fail) asked.delete(type);
    };
    asked.set(type, fail);
    MobileVyl.Messages.AddHandlerFunction(type, hear);
    sendOr(fail, send);
  });
}

function sendOr(fail: (reason: unknown) => void, send: Send, onReply: (() => void) | null = null): void {
  try {
    const reply = send();
    if (reply instanceof Promise) reply.Then(onReply, fail);
  } catch (error) {
    fail(error);
  }
}

interface Place {
  onAnswer: ((message: Message) => unknown) | null;
  /** When it was sent, or the host has sent the request's own reply. */
  heardAt: number;
  /** The host hasn't lost it. */
  hasReply?: boolean;
  /** The host has said by other means that no answer will come. */
  hasFailed?: boolean;
}

/** So long the answer may take. */
const keptFor = patience.work;
/** So long after a refusal it may come. */
const refusalCounts = 500;
/** By type, the oldest first. */
const queues = new Map<string, Place[]>();
/** By type, the last message that went to a request without a reply. The next reply tells whether it was that of one of the others. */
const unsure = new Map<string, { message: Message; others: readonly Place[] }>();

/**
 * Gives a request up. With `hasFailed`, when the host has said by other means that no answer will come, the request only lets newer
 * ones go first from now on: its refusal is still told.
 */
export type GiveUp = (hasFailed?: boolean) => void;

/**
 * For messages that answer the oldest request of their type, whoever sent it. The function that it gives back is for a page that
 * goes: `onAnswer` isn't called any more, but the place is kept until a minute after the request was sent, or its late
 * answer would be taken for the next one's. After that minute, requests that still wait let newer ones go first: the host may have
 * lost them. Where the host replies to the requests besides, nobody has to wait for one that it has lost: `send` gives the reply.
 */
export function answerInTurn(
  type: string,
  send: Send,
  onAnswer: (message: Message) => unknown,
  onFailure?: (reason: unknown) => unknown,
): GiveUp {
  const sent = Date.now();
  const place: Place = { onAnswer, heardAt: sent };
  const places = queues.get(type) ?? [];
  if (places.length === 0) {
    queues.set(type, places);
    MobileVyl.Messages.AddHandlerFunction(type, answerOldest);
  }
  places.push(place);
  sendOr(
    (reason) => {
      // Hosts may refuse the request, and send the message all the same. Newer requests go first.
      place.hasFailed = true;
      mobilevyl.s_context?.RequestDelayedCallback(() => {
        const isAwaited = place.onAnswer !== null;
        if (leave(type, place) && isAwaited) onFailure?.(reason);
      }, refusalCounts);
    },
    send,
    () => takeReply(type, place),
  );
  return (hasFailed = false) => {
    place.hasFailed ||= hasFailed;
    if (hasFailed || !place.onAnswer) return;
    place.onAnswer = null;
    const rest = Math.max(0, sent + keptFor - Date.now());
    mobilevyl.s_context?.RequestDelayedCallback(() => leave(type, place), rest);
  };
}

function answerOldest(message: Message): void {
  const type = message.GetType();
  const places = queues.get(type) ?? [];
  const likely = places.filter(({ heardAt, hasFailed }) => !hasFailed && Date.now() - heardAt < keptFor);
  const place = likely.find(({ hasReply }) => hasReply) ?? likely[0] ?? places[0];
  if (!place) return;
  if (!place.hasReply) unsure.set(type, { message, others: places.filter((other) => other !== place) });
  answerPlace(type, place, message);
}

function answerPlace(type: string, place: Place, message: Message): void {
  leave(type, place);
  const { onAnswer } = place;
  place.onAnswer = null;
  onAnswer?.(message);
}

/** The message may have come before it, and gone to an older request that the host has lost. */
function takeReply(type: string, place: Place): void {
  place.hasReply = true;
  place.heardAt = Date.now();
  const last = unsure.get(type);
  unsure.delete(type);
  if (last?.others.includes(place) && queues.get(type)?.includes(place))
    answerPlace(type, place, last.message);
}

/** Tells whether it still had its place. */
function leave(type: string, place: Place): boolean {
  const places = queues.get(type) ?? [];
  const index = places.indexOf(place);
  if (index < 0) return false;
  places.splice(index, 1);
  if (places.length === 0) {
    queues.delete(type);
    MobileVyl.Messages.RemoveHandlerFunction(type, answerOldest);
  }
  return true;
}
