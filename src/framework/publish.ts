/**
 * Puts classes into a name space, one after the other. Those with a `static _OnDefined()` of their own declare their host
 * calls in it. The name space is any object; with the global one, scripts and hosts find the classes by their bare names.
 */
export function publish(nameSpace: object, classes: Record<string, object>): void {
  for (const [name, member] of Object.entries(classes)) {
    Object.assign(nameSpace, { [name]: member });
    if (Object.hasOwn(member, "_OnDefined")) (member as { _OnDefined(): void })._OnDefined();
  }
}
