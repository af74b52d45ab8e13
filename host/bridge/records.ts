/**
 * Records that survive a reload and are too many or too large for the named values: markup, photos, films. Kept in IndexedDB, by
 * keys that are texts. As there, what belongs to the user has a key that begins with "user.".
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

const beginningWith = (keyStart: string) => IDBKeyRange.bound(keyStart, `${keyStart}\uffff`);

/** Each promise rejects when the browser refuses, for want of room for instance. Requests are carried out in their order. */
export const records = {
  /** Undefined when nothing is there. */
  get: (key: string): Promise<any> => run("readonly", (store) => store.get(key)),
  /** All whose keys begin so, in the order of the keys. */
  getAll: (keyStart: string): Promise<any[]> =>
    run("readonly", (store) => store.getAll(beginningWith(keyStart))),
  set: (key: string, value: unknown): Promise<unknown> => run("readwrite", (store) => store.put(value, key)),
  delete: (key: string): Promise<unknown> => run("readwrite", (store) => store.delete(key)),
  /** Drops all whose keys begin so. */
  clear: (keyStart: string): Promise<unknown> =>
    run("readwrite", (store) => store.delete(beginningWith(keyStart))),
};

export type Records = typeof records;
