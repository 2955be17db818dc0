/*
 * Hands a picture to `fitPicture` with the avatar's limits and reports any failure as one error
 * type with two codes.
 */
import type { SquareImage } from '@/platform/media/types';
import { fitPicture, PictureFitError } from './fitPicture';

export interface PreparedAvatar {
  readonly uri: string;
  readonly mimeType: 'image/jpeg';
}

export class ImProfileAvatarPreparationError extends Error {
  override readonly name = 'ImProfileAvatarPreparationError';

  constructor(
    readonly code: 'invalid-image' | 'too-large',
    options?: ErrorOptions,
  ) {
    super(code, options);
  }
}

/**
 * Side and quality fall together from one attempt to the next.
 */
const LIMITS = {
  maxBytes: 131_072,
  attempts: [
    { side: 384, quality: 0.8 },
    { side: 320, quality: 0.68 },
    { side: 256, quality: 0.55 },
  ],
};

/** Makes a JPEG that is small enough for a profile or a group. */
export async function prepareImProfileAvatar(picture: SquareImage): Promise<PreparedAvatar> {
  try {
    const uri = await fitPicture(picture, LIMITS);
    if (uri !== null) return { uri, mimeType: 'image/jpeg' };
  } catch (cause) {
    // Any failure other than `too-large` counts as an invalid image; the first error stays
    // readable as `cause`.
    const isTooLarge = cause instanceof PictureFitError && cause.code === 'too-large';
    throw new ImProfileAvatarPreparationError(isTooLarge ? 'too-large' : 'invalid-image', {
      cause,
    });
  }
  // Reached when `fitPicture` gives null. Thrown inside the `try`, it would be caught and wrapped
  // a second time.
  throw new ImProfileAvatarPreparationError('invalid-image');
}
