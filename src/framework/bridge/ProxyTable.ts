/**
 * A table of host calls: each entry calls one method of the object's host proxy, with the arguments as they are. On an
 * object without a proxy, one that has no native counterpart or has been destroyed, an entry does nothing.
 */
import type { HostValue, HostValues } from "./hostTypes.ts";
import type { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";

/** Calls to declare, by name: the types of the arguments after the proxy, or those and the result's. */
export type CallTypes = Readonly<
  Record<string, string | readonly [argumentTypes: string, resultType: string]>
>;

/** The entries of declared calls. */
export type ProxyCalls<T, Calls extends CallTypes> = {
  [Name in keyof Calls]: Calls[Name] extends readonly [infer Arguments extends string, infer R extends string]
    ? (target: T, ...values: HostValues<Arguments>) => HostValue<R> | undefined
    : (target: T, ...values: HostValues<Calls[Name] & string>) => void;
};

/** Enters a call under the name, in place of an earlier one. */
export function declareProxyCall<T>(
  table: object,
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
  (table as Record<string, unknown>)[name] = (target: T, ...values: unknown[]) => {
    const proxy = proxyOf(target);
    return proxy ? hostFunction.Call(proxy, ...values) : undefined;
  };
}
