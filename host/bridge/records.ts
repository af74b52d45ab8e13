/**
 * Records that survive a reload and are too many or too large for the named values: markup, photos, films. Kept in IndexedDB, by
 * keys that are texts. As there, what belongs to the user has a key that begins with "user.".
 *
 * While the user's are hidden, nobody finds them, and nothing is written over them: what is entered meanwhile lies in memory, and
 * is added to them when they are shown again.
 */
const databaseName = "orvendel";
const storeName = "records";

let opening: Promise<IDBDatabase> | null = null;

function open(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(databaseName, 1);
    request.onupgradeneeded = () => request.result.createObjectStore(storeName);
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      const database = request.result;
      // Else another tab could never delete or renew the database.
      database.onversionchange = () => {
        database.close();
        opening = null;
      };
      database.onclose = () => {
        opening = null;
      };
      resolve(database);
    };
  }).catch((error) => {
    // The next request tries again.
    opening = null;
    throw error;
  });
  return opening;
}

async function run<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const database = await open();
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(storeName, mode);
    const request = act(transaction.objectStore(storeName));
    transaction.oncomplete = () => resolve(request.result);
    // A full disk shows only here.
    transaction.onabort = () => reject(transaction.error ?? request.error);
  });
}

const userKeyStart = "user.";
/** What is entered while the user's records are hidden. Null while they aren't. */
let meanwhile: Map<string, unknown> | null = null;
const hiding = (key: string) => (key.startsWith(userKeyStart) ? meanwhile : null);

const beginningWith = (keyStart: string) => IDBKeyRange.bound(keyStart, `${keyStart}\uffff`);

/** Each promise rejects when the browser refuses, for want of room for instance. Requests are carried out in their order. */
export const records = {
  /** Undefined when nothing is there. */
  async get(key: string): Promise<any> {
    const hidden = hiding(key);
    return hidden ? structuredClone(hidden.get(key)) : run("readonly", (store) => store.get(key));
  },
  /** All whose keys begin so, in the order of the keys. */
  async getAll(keyStart: string): Promise<any[]> {
    const hidden = hiding(keyStart);
    if (!hidden) return run("readonly", (store) => store.getAll(beginningWith(keyStart)));
    const keys = [...hidden.keys()].filter((key) => key.startsWith(keyStart)).sort();
    return keys.map((key) => structuredClone(hidden.get(key)));
  },
  async set(key: string, value: unknown): Promise<unknown> {
    const hidden = hiding(key);
    return hidden
      ? hidden.set(key, structuredClone(value))
      : run("readwrite", (store) => store.put(value, key));
  },
  async delete(key: string): Promise<unknown> {
    return hiding(key)?.delete(key) ?? run("readwrite", (store) => store.delete(key));
  },
  /** Drops all whose keys begin so. */
  async clear(keyStart: string): Promise<unknown> {
    const hidden = hiding(keyStart);
    if (!hidden) return run("readwrite", (store) => store.delete(beginningWith(keyStart)));
    for (const key of hidden.keys()) if (key.startsWith(keyStart)) hidden.delete(key);
  },
};

export type Records = typeof records;

export const areUserRecordsHidden = (): boolean => meanwhile !== null;

export function hideUserRecords(): void {
  meanwhile ??= new Map();
}

/** Whoever reads them from now on finds them whole. Where both have something under one key, the user's own stays. */
export async function showUserRecords(): Promise<void> {
  const added = meanwhile;
  meanwhile = null;
  if (!added?.size) return;
  await run("readwrite", (store) => {
    const known = store.getAllKeys(beginningWith(userKeyStart));
    known.addEventListener("success", () => {
      const keys = new Set(known.result);
      for (const [key, value] of added) if (!keys.has(key)) store.put(value, key);
    });
    return known;
  });
}
