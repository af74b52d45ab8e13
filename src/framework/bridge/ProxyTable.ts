/**
 * A table of host calls: each entry calls one method of the object's host proxy, with the arguments as they are. On an
 * object without a proxy, one that has no native counterpart or has been destroyed, an entry does nothing.
 */
import type { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";

export type ProxyCall<T> = (target: T, ...values: any[]) => any;

/** The calls by name, and the operation that adds one. */
export type ProxyTable<T, Declare> = { [name: string]: ProxyCall<T> } & { DeclareFunction: Declare };

/** Enters a call under the name, in place of an earlier one. */
export function declareProxyCall<T>(
  table: { [name: string]: ProxyCall<T> },
  proxyOf: (target: T) => HostHandle | null,
  hostClass: MobileVylUiJavaClassWrapper,
  prefix: string,
  name: string,
  argumentTypes: string | undefined,
  resultType: string,
): void {
  const hostFunction = hostClass._GetFunction(
    prefix + name,
    argumentTypes,
    resultType,
    false,
  ).m_platformWrapper;
  table[name] = (target, ...values) => {
    const proxy = proxyOf(target);
    return proxy ? hostFunction.Call(proxy, ...values) : undefined;
  };
}
