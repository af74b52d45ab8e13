/** Named values that survive a reload. No secret belongs in here: whoever uses the browser can read it. */
import type { LastingStore } from "../services/service.ts";

/**
 * Values are kept as JSON under the prefix; each reading gives a new copy. Where the storage is refused or full, they last
 * until the reload. What can't be read counts as absent.
 */
export function createStore(getStorage: () => Storage, prefix: string): LastingStore {
  /** What the storage has refused. All else is read from there: other tabs change it, too. */
  const kept = new Map<string, string | undefined>();
  const read = (key: string) => {
    if (kept.has(key)) return kept.get(key);
    try {
      return getStorage().getItem(prefix + key) ?? undefined;
    } catch {
      return undefined;
    }
  };
  const write = (key: string, text: string | undefined) => {
    try {
      if (text === undefined) getStorage().removeItem(prefix + key);
      else getStorage().setItem(prefix + key, text);
      kept.delete(key);
    } catch {
      kept.set(key, text);
      console.warn("The browser keeps no more values");
    }
  };
  const storedKeys = (): string[] => {
    try {
      const storage = getStorage();
      const names = Array.from({ length: storage.length }, (_, place) => storage.key(place) ?? "");
      return names.filter((name) => name.startsWith(prefix)).map((name) => name.slice(prefix.length));
    } catch {
      return [];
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
    set: (key, value) => write(key, JSON.stringify(value)),
    clear(keyStart) {
      for (const key of new Set([...kept.keys(), ...storedKeys()])) {
        if (key.startsWith(keyStart)) write(key, undefined);
      }
    },
  };
}
