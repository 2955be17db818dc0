import { openStores } from '../indexed-db/openStores';
import type { FileContents } from './keptFiles';

const inStore = openStores('files', ['contents']);

/** What has been read or written since the start: the same content stays the same object. */
const known = new Map<string, Uint8Array>();

/** Files that outlive a reload. */
export const browserContents: FileContents = {
  get: async (uri) => {
    const data =
      known.get(uri) ?? (await inStore('contents', 'readonly', (store) => store.get(uri)));
    if (data) known.set(uri, data);
    return data;
  },
  set: async (uri, data) => {
    known.set(uri, data);
    await inStore('contents', 'readwrite', (store) => store.put(data, uri));
  },
  delete: async (uri) => {
    known.delete(uri);
    await inStore('contents', 'readwrite', (store) => store.delete(uri));
  },
  keys: async () =>
    (await inStore('contents', 'readonly', (store) => store.getAllKeys())).map(String),
};
