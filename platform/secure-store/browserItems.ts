export interface SealedItem {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
  prompted: boolean;
}

const storeNames = ['keys', 'items'] as const;
type StoreName = (typeof storeNames)[number];

let opening: Promise<IDBDatabase> | null = null;

function openDatabase(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('secure-store', 1);
    request.onupgradeneeded = () => {
      for (const name of storeNames) request.result.createObjectStore(name);
    };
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
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase();
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(name, mode);
    const request = work(transaction.objectStore(name));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

export const readItem = (key: string): Promise<SealedItem | undefined> =>
  inStore('items', 'readonly', (store) => store.get(key));

export const writeItem = (key: string, item: SealedItem) =>
  inStore('items', 'readwrite', (store) => store.put(item, key));

export const deleteItem = (key: string) =>
  inStore('items', 'readwrite', (store) => store.delete(key));

/** The key never leaves the browser's keeping: scripts can use it but not read it. */
export async function loadMasterKey(): Promise<CryptoKey> {
  const name = 'master';
  const known = await inStore<CryptoKey | undefined>('keys', 'readonly', (store) =>
    store.get(name),
  );
  if (known) return known;
  const created = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another tab may have been faster: `add` keeps its key.
  await inStore('keys', 'readwrite', (store) => store.add(created, name)).catch(() => undefined);
  return inStore<CryptoKey>('keys', 'readonly', (store) => store.get(name));
}
