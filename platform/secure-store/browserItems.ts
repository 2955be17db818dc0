import { openStores } from '../indexed-db/openStores';

export interface SealedItem {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
  prompted: boolean;
}

const inStore = openStores('secure-store', ['keys', 'items']);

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
