/*
 * Turns a picked picture into a PNG signature that fits its box, held in memory as base64. The
 * picker's figures are checked first, then the decoded size, and last the encoded bytes. The
 * picked source is discarded on success and on failure alike, since nothing reads it once the
 * signature is encoded.
 */
import { media } from '@/platform/media/media';
import type { PickedImage } from '@/platform/media/types';
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';
import type { Picture } from '@/platform/picture-editor/types';
import {
  UCARD_BACKGROUND_MAX_SOURCE_PIXELS,
  ucardImageBase64Bytes,
} from '../records/backgroundImage';
import {
  fitUCardSignature,
  UCARD_SIGNATURE_MAX_BYTES,
  UCardSignatureInputError,
} from '../records/signatureImage';
import { discardPickedSource, discardTemporary, findSourceFault } from './pictureFiles';
import type { SavedDesignImage } from './savedDesign';

/** Null when the user picks nothing; fails with a `UCardSignatureInputError`. */
export async function pickUCardDesignSignature(): Promise<SavedDesignImage | null> {
  let picked: PickedImage | null = null;
  try {
    picked = await media.pickImage();
    // The `await` matters: without it the `finally` block would discard the picture while it is
    // still being encoded, and the `catch` would miss a failed encoding.
    return picked && (await encodeSignature(picked));
  } catch (error) {
    if (error instanceof UCardSignatureInputError) throw error;
    throw new UCardSignatureInputError('invalid', { cause: error });
  } finally {
    if (picked) await discardPickedSource(picked.uri);
  }
}

async function encodeSignature(picked: PickedImage): Promise<SavedDesignImage> {
  const fault = findSourceFault(picked);
  if (fault) throw new UCardSignatureInputError(fault);
  const drawn = await pictureEditor.draw(picked.uri);
  let fitted: Picture | null = null;
  try {
    // Checked again on the decoded picture, whose size may differ from what the picker reported.
    if (drawn.width * drawn.height > UCARD_BACKGROUND_MAX_SOURCE_PIXELS) {
      throw new UCardSignatureInputError('tooLarge');
    }
    const size = fitUCardSignature(drawn.width, drawn.height);
    if (size.width !== drawn.width || size.height !== drawn.height) {
      fitted = await pictureEditor.draw(drawn, { resize: size });
    }
    const signature = fitted ?? drawn;
    // Makes sure that the editor delivered exactly the size asked for, before anything is encoded.
    if (signature.width !== size.width || signature.height !== size.height) {
      throw new UCardSignatureInputError('invalid');
    }
    const { uri, base64 } = await signature.save('png');
    // Only the base64 text is used from here on, so the file goes before the checks below can
    // throw.
    await discardTemporary(uri);
    if (!base64) throw new UCardSignatureInputError('invalid');
    if (ucardImageBase64Bytes(base64) > UCARD_SIGNATURE_MAX_BYTES) {
      throw new UCardSignatureInputError('tooLarge');
    }
    return { uri: `data:image/png;base64,${base64}`, base64 };
  } finally {
    drawn.release();
    fitted?.release();
  }
}
