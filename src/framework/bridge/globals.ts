/** The small global services that scripts loaded by a host find under their bare names. */
import { mobilevyl } from "./nameSpace.ts";

type Members = Record<string, unknown>;

/** What a caller must keep. Never stops anything: it only speaks, and only where somebody set `OnAssertFailed`. */
export function QvAssert(condition: unknown, message = "A condition that callers must keep"): void {
  if (!condition) mobilevyl.OnAssertFailed?.(message);
}

export function QvCreateCallbackContext<F extends (...values: any[]) => any>(callee: F, scope: unknown) {
  return (...values: Parameters<F>): ReturnType<F> => callee.apply(scope, values);
}

export const s_usedContexts: object[] = [];

/**
 * Makes the members of a name space reachable by their bare names, as they are now. Where a record of that name exists,
 * the members join it.
 */
export function using(nameSpace: object): void {
  if (s_usedContexts.includes(nameSpace)) return;
  s_usedContexts.push(nameSpace);
  merge(nameSpace as Members, globalThis as unknown as Members);
}

function merge(from: Members, into: Members): void {
  for (const name of Object.keys(from)) {
    const there = into[name];
    const member = from[name];
    if (there === member) continue;
    if (typeof there === "object" && there !== null && typeof member === "object" && member !== null) {
      merge(member as Members, there as Members);
    } else {
      into[name] = member;
    }
  }
}

type Constructor = { prototype: object };

/** What every function has of its own. */
const functionMembers = ["length", "name", "prototype", "arguments", "caller"];

/**
 * Single inheritance for scripts written without `extends`. The base's class-level members are copied as they are now, but
 * for those that the derived class has itself.
 */
export function __extends(derived: Constructor, base: Constructor): void {
  copyClassMembers(base, derived);
  Object.setPrototypeOf(derived.prototype, base.prototype);
}

/** Those that the class has from its own bases as well. */
function copyClassMembers(from: Constructor, into: Constructor): void {
  // Not the keys: the operations of classes don't show among them.
  for (const name of Object.getOwnPropertyNames(from)) {
    if (functionMembers.includes(name) || Object.hasOwn(into, name)) continue;
    (into as unknown as Members)[name] = (from as unknown as Members)[name];
  }
  const base: Constructor = Object.getPrototypeOf(from);
  if (base.prototype) copyClassMembers(base, into);
}

/** The values that operations raise. */
export class Exception {
  static UnimplementedPureVirtualFunction = "UnimplementedPureVirtualFunction";
  static WorkInProgress = "WorkInProgress";
}
