import type { FileContents } from './keptFiles';

const STORE = 'contents';

let opening: Promise<IDBDatabase> | null = null;

function openDatabase(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('files', 1);
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  }).catch((error) => {
    opening = null;
    throw error;
  });
  return opening;
}

/** Resolves once the change is on disk, with what `work` asked for. */
async function inStore<T>(
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase();
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(STORE, mode);
    const request = work(transaction.objectStore(STORE));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

/** What has been read or written since the start: the same content stays the same object. */
const known = new Map<string, Uint8Array>();

/** Files that outlive a reload. */
export const browserContents: FileContents = {
  get: async (uri) => {
    const data = known.get(uri) ?? (await inStore('readonly', (store) => store.get(uri)));
    if (data) known.set(uri, data);
    return data;
  },
  set: async (uri, data) => {
    known.set(uri, data);
    await inStore('readwrite', (store) => store.put(data, uri));
  },
  delete: async (uri) => {
    known.delete(uri);
    await inStore('readwrite', (store) => store.delete(uri));
  },
  keys: async () => (await inStore('readonly', (store) => store.getAllKeys())).map(String),
};
