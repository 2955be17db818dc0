/*
 * Empties the picture cache, then the video cache; if the first rejects, the second isn't started.
 */
import { emptyPictureCache } from '@/platform/picture-cache/emptyPictureCache';
import { emptyVideoCache } from '@/platform/video/video';

export async function clearNativeImMediaCache(): Promise<void> {
  await emptyPictureCache();
  await emptyVideoCache();
}
