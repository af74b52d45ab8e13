/**
 * A host without a screen, for tests of views in Node: it writes down what the layer asks of it, and answers what the test
 * told it to. Importing it starts the layer, so it comes before anything that makes a view.
 */
import { startFramework } from "../../src/framework/startup.ts";

type Answer = (...values: any[]) => unknown;

const calls: Array<[name: string, ...values: unknown[]]> = [];
const log: string[] = [];
const delayed: number[] = [];
const released: unknown[] = [];

export const host = {
  /** What host functions give back, by name. The values are those of the call, for instance functions after the object. */
  answers: {} as Record<string, Answer | undefined>,
  /** Texts that the host translates, by name. */
  texts: {} as Record<string, string>,

  /** The calls since the last time, without the objects they ran on. With names, only those. */
  take(...names: string[]): typeof calls {
    const taken = calls.splice(0);
    return names.length === 0 ? taken : taken.filter(([name]) => names.includes(name));
  },
  /** Warnings and errors since the last time. */
  takeLog: (): string[] => log.splice(0),
  /** Handles that the layer has given back since the last time. */
  takeReleased: (): unknown[] => released.splice(0),

  /** Lets the time of all delayed callbacks come. */
  runDelayed(): void {
    for (const id of delayed.splice(0)) {
      (globalThis as any).__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 0);
    }
  },
};

/** By the first letter of the result's type. Where the test says nothing, numbers are 0 and objects new ones. */
const results: Record<string, (name: string) => unknown> = {
  V: () => undefined,
  Z: () => false,
  L: (name) => ({ madeBy: name }),
};

function callHost(name: string, resultType: string, values: unknown[]): unknown {
  calls.push([name, ...values]);
  if (name === "requestDelayedCallback") delayed.push(values[0] as number);
  const answer = host.answers[name];
  return answer ? answer(...values) : (results[resultType[0]]?.(name) ?? 0);
}

const note = (_nameSpace: string, message: string) => log.push(message);

Object.assign(globalThis, {
  __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: 1,
  __logv() {},
  __logd() {},
  __logi() {},
  __logw: note,
  __loge: note,
  __sendMobileVylMessageToWorkThread() {},
  __sendMobileVylMessageToUiThread() {},
  executeMobileVylPluginAction: (_action: string, text: string) => {
    const names: string[] = JSON.parse(text).names ?? [];
    const found = names.filter((name) => name in host.texts).map((name) => [name, host.texts[name]]);
    return JSON.stringify({ responseType: 1, ...Object.fromEntries(found) });
  },
  getScriptValueFromFile: () => undefined,
  createMobileVylUiContextJavaClassWrapper: (name: string) => ({ name }),
  createMobileVylUiContextJavaClassFunctionWrapper: (
    _hostClass: object,
    name: string,
    _signature: string,
    _argumentLetters: string,
    resultType: string,
    isStatic: boolean,
  ) => ({ Call: (...values: unknown[]) => callHost(name, resultType, isStatic ? values : values.slice(1)) }),
  releaseNativeObjectWrapper: (handle: unknown) => released.push(handle),
});

startFramework();
host.take();
