import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';
import type { PickedImage } from '@/platform/media/types';
import {
  UCARD_BACKGROUND_MAX_SOURCE_BYTES,
  UCARD_BACKGROUND_MAX_SOURCE_PIXELS,
} from '../records/backgroundImage';

/** Null when a picked picture can be used, as far as the picker tells. */
export function findSourceFault({
  sizes,
  width,
  height,
}: PickedImage): 'invalid' | 'tooLarge' | null {
  if (!sizes.length) return 'invalid';
  const isLarge =
    sizes.some((size) => size > UCARD_BACKGROUND_MAX_SOURCE_BYTES) ||
    width * height > UCARD_BACKGROUND_MAX_SOURCE_PIXELS;
  return isLarge ? 'tooLarge' : null;
}

/** Removes a file that the app has made; a failure is only reported. */
export async function discardTemporary(uri: string): Promise<void> {
  await remove(uri, 'discardDesignTempFile');
}

/** Removes the picker's copy; a picture of the user's own is never touched. */
export async function discardPickedSource(uri: string): Promise<void> {
  const copies = files.cacheDirectory && `${files.cacheDirectory.replace(/\/$/, '')}/ImagePicker/`;
  const isCopy = uri.startsWith('blob:') || (copies !== null && uri.startsWith(copies));
  if (isCopy && !uri.includes('/../')) await remove(uri, 'discardPickedDesignSource');
}

async function remove(uri: string, action: string): Promise<void> {
  try {
    await files.remove(uri);
  } catch (error) {
    captureError(error, { module: 'ucard', action });
  }
}
