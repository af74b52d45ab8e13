/** The actions that the layer calls by name and that answer at once, or later as a signal. */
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

/** Gives the answer as JSON text; failures are answers too. */
export function executePluginAction(name: string, text: string, callbackId: string | null): string {
  return JSON.stringify(execute(name, text, callbackId));
}

function execute(name: string, text: string, callbackId: string | null): object {
  const action = actions.get(name);
  if (!action) {
    console.warn(`The host has no action ${name}`);
    return { responseType: -1 };
  }
  try {
    const answer = action(JSON.parse(text), callbackId);
    if (answer === answeredLater) return { responseType: 2 };
    return answer ? { ...answer, responseType: 1 } : { responseType: 0 };
  } catch (error) {
    if (error instanceof PluginActionError) return { ...error.answer, responseType: -1 };
    logFailure(name, error);
    return { responseType: -1 };
  }
}
