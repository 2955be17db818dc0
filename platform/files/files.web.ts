import { createMemoryFiles } from './memoryFiles';
import type { Files } from './types';

const contents = new Map<string, Uint8Array>();

export const files: Files = {
  ...createMemoryFiles(contents),
  getContentAddress: async (uri) => {
    const data = contents.get(uri);
    if (!data) throw new Error('FILE_NOT_FOUND');
    return URL.createObjectURL(new Blob([new Uint8Array(data)]));
  },
};
