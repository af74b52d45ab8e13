/**
 * The host classes that the layer calls, by name. Static functions belong to a class; an instance function is looked up
 * by its name on the object it runs on, whatever class declared it.
 */

type Function = (...values: any[]) => any;
export type Functions = Record<string, Function>;

/** What every object is that the layer calls functions of. */
export class HostObject {
  /** One object is view, proxy and target at once. */
  getPortableUiViewProxy(): this {
    return this;
  }
}

/** One object a class, whoever names it first, so that functions added later are found as well. */
const classes = new Map<string, Functions>();
const logged = new Set<string>();

/** Adds static functions to a class, named with dots. May be called again to add more. */
export function defineHostClass(name: string, statics: Functions): void {
  Object.assign(findHostClass(name.replaceAll(".", "/")), statics);
}

/** A class that nobody defined has no static functions. */
export function findHostClass(path: string): Functions {
  const found = classes.get(path) ?? {};
  classes.set(path, found);
  return found;
}

/** Says so once, and returns nothing, when the layer calls what this host doesn't have. */
function missing(name: string): Function {
  return () => {
    if (!logged.has(name)) console.warn(`The host has no function ${name}`);
    logged.add(name);
    return undefined;
  };
}

/**
 * The handle of one function. Views are driven through thousands of these calls, so an instance function goes straight
 * to the object: every name asked for exists on `HostObject`, if only to say that it is missing.
 */
export function findHostFunction(hostClass: Functions, name: string, isStatic: boolean) {
  if (isStatic) {
    const sayMissing = missing(name);
    return {
      Call: hostClass[name] ?? ((...values: unknown[]) => (hostClass[name] ?? sayMissing)(...values)),
    };
  }
  const base = HostObject.prototype as unknown as Functions;
  if (!(name in base)) Object.defineProperty(base, name, { value: missing(name), writable: true });
  return { Call: (target: any, ...values: unknown[]) => target[name](...values) };
}
