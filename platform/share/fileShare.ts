/*
 * Passes files to expo-sharing, leaving the type out when it is "".
 */
import * as Sharing from 'expo-sharing';
import type { FileShare } from './types';

export const fileShare: FileShare = {
  isAvailable: Sharing.isAvailableAsync,
  share: (uri, mimeType) => Sharing.shareAsync(uri, mimeType ? { mimeType } : {}),
};
