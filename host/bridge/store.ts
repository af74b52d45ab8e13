/** Named values that survive a reload. No secret belongs in here: whoever uses the browser can read it. */
import type { Store } from "../services/service.ts";

/** Values are kept as JSON under the prefix. Where the storage is full or refused, they last until the reload. */
export function createStore(storage: Storage, prefix: string): Store {
  const kept = new Map<string, unknown>();
  return {
    get(key) {
      if (kept.has(key)) return kept.get(key);
      const text = storage.getItem(prefix + key);
      return text === null ? undefined : JSON.parse(text);
    },
    set(key, value) {
      kept.set(key, value);
      try {
        if (value === undefined) storage.removeItem(prefix + key);
        else storage.setItem(prefix + key, JSON.stringify(value));
      } catch {
        console.warn("The browser keeps no more values");
      }
    },
  };
}
