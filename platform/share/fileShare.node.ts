/*
 * Records shared files in an array instead of opening a share sheet; setFileShareAvailable
 * switches what isAvailable answers.
 */
import type { FileShare } from './types';

export const sharedFiles: { uri: string; mimeType: string }[] = [];

let isAvailable = true;

export const fileShare: FileShare = {
  isAvailable: async () => isAvailable,
  share: async (uri, mimeType) => {
    sharedFiles.push({ uri, mimeType });
  },
};

export function setFileShareAvailable(next: boolean): void {
  isAvailable = next;
}
