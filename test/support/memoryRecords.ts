import type { Records } from "../../host/bridge/records.ts";

/** As the browser's, for tests that run in Node or look at what is `kept`. */
export function memoryRecords(kept = new Map<string, unknown>()): Records {
  const matching = (start: string) => [...kept.keys()].filter((key) => key.startsWith(start)).sort();
  return {
    get: async (key) => structuredClone(kept.get(key)),
    getAll: async (start) => matching(start).map((key) => structuredClone(kept.get(key))),
    getKeys: async (start) => matching(start),
    set: async (key, value) => kept.set(key, structuredClone(value)),
    delete: async (key) => kept.delete(key),
    clear: async (start) => {
      for (const key of matching(start)) kept.delete(key);
    },
  };
}
