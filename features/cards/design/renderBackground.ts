/*
 * Cuts the chosen part out of the full photo once, then encodes that cut at smaller and smaller
 * cost until the bytes fit. Sizes form the outer loop and qualities the inner one, so a lower
 * quality is tried before a smaller picture. The full-size cut is the source for every resize and
 * is therefore released only after the last attempt. A crop that breaks the framing rules is
 * refused before the photo is decoded.
 */
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';
import type { Picture } from '@/platform/picture-editor/types';
import {
  type ImageSize,
  resolveUCardBackgroundCrop,
  rotatedUCardBackgroundDimensions,
  UCARD_BACKGROUND_JPEG_QUALITIES,
  UCARD_DESIGN_BACKGROUND_MAX_BYTES,
  type UCardBackgroundCrop,
  UCardBackgroundInputError,
  ucardBackgroundOutputSizes,
  ucardImageBase64Bytes,
} from '../records/backgroundImage';
import { discardTemporary } from './pictureFiles';
import type { SavedDesignImage } from './savedDesign';

/** Cuts the background out of the photo itself, as large and as fine as the service takes it. */
export async function renderBackground(
  photoUri: string,
  photo: ImageSize,
  crop: UCardBackgroundCrop,
): Promise<SavedDesignImage> {
  if (!isSound(crop, photo)) throw new UCardBackgroundInputError('invalid');
  const cut = await pictureEditor.draw(photoUri, { rotate: crop.rotation, crop });
  try {
    requireSize(cut, crop);
    for (const size of ucardBackgroundOutputSizes(crop)) {
      const base64 = await encodeAt(cut, size);
      if (base64) return { uri: `data:image/jpeg;base64,${base64}`, base64 };
    }
    // Reached only when no pair of size and quality fits, which is told apart from an invalid
    // crop.
    throw new UCardBackgroundInputError('compression');
  } finally {
    cut.release();
  }
}

/** Only crops that the framing rules give are cut. */
function isSound(crop: UCardBackgroundCrop, photo: ImageSize): boolean {
  const { originX, originY, width, height, rotation } = crop;
  if (![0, 90, 180, 270].includes(rotation)) return false;
  const bounds = rotatedUCardBackgroundDimensions(photo.width, photo.height, rotation);
  // Treats the cut as a photo of its own, unturned: a cut that already has the right shape comes
  // back with the same width and height, and any other one doesn't.
  const expected = resolveUCardBackgroundCrop(width, height, null, 0);
  // Bounds are those of the turned photo. An origin of 100 with a width of 1400 needs a turned
  // photo at least 1500 wide.
  return (
    [originX, originY].every((origin) => Number.isSafeInteger(origin) && origin >= 0) &&
    originX + width <= bounds.width &&
    originY + height <= bounds.height &&
    width === expected.width &&
    height === expected.height &&
    crop.outputWidth === expected.outputWidth &&
    crop.outputHeight === expected.outputHeight
  );
}

/** The finest quality that fits at this size; null when none does. */
async function encodeAt(cut: Picture, size: ImageSize): Promise<string | null> {
  // When the sizes agree the cut itself is encoded; it still belongs to `renderBackground`, so it
  // must not be released here.
  const isSame = cut.width === size.width && cut.height === size.height;
  const picture = isSame ? cut : await pictureEditor.draw(cut, { resize: size });
  try {
    requireSize(picture, size);
    for (const quality of UCARD_BACKGROUND_JPEG_QUALITIES) {
      const { uri, base64 } = await picture.save('jpeg', quality).catch((cause) => {
        throw new UCardBackgroundInputError('compression', { cause });
      });
      // Each attempt leaves a file behind, which is removed whether or not its bytes fit.
      await discardTemporary(uri);
      const isSmallEnough = ucardImageBase64Bytes(base64) <= UCARD_DESIGN_BACKGROUND_MAX_BYTES;
      if (base64 && isSmallEnough) return base64;
    }
    return null;
  } finally {
    if (!isSame) picture.release();
  }
}

function requireSize(picture: Picture, { width, height }: ImageSize): void {
  if (picture.width !== width || picture.height !== height) {
    throw new UCardBackgroundInputError('invalid');
  }
}
