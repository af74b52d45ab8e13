/** The small global services that scripts loaded by a host find under their bare names. */

type Members = Record<string, unknown>;

/** Never stops anything: the conditions document what a caller must keep. */
export function QvAssert(_condition: unknown, _message?: string): void {}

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

/** Single inheritance for scripts written without classes. The base's class-level members are copied as they are now. */
export function __extends(derived: Constructor, base: Constructor): void {
  for (const name of Object.keys(base)) {
    (derived as unknown as Members)[name] = (base as unknown as Members)[name];
  }
  const prototype = Object.create(base.prototype);
  prototype.constructor = derived;
  derived.prototype = prototype;
}

/** The values that operations raise. */
export class Exception {
  static UnimplementedPureVirtualFunction = "UnimplementedPureVirtualFunction";
  static WorkInProgress = "WorkInProgress";
}
