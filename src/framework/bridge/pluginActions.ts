/**
 * The host's synchronous call: an action by name, answered at once. `plugin.exec` adds answers that come later, as a
 * signal.
 */
import type { MessageHandler } from "./MessageManager.ts";
import { mobilevyl } from "./nameSpace.ts";
import { Promise } from "./Promise.ts";

const failed = -1;
const succeeded = 1;
const answeredLater = 2;

export interface PluginAnswer {
  responseType?: number;
  [member: string]: any;
}

function execute(action: string, parameters: unknown, callbackId: string | null): PluginAnswer {
  return JSON.parse(executeMobileVylPluginAction(action, JSON.stringify(parameters), callbackId));
}

/** Calls an action that answers at once; the promise settles with what `read` takes out of the answer. */
export function requestAction(
  action: string,
  parameters: unknown,
  read: (answer: PluginAnswer) => any,
): Promise<any> {
  return new Promise((resolve, reject) => {
    const answer = execute(action, parameters, null);
    if (answer.responseType === succeeded) resolve(read(answer));
    else if (answer.responseType === failed) reject(read(answer));
  });
}

export type ActionCallback = ((answer?: any) => unknown) | null | undefined;

const successSignal = "MobileVyl.Plugin.ResponseSuccess";
const errorSignal = "MobileVyl.Plugin.ResponseError";

/** Hears the answers that come later. */
export const s_mobileVylPluginResponseHandler: MessageHandler & {
  callbacks: Map<string, [ActionCallback, ActionCallback]>;
  getCallbacks(id: unknown): [ActionCallback, ActionCallback] | undefined;
} = {
  callbacks: new Map(),

  /** Takes the callbacks stored under an id out. */
  getCallbacks(id) {
    const callbacks = this.callbacks.get(String(id));
    this.callbacks.delete(String(id));
    return callbacks;
  },

  _GetMessageTypes: () => [successSignal, errorSignal],

  _HandleMessage(message) {
    const data = message.GetData();
    if (typeof data !== "object" || data === null) return;
    const id = data.callbackId;
    delete data.callbackId;
    const [onSuccess, onError] = this.getCallbacks(id) ?? [];
    if (message.GetType() === successSignal) onSuccess?.(data);
    else onError?.(data);
  },
};

export const plugin = {
  /** Calls the action [name, parameters]. A failure at once tells the error callback nothing; a later one, its data. */
  exec(
    onSuccess: ActionCallback,
    onError: ActionCallback,
    pluginName: string,
    actionName: string,
    parameters: readonly [string, unknown?],
  ): void {
    if (pluginName !== "MobileVylPlugin" || actionName !== "executeAction") return;
    const id = String(mobilevyl.uid());
    const { responseType, ...answer } = execute(parameters[0], parameters[1] ?? null, id);
    if (responseType === failed) onError?.();
    else if (responseType === succeeded) onSuccess?.(answer);
    else if (responseType === answeredLater) {
      s_mobileVylPluginResponseHandler.callbacks.set(id, [onSuccess, onError]);
    }
  },
};

/** Shorthand for the one plugin there is. */
export function executeAction(
  name: string,
  parameters: unknown,
  onSuccess?: ActionCallback,
  onError?: ActionCallback,
) {
  plugin.exec(onSuccess, onError, "MobileVylPlugin", "executeAction", [name, parameters]);
}
