import type { SquareImage } from '@/platform/media/types';
import { fitPicture, PictureFitError } from '../../messaging-kit/fitPicture';

const LIMITS = {
  maxBytes: 1_024_000,
  attempts: [
    { side: 1280, quality: 0.82 },
    { side: 960, quality: 0.68 },
  ],
};

/** Makes a JPEG that a live room takes as its cover. Null when nobody waits for it any more. */
export async function prepareNativeLiveCover(
  picture: SquareImage,
  isCurrent: () => boolean,
): Promise<string | null> {
  try {
    return await fitPicture(picture, { ...LIMITS, isCurrent });
  } catch (cause) {
    if (!(cause instanceof PictureFitError)) throw cause;
    const isInvalid = cause.code === 'invalid-image';
    throw new Error(isInvalid ? 'Invalid cover image' : 'Invalid cover image size', { cause });
  }
}
