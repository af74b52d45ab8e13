import type { LastingStore } from "../../host/services/service.ts";

/** Keeps text, as the browser's does. After a reload, another one with the same `texts` has the same values. */
export function memoryStore(texts = new Map<string, string>()): LastingStore {
  return {
    clear(keyStart) {
      for (const key of texts.keys()) if (key.startsWith(keyStart)) texts.delete(key);
    },
    get: (key) => JSON.parse(texts.get(key) ?? "null") ?? undefined,
    set: (key, value) => void texts.set(key, JSON.stringify(value)),
  };
}
