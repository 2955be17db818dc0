import { Image } from 'expo-image';

/** Of all pictures that the app has shown. */
export async function emptyPictureCache(): Promise<void> {
  if (!(await Image.clearDiskCache())) throw new Error('Image cache is currently in use');
}
