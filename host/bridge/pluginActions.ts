/** The actions that the layer calls by name and that answer at once, or later as a signal. */
import { faultOf, lateness } from "./faults.ts";
import { sendSignal } from "./layer.ts";
import { logFailure } from "./queue.ts";

/** Returned by an action whose answer comes later, through `answerPluginAction`. */
export const answeredLater = Symbol("answered later");

/** What an action throws when its failure carries members that the caller reads. */
export class PluginActionError extends Error {
  readonly answer: object;

  constructor(answer: object) {
    super("The action failed");
    this.answer = answer;
  }
}

/** The members of the returned object are the answer; nothing returned means done. */
export type PluginAction = (parameters: any, callbackId: string | null) => unknown;

const actions = new Map<string, PluginAction>();

export function definePluginAction(name: string, action: PluginAction): void {
  actions.set(name, action);
}

export function answerPluginAction(callbackId: string, answer: object, failed = false): void {
  sendSignal(`MobileVyl.Plugin.Response${failed ? "Error" : "Success"}`, { ...answer, callbackId });
}

const responses = { failed: -1, done: 0, answered: 1, answeredLater: 2 };

/** Gives the answer as JSON text; failures are answers too. */
export function executePluginAction(name: string, text: string, callbackId: string | null): string {
  return JSON.stringify(attempt(name, () => startAction(name, JSON.parse(text), callbackId)));
}

interface Response {
  responseType: number;
  [member: string]: unknown;
}

function attempt(name: string, run: () => Response): Response {
  try {
    return run();
  } catch (error) {
    if (error instanceof PluginActionError) return { ...error.answer, responseType: responses.failed };
    logFailure(name, error);
    return { responseType: responses.failed };
  }
}

function startAction(name: string, parameters: unknown, callbackId: string | null): Response {
  const fault = faultOf(name, parameters);
  if (fault === "fail") return { responseType: responses.failed };
  if (fault === "unanswered") return { responseType: responses.done };
  const response = attempt(name, () => runAction(name, parameters, callbackId));
  // Who gives no id for a later answer waits for this one.
  if (fault !== "late" || !callbackId || response.responseType === responses.answeredLater) return response;
  const { responseType, ...answer } = response;
  setTimeout(answerPluginAction, lateness, callbackId, answer, responseType === responses.failed);
  return { responseType: responses.answeredLater };
}

const warnedOf = new Set<string>();

/** Calls without an id for a later answer wait for one at once, and would wait for ever. */
function warnOfNoAnswer(name: string): void {
  if (warnedOf.has(name)) return;
  warnedOf.add(name);
  console.warn(`The action ${name} was asked for an answer and gave none`);
}

function runAction(name: string, parameters: unknown, callbackId: string | null): Response {
  const action = actions.get(name);
  if (!action) {
    console.warn(`The host has no action ${name}`);
    return { responseType: responses.failed };
  }
  const answer = action(parameters, callbackId);
  if (answer === answeredLater) return { responseType: responses.answeredLater };
  if (answer) return { ...answer, responseType: responses.answered };
  if (callbackId === null) warnOfNoAnswer(name);
  return { responseType: responses.done };
}
