/**
 * A host without a screen: it writes down what the layer asks of it, and answers what the test told it to. It fits any
 * global object, so that a test can evaluate the layer in an empty context of its own.
 */
import type { EntryPoints } from "../../src/framework/bridge/entryPoints.ts";

type Answer = (...values: any[]) => unknown;
type Call = [name: string, ...values: unknown[]];

interface Recorded {
  /** The host object that an instance function ran on. */
  receiver: unknown;
  call: Call;
}

/** What a proxy tells of its view, by place in the view's frame. */
const frameReaders: Record<string, number> = {
  getLeftPositionNoLayout: 0,
  getTopPositionNoLayout: 1,
  getWidthNoLayout: 2,
  getHeightNoLayout: 3,
  getLeftPositionRelativeToWindow: 0,
  getTopPositionRelativeToWindow: 1,
};
const viewIdOf = (receiver: unknown): number => (receiver as { proxyOf?: number } | undefined)?.proxyOf ?? -1;

const isObject = (resultType: string) =>
  resultType.startsWith("L") && !["Ljava/lang/String;", "Ljava/lang/CharSequence;"].includes(resultType);

/** Defines the functions that the layer expects of its host. Comes before the layer is evaluated or started. */
export function installRecordingHost(globalObject: object) {
  let recorded: Recorded[] = [];
  const log: string[] = [];
  const released: unknown[] = [];
  /** The objects that the layer has, with the function that gave each. */
  const held = new Map<unknown, string>();
  const gone = new Set<unknown>();
  const delayed: number[] = [];
  const frames = new Map<number, readonly number[]>();
  /** Under which the layer knows the object that the host makes next. */
  let nextId = -1;

  const take = (names: string[]): Recorded[] => {
    const taken = recorded;
    recorded = [];
    return names.length === 0 ? taken : taken.filter(({ call: [name] }) => names.includes(name));
  };

  const host = {
    /** The layer's entry points, for the test to call as a host does. */
    layer: globalObject as EntryPoints,
    /** What functions give back, by name. The values are those of the call; instance functions have the object as `this`. */
    answers: {} as Record<string, Answer | undefined>,
    /** Texts that the host translates, by name. */
    texts: {} as Record<string, string>,

    /** The calls since the last time, without the objects they ran on. With names, only those. */
    take: (...names: string[]): Call[] => take(names).map(({ call }) => call),
    /** The same for calls on proxies, each after the id of the view that it was for. */
    takeByView: (...names: string[]): Array<[viewId: number, ...call: Call]> =>
      take(names)
        .filter(({ receiver }) => viewIdOf(receiver) >= 0)
        .map(({ receiver, call }) => [viewIdOf(receiver), ...call]),
    /** Warnings and errors since the last time, without the places where errors come from. */
    takeLog: (): string[] => log.splice(0).map((text) => text.replace(/\n +at [\s\S]*$/, "")),
    /** Handles that the layer has given back since the last time. */
    takeReleased: (): unknown[] => released.splice(0),
    /** For each object that the layer got and hasn't given back, the function that gave it. */
    held: (): string[] => [...held.values()],

    /** Lays a view out and tells the layer. Positions count from the window's corner. */
    place(viewId: number, left: number, top: number, width: number, height: number): void {
      frames.set(viewId, [left, top, width, height]);
      host.layer.__setMobileVylScriptViewLayout(viewId, left, top, width, height);
    },
    /** Lets the time of all delayed callbacks come. */
    runDelayed(): void {
      for (const id of delayed.splice(0)) {
        host.layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 0);
      }
    },
  };

  /** Where the test says nothing, numbers are 0, flags false and objects new ones. Proxies tell whose they are. */
  const defaultResult = (name: string, resultType: string): unknown => {
    if (resultType === "V") return undefined;
    if (resultType === "Z") return false;
    if (!resultType.startsWith("L")) return 0;
    return name.endsWith("Proxy") ? { proxyOf: nextId } : { madeBy: name };
  };
  const callClass = (name: string, resultType: string, receiver: unknown, values: unknown[]): any => {
    recorded.push({ receiver, call: [name, ...values] });
    if (name === "requestDelayedCallback") delayed.push(values[0] as number);
    if (name === "setTmpValues") nextId = values[1] as number;
    const result = answerCall(name, resultType, receiver, values);
    if (isObject(resultType) && result) {
      held.set(result, name);
      gone.delete(result);
    }
    return result;
  };
  const answerCall = (name: string, resultType: string, receiver: unknown, values: unknown[]): unknown => {
    const answer = host.answers[name];
    if (answer) return answer.apply(receiver, values);
    const frame = name in frameReaders && frames.get(viewIdOf(receiver));
    return frame ? frame[frameReaders[name]] : defaultResult(name, resultType);
  };

  /** A global function that is recorded and answered like those of the classes. */
  const recording =
    (name: string, otherwise: Answer = () => undefined): Answer =>
    (...values) => {
      recorded.push({ receiver: undefined, call: [name, ...values] });
      return (host.answers[name] ?? otherwise)(...values);
    };
  const translate = (_action: string, text: string) => {
    const names: string[] = JSON.parse(text).names ?? [];
    const found = names.filter((name) => name in host.texts).map((name) => [name, host.texts[name]]);
    return JSON.stringify({ responseType: 1, ...Object.fromEntries(found) });
  };
  const note = (_nameSpace: string, message: string) => log.push(message);

  Object.assign(globalObject, {
    __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: 1,
    TARNWICK_WPF_DOUBLECLICK_TIME: 500,
    __logv() {},
    __logd() {},
    __logi() {},
    __logw: note,
    __loge: note,
    __sendMobileVylMessageToWorkThread: recording("__sendMobileVylMessageToWorkThread"),
    __sendMobileVylMessageToUiThread: recording("__sendMobileVylMessageToUiThread"),
    executeMobileVylPluginAction: recording("executeMobileVylPluginAction", translate),
    executeScriptFromFile: recording("executeScriptFromFile"),
    getScriptValueFromFile: recording("getScriptValueFromFile"),
    createMobileVylUiContextJavaClassWrapper: (name: string) => ({ name }),
    createMobileVylUiContextJavaClassFunctionWrapper: (
      _hostClass: object,
      name: string,
      _signature: string,
      _argumentLetters: string,
      resultType: string,
      isStatic: boolean,
    ) => ({
      Call: isStatic
        ? (...values: unknown[]) => callClass(name, resultType, undefined, values)
        : (receiver: unknown, ...values: unknown[]) => callClass(name, resultType, receiver, values),
    }),
    releaseNativeObjectWrapper: (handle: unknown) => {
      if (gone.has(handle)) throw new Error("The layer gave an object back twice");
      gone.add(handle);
      held.delete(handle);
      released.push(handle);
    },
  });
  return host;
}

export type RecordingHost = ReturnType<typeof installRecordingHost>;
