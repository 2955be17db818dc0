/*
 * Picks one picture at full quality and gathers its size from two sources, as either may be
 * missing.
 */
import { launchImageLibraryAsync } from 'expo-image-picker';
import { files } from '../files/files';
import type { PickedImage } from './types';

export async function pickImage(): Promise<PickedImage | null> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1 });
  const asset = assets?.[0];
  if (!asset) return null;
  const { uri, width, height, file, fileSize } = asset;
  const isFile = uri.startsWith('file:');
  // A file of 2000 bytes whose size the picker doesn't know gives [2000]; equal sizes stay in
  // twice.
  const sizes = [isFile ? await files.readSize(uri) : file?.size, fileSize];
  return {
    uri,
    width,
    height,
    sizes: sizes.filter((size): size is number => Number.isSafeInteger(size) && size !== 0),
  };
}
