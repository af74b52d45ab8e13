/**
 * Records that survive a reload and are too many or too large for the named values: markup, photos, films. Kept in IndexedDB, by
 * keys that are texts. As there, what belongs to the user has a key that begins with "user.".
 *
 * While the user's are hidden, nobody finds them, and nothing is written over them: what is entered meanwhile lies beside them, and
 * is added to them when they are shown again.
 */
import { holdsFile, packFiles, unpackFiles } from "./packedFiles.ts";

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
    // Safari completes the transaction all the same.
    request.onerror = () => reject(request.error);
    // A full disk shows only here.
    transaction.onabort = () => reject(transaction.error ?? request.error);
  });
}

/**
 * As `run`, for a single request. Committed at once, a record isn't lost when the page ends now; and Safari, which keeps a page that
 * people leave, has nothing running there that the next page would wait for in vain.
 */
const ask = <T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> =>
  run(mode, (store) => {
    const request = act(store);
    store.transaction.commit();
    return request;
  });

let isLeft = false;
/** Another user works on this device by now: until this page has gone it writes nothing more among his records. */
export function leaveRecords(): void {
  isLeft = true;
}

const userKeyStart = "user.";
const meanwhile = "meanwhile.";
let areHidden = false;
const placeOf = (key: string) => (areHidden && key.startsWith(userKeyStart) ? meanwhile + key : key);

/** As it lies in the store, where the browser has refused it otherwise. */
interface Packed {
  packed: unknown;
}
const read = (record: any) => (record?.packed ? unpackFiles((record as Packed).packed) : record);

const beginningWith = (keyStart: string) => IDBKeyRange.bound(keyStart, `${keyStart}\uffff`);

/** Each promise rejects when the browser refuses, for want of room for instance. Requests are carried out in their order. */
export const records = {
  /** Undefined when nothing is there. */
  async get(key: string): Promise<any> {
    const place = placeOf(key);
    return read(await ask("readonly", (store) => store.get(place)));
  },
  /** All whose keys begin so, in the order of the keys. */
  async getAll(keyStart: string): Promise<any[]> {
    const place = placeOf(keyStart);
    return (await ask("readonly", (store) => store.getAll(beginningWith(place)))).map(read);
  },
  /** The keys alone, in their order. */
  async getKeys(keyStart: string): Promise<string[]> {
    const place = placeOf(keyStart);
    const keys = await ask("readonly", (store) => store.getAllKeys(beginningWith(place)));
    return keys.map((key) => String(key).slice(place.length - keyStart.length));
  },
  async set(key: string, value: unknown): Promise<unknown> {
    if (isLeft) return;
    const place = placeOf(key);
    const put = (record: unknown) => ask("readwrite", (store) => store.put(record, place));
    return put(value).catch(async (error) => {
      // A second try comes after whatever was asked for since: only where it can help.
      if (!holdsFile(value)) throw error;
      return put({ packed: await packFiles(value) } satisfies Packed);
    });
  },
  async delete(key: string): Promise<unknown> {
    if (isLeft) return;
    const place = placeOf(key);
    return ask("readwrite", (store) => store.delete(place));
  },
  /** Drops all whose keys begin so. */
  async clear(keyStart: string): Promise<unknown> {
    if (isLeft) return;
    const place = placeOf(keyStart);
    return ask("readwrite", (store) => store.delete(beginningWith(place)));
  },
};

export type Records = typeof records;

export const areUserRecordsHidden = (): boolean => areHidden;

export function hideUserRecords(): void {
  areHidden = true;
}

/**
 * Whoever reads them from now on finds them whole. Where both have something under one key, what was hidden stays, unless `isOwn` says
 * that nobody but the user himself can have entered the other.
 */
export async function showUserRecords(isOwn = (_key: string) => false): Promise<void> {
  areHidden = false;
  await run("readwrite", (store) => {
    const request = store.openCursor(beginningWith(meanwhile));
    request.addEventListener("success", () => {
      const added = request.result;
      if (!added) return;
      const key = String(added.key).slice(meanwhile.length);
      const { value } = added;
      const known = store.getKey(key);
      known.addEventListener("success", () => {
        if (known.result === undefined || isOwn(key)) store.put(value, key);
      });
      added.delete();
      added.continue();
    });
    return request;
  });
}
