/*
 * Redraws a picture with one encoding after another until a result is accepted. Each round starts
 * from the source, not from the previous result, so losses don't add up. `drawJpeg` draws and
 * saves, and `keepIfAccepted` measures the file and deletes it if it is refused.
 */
import '@/ui/i18n/messages/chatErrors';
import {
  attachmentPolicyError,
  IMAGE_UPLOAD_TARGET_BYTES,
  type ImAttachment,
  imageUploadEncoding,
} from '@/im/model/attachmentPolicy';
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';
import type { PictureChange } from '@/platform/picture-editor/types';
import { keepIfAccepted, renameGeneratedFile } from './generatedFiles';
import { requireCurrent } from './requireCurrent';

/** Makes a JPEG of the picture, smaller at each attempt, until it is small enough to be sent. */
export async function encodePicture(
  picture: ImAttachment,
  isCurrent: () => boolean,
  limit: number,
): Promise<ImAttachment> {
  const name = renameGeneratedFile(picture.name || 'image', 'jpg');
  for (let attempt = 0; ; attempt += 1) {
    const encoding = imageUploadEncoding(attempt);
    // The loop's only way out without a picture: the encodings have run out.
    if (!encoding) throw new Error('social.mediaCompressionFailed');
    const isLast = !imageUploadEncoding(attempt + 1);
    const drawn = await drawJpeg(picture, encoding);
    const encoded = await keepIfAccepted(drawn.uri, picture.uri, (size) => {
      // Throwing inside the callback makes `keepIfAccepted` remove the new file, too.
      requireCurrent(isCurrent);
      // Attempts before the last must reach the target size; the last one has to meet just the
      // limits below.
      const isSmall = size <= IMAGE_UPLOAD_TARGET_BYTES || isLast;
      const isSendable = size <= limit && !attachmentPolicyError('image', size);
      return isSmall && isSendable
        ? { ...picture, ...drawn, size, name, mimeType: 'image/jpeg' }
        : null;
    });
    if (encoded) return encoded;
  }
}

async function drawJpeg(
  { uri, width, height }: ImAttachment,
  encoding: { maxDimension: number; quality: number },
): Promise<{ uri: string; width: number; height: number }> {
  const resize = fitInto(encoding.maxDimension, width, height);
  const drawn = await pictureEditor.draw(uri, { resize });
  try {
    const saved = await drawn.save('jpeg', encoding.quality);
    return { uri: saved.uri, width: drawn.width, height: drawn.height };
  } finally {
    // Runs even if saving fails, so that the drawn picture isn't held on to. Its width and height
    // have been read by then.
    drawn.release();
  }
}

/** A picture whose size nobody knows is drawn at the full width. */
function fitInto(side: number, width = 0, height = 0): PictureChange['resize'] {
  const isKnown = width > 0 && height > 0;
  // Without a resize, a picture that already fits is never enlarged.
  if (isKnown && Math.max(width, height) <= side) return undefined;
  // Names the longer side alone, and the other follows in proportion: 4000 × 6000 with a side of
  // 2560 becomes 1707 × 2560.
  return isKnown && height > width ? { height: side } : { width: side };
}
