/**
 * Gives host objects back, of those that are there. Native hosts have a limited number, so each one that a call gave must be
 * given back once, when nobody needs it any more.
 */
export function release(...handles: Array<HostHandle | null | undefined>): void {
  for (const handle of handles) if (handle) releaseNativeObjectWrapper(handle);
}
