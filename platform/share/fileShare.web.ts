import { files } from '@/platform/files/files';
import type { FileShare } from './types';

/** A browser hands files to others by downloading them. */
export const fileShare: FileShare = {
  isAvailable: async () => true,
  share: async (uri) => {
    const link = document.createElement('a');
    link.href = uri.startsWith('file:') ? await files.getContentAddress(uri) : uri;
    link.download = decodeURIComponent(uri.slice(uri.lastIndexOf('/') + 1));
    link.click();
  },
};
