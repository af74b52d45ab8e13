/** Whether there is a network, as far as the browser knows. */

// Node has a navigator that doesn't know.
export const isOffline = (): boolean => globalThis.navigator?.onLine === false;

/** At once, or when there is one again. */
export async function whenOnline(): Promise<void> {
  if (isOffline()) await new Promise((resolve) => addEventListener("online", resolve, { once: true }));
}
