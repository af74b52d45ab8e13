/** Named values that survive a reload. No secret belongs in here: whoever uses the browser can read it. */
import type { Store } from "../services/service.ts";

/**
 * Values are kept as JSON under the prefix; each reading gives a new copy. Where the storage is refused or full, they last
 * until the reload. What can't be read counts as absent.
 */
export function createStore(getStorage: () => Storage, prefix: string): Store {
  /** What was set since the start, and can't be read back from everywhere. */
  const kept = new Map<string, string | undefined>();
  const read = (key: string) => {
    if (kept.has(key)) return kept.get(key);
    try {
      return getStorage().getItem(prefix + key) ?? undefined;
    } catch {
      return undefined;
    }
  };
  return {
    get(key) {
      const text = read(key);
      if (text === undefined) return undefined;
      try {
        return JSON.parse(text);
      } catch {
        console.warn(`The stored value of ${key} is damaged`);
        return undefined;
      }
    },
    set(key, value) {
      const text: string | undefined = JSON.stringify(value);
      kept.set(key, text);
      try {
        if (text === undefined) getStorage().removeItem(prefix + key);
        else getStorage().setItem(prefix + key, text);
      } catch {
        console.warn("The browser keeps no more values");
      }
    },
  };
}
