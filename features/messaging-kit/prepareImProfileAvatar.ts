import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';
import type { SquareImage } from '@/platform/media/types';
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';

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

const MAX_BYTES = 131_072;
const ATTEMPTS = [
  { side: 384, quality: 0.8 },
  { side: 320, quality: 0.68 },
  { side: 256, quality: 0.55 },
];

/** Makes a JPEG that is small enough for a profile or a group; each attempt starts from the picture itself. */
export async function prepareImProfileAvatar(picture: SquareImage): Promise<PreparedAvatar> {
  try {
    for (const { side, quality } of ATTEMPTS) {
      const { uri, size } = await encode(picture, side, quality);
      if (size <= MAX_BYTES) return { uri, mimeType: 'image/jpeg' };
      await discard(uri);
    }
  } catch (cause) {
    if (cause instanceof ImProfileAvatarPreparationError) throw cause;
    throw new ImProfileAvatarPreparationError('invalid-image', { cause });
  }
  throw new ImProfileAvatarPreparationError('too-large');
}

async function encode({ uri, width, height }: SquareImage, side: number, quality: number) {
  if (!isPositive(width) || !isPositive(height)) invalid();
  const isSmall = Math.max(width, height) <= side;
  const resize = isSmall ? undefined : width >= height ? { width: side } : { height: side };
  const drawn = await pictureEditor.draw(uri, { resize });
  try {
    const fits = [drawn.width, drawn.height].every((length) => length > 0 && length <= side);
    if (!fits) invalid();
    const saved = await drawn.save('jpeg', quality);
    const size = await files.readSize(saved.uri);
    if (!isPositive(size)) invalid();
    return { uri: saved.uri, size };
  } finally {
    drawn.release();
  }
}

function isPositive(value: number | null): value is number {
  return value !== null && Number.isFinite(value) && value > 0;
}

function invalid(): never {
  throw new ImProfileAvatarPreparationError('invalid-image');
}

async function discard(uri: string): Promise<void> {
  try {
    await files.remove(uri);
  } catch (error) {
    captureError(error, { operation: 'native_im_avatar_cleanup' });
  }
}
