import { files } from '@/platform/files/files';
import type { SquareImage } from '@/platform/media/types';
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';
import { discardFile } from './discardFile';

interface FitAttempt {
  /** The longest side, in pixels. */
  readonly side: number;
  readonly quality: number;
}

interface PictureLimits {
  readonly maxBytes: number;
  readonly attempts: readonly FitAttempt[];
  /** Whether anybody still waits for the picture. */
  readonly isCurrent?: () => boolean;
}

export class PictureFitError extends Error {
  override readonly name = 'PictureFitError';

  constructor(readonly code: 'invalid-image' | 'invalid-size' | 'too-large') {
    super(code);
  }
}

/**
 * Makes a JPEG that is small enough; each attempt starts from the picture itself, and none leaves a file but
 * the one that is given. Null when nobody waits for it any more.
 */
export async function fitPicture(
  picture: SquareImage,
  { maxBytes, attempts, isCurrent = () => true }: PictureLimits,
): Promise<string | null> {
  for (const attempt of attempts) {
    if (!isCurrent()) return null;
    const { uri, size } = await encode(picture, attempt);
    if (isCurrent() && size <= maxBytes) return uri;
    await discardPicture(uri);
  }
  if (!isCurrent()) return null;
  throw new PictureFitError('too-large');
}

async function encode({ uri, width, height }: SquareImage, { side, quality }: FitAttempt) {
  if (!uri || !isPositive(width) || !isPositive(height)) throw new PictureFitError('invalid-image');
  const isSmall = Math.max(width, height) <= side;
  const resize = isSmall ? undefined : width >= height ? { width: side } : { height: side };
  const drawn = await pictureEditor.draw(uri, { resize });
  try {
    const fits = [drawn.width, drawn.height].every((length) => length > 0 && length <= side);
    if (!fits) throw new PictureFitError('invalid-image');
    const saved = await drawn.save('jpeg', quality);
    const size = await files.readSize(saved.uri);
    if (!isPositive(size)) throw new PictureFitError('invalid-size');
    return { uri: saved.uri, size };
  } finally {
    drawn.release();
  }
}

/** Of a picture that the app has made itself. */
export function discardPicture(uri: string): Promise<void> {
  return discardFile(uri, 'native_im_picture_cleanup');
}

function isPositive(value: number | null): value is number {
  return value !== null && Number.isFinite(value) && value > 0;
}
