/*
 * Asks the system for one file of the given types, copied to the cache.
 */
import { getDocumentAsync } from 'expo-document-picker';
import type { PickedMedia } from './types';

export async function pickDocument(types: readonly string[]): Promise<PickedMedia | null> {
  const { assets } = await getDocumentAsync({
    type: [...types],
    copyToCacheDirectory: true,
    base64: false,
  });
  const asset = assets?.[0];
  // A cancelled picker gives null assets; an empty MIME type becomes undefined.
  return asset ? { uri: asset.uri, name: asset.name, mimeType: asset.mimeType || undefined } : null;
}
