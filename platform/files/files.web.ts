import { toLocalAddress } from '@/platform/local-sites/localSites';
import { createMemoryFiles } from './memoryFiles';
import type { Files } from './types';

const contents = new Map<string, Uint8Array>();
const memory = createMemoryFiles(contents);

export const files: Files = {
  ...memory,
  download: (url, ...rest) => memory.download(toLocalAddress(url), ...rest),
  /** Pictures that the app has drawn stand behind "blob:" addresses. */
  remove: async (uri) => (uri.startsWith('blob:') ? URL.revokeObjectURL(uri) : memory.remove(uri)),
  getContentAddress: async (uri) => {
    const data = contents.get(uri);
    if (!data) throw new Error('FILE_NOT_FOUND');
    return URL.createObjectURL(new Blob([new Uint8Array(data)]));
  },
};
