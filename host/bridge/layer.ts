/** The layer's entry points, typed, and calls of an object's operation by its name. */
import type { ThreeStateCheckbox } from "../../src/app/widgets/ThreeStateCheckbox.ts";
import type { EntryPoints } from "../../src/framework/bridge/entryPoints.ts";
import type { ConfigurableUiLayoutView } from "../../src/framework/screens/ConfigurableUiLayoutView.ts";
import type * as ui from "../../src/framework/ui.ts";
import type { SelectableButton } from "../../src/OstrelUi/settings/choiceButtons.ts";
import type { OstrelUiOskanSignInWebView } from "../../src/OstrelUi/signIn/OstrelUiOskanSignInWebView.ts";
import type { NodeView } from "../../src/OstrelUi/widgets/tree/NodeView.ts";
import { messageLog } from "./log.ts";
import { queue } from "./queue.ts";

/** To be called from the queue only. */
export const layer = globalThis as unknown as EntryPoints;

/** The kind of the result. */
export type ResultKind = "String" | "Integer" | "Double" | "Boolean" | "Platform";

const bindingInterfaces: Record<ResultKind, number> = {
  String: -1,
  Integer: -2,
  Double: -3,
  Boolean: -4,
  Platform: -5,
};
const releasingInterface = -6;

type Getter = (id: number, ...values: unknown[]) => any;

type Classes = Extract<(typeof ui)[keyof typeof ui], abstract new (...values: never[]) => unknown>;
type NamesOf<Target> = Target extends unknown ? keyof Target & string : never;
/** What some class of the layer has. Whether the object has it shows only when it is called. */
export type Operation =
  | NamesOf<
      | InstanceType<Classes>
      | ConfigurableUiLayoutView
      | OstrelUiOskanSignInWebView
      | SelectableButton
      | NodeView
      | ThreeStateCheckbox
    >
  // Answers to viewports and maps, whose classes the framework doesn't know.
  | `_On${string}ResponseReceived`
  | `_On${"Annotation" | "Location"}Selected`
  | "_OnUserLocationUpdated"
  | "_OnRegionChanged";

/** The kinds of the values stand at the end of a getter's name. */
type ValuesNamed<Kinds> = Kinds extends `String${infer Others}`
  ? [string, ...ValuesNamed<Others>]
  : Kinds extends `Integer${infer Others}`
    ? [number, ...ValuesNamed<Others>]
    : [];
type ValuesOf<
  Name,
  Kind extends ResultKind,
> = Name extends `__getMobileVylScript${Kind}ObjectInterfaceValue${infer Kinds}` ? ValuesNamed<Kinds> : never;
/** Those that an operation with such a result can be called with. */
export type Values<Kind extends ResultKind> = [] | ValuesOf<keyof EntryPoints, Kind>;

/** Interface ids by object and operation, bound at the first call. */
const bindings = new Map<number, Map<string, number>>();

/**
 * Calls an operation of a view, a view context or a dialog at once, and gives its result; nothing when either doesn't
 * exist. From the queue only.
 */
export function callObject<Kind extends ResultKind>(
  id: number,
  operation: Operation,
  kind: Kind,
  ...values: Values<Kind>
): any {
  let bound = bindings.get(id);
  let interfaceId = bound?.get(operation);
  if (interfaceId === undefined) {
    interfaceId = layer.__getMobileVylScriptIntegerObjectInterfaceValueString(
      bindingInterfaces[kind],
      `${id} ${operation}`,
    ) as number | undefined;
    if (interfaceId === undefined) return undefined;
    if (!bound) {
      bound = new Map();
      bindings.set(id, bound);
    }
    bound.set(operation, interfaceId);
  }
  // No getter takes nothing; operations without arguments get one that they don't look at.
  const given: readonly unknown[] = values.length > 0 ? values : [0];
  const letters = given.map((value) => (typeof value === "string" ? "String" : "Integer")).join("");
  const getter = `__getMobileVylScript${kind}ObjectInterfaceValue${letters}` as keyof EntryPoints;
  return (layer[getter] as Getter)(interfaceId, ...given);
}

/** Calls the operation later, in line with everything else, for events without an answer. */
export function notifyObject(id: number, operation: Operation, ...values: Values<"Boolean">): void {
  queue.add(operation, () => callObject(id, operation, "Boolean", ...values));
}

/** Of objects that are gone, until the next release. */
let unneeded: number[] = [];

/** Lets go of what was bound to an object that is gone. A screen's thousands go together. */
export function releaseObject(id: number): void {
  const bound = bindings.get(id);
  if (!bound) return;
  bindings.delete(id);
  if (unneeded.length === 0) queue.add("release", releaseUnneeded);
  unneeded.push(...bound.values());
}

function releaseUnneeded(): void {
  const interfaceIds = unneeded;
  unneeded = [];
  for (const interfaceId of interfaceIds) {
    layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(releasingInterface, interfaceId);
  }
}

/** Sends the layer a message of the host's own. */
export function sendSignal(type: string, data?: unknown): void {
  const text = data === undefined ? null : JSON.stringify(data);
  if (!type.startsWith("__")) messageLog.note("signal", type);
  queue.add(type, () => layer.__onMobileVylMessageReceived(type, text));
}

/** A message to one object, or with id -1 a code of the application's life cycle. From the queue only. */
export function messageObject(
  viewId: number,
  type: number,
  id: unknown = 0,
  content: unknown = null,
  group: unknown = null,
): any {
  return layer.__onMessageForMobileVylScriptUiContext(type, id, content, group, viewId);
}
