import { toLocalAddress } from '@/platform/local-sites/localSites';
import { createMemoryFiles } from './memoryFiles';
import type { Files } from './types';

const contents = new Map<string, Uint8Array>();
const memory = createMemoryFiles(contents);

/** What the user has picked stands behind a "blob:" or "data:" address. */
const isPicked = (uri: string) => !uri.startsWith('file:');
const readPicked = async (uri: string) => (await fetch(uri)).blob();

export const files: Files = {
  ...memory,
  readSize: async (uri) => {
    if (!isPicked(uri)) return memory.readSize(uri);
    const picked = await readPicked(uri).catch(() => null);
    return picked?.size ?? null;
  },
  readModificationTime: async (uri) => (isPicked(uri) ? null : memory.readModificationTime(uri)),
  readBytes: async (uri, offset, length) => {
    if (!isPicked(uri)) return memory.readBytes(uri, offset, length);
    const piece = (await readPicked(uri)).slice(offset, offset + length);
    return new Uint8Array(await piece.arrayBuffer());
  },
  download: (url, ...rest) => memory.download(toLocalAddress(url), ...rest),
  /** Pictures that the app has drawn stand behind "blob:" addresses. */
  remove: async (uri) => (uri.startsWith('blob:') ? URL.revokeObjectURL(uri) : memory.remove(uri)),
  getContentAddress: async (uri) => {
    const data = contents.get(uri);
    if (!data) throw new Error('FILE_NOT_FOUND');
    return URL.createObjectURL(new Blob([new Uint8Array(data)]));
  },
};
