/*
 * Lets the user pick a photo, refuses unusable ones, and hands back a reduced preview together
 * with functions that cut and release the original. The picker's own figures are checked before
 * anything is decoded, so a photo with too many bytes or pixels costs no drawing. The picked file
 * has to outlive the preview step, because `renderCrop` cuts from it and not from the preview.
 * `renderCrop` and `release` share two flags that settle which of them removes the picked file.
 */
import { media } from '@/platform/media/media';
import { pictureEditor } from '@/platform/picture-editor/pictureEditor';
import type { Picture } from '@/platform/picture-editor/types';
import {
  initialUCardBackgroundRotation,
  type UCardBackgroundCrop,
  UCardBackgroundInputError,
} from '../records/backgroundImage';
import { discardPickedSource, discardTemporary, findSourceFault } from './pictureFiles';
import { renderBackground } from './renderBackground';
import type { SavedDesignImage } from './savedDesign';

const PREVIEW_SIDE = 1400;
const PREVIEW_QUALITY = 0.84;

/** A photo that is being framed; whoever gets one releases it. */
export interface UCardBackgroundSource {
  /** A reduced preview. */
  uri: string;
  /** Of the photo itself. */
  width: number;
  height: number;
  renderCrop: (crop: UCardBackgroundCrop) => Promise<SavedDesignImage>;
  release: () => void;
}

/** Null when the user picks nothing; fails with a `UCardBackgroundInputError`. */
export async function pickUCardDesignBackground(): Promise<UCardBackgroundSource | null> {
  // Stays null until the picker has answered, so a failure of the picker itself leaves nothing to
  // discard.
  let pickedUri: string | null = null;
  try {
    const picked = await media.pickImage();
    if (!picked) return null;
    pickedUri = picked.uri;
    const fault = findSourceFault(picked);
    if (fault) throw new UCardBackgroundInputError(fault);
    const preview = await makePreview(picked.uri);
    return createSource(picked.uri, preview);
  } catch (error) {
    if (pickedUri) await discardPickedSource(pickedUri);
    throw toInputError(error);
  }
}

interface Preview {
  uri: string;
  width: number;
  height: number;
}

async function makePreview(uri: string): Promise<Preview> {
  const photo = await pictureEditor.draw(uri);
  let reduced: Picture | null = null;
  try {
    const { width, height } = photo;
    // Refuses a photo that is too small however it is turned.
    initialUCardBackgroundRotation(width, height);
    // Only the longer side is given: a 4000 × 3000 photo is drawn with a width of 1400, a 3000 ×
    // 4000 one with a height of 1400.
    if (Math.max(width, height) > PREVIEW_SIDE) {
      const side = width >= height ? 'width' : 'height';
      reduced = await pictureEditor.draw(photo, { resize: { [side]: PREVIEW_SIDE } });
    }
    const file = await (reduced ?? photo).save('jpeg', PREVIEW_QUALITY);
    // The size is the photo's, not the preview file's, since crops are checked and cut in the
    // photo's pixels.
    return { uri: file.uri, width, height };
  } finally {
    photo.release();
    reduced?.release();
  }
}

function createSource(pickedUri: string, preview: Preview): UCardBackgroundSource {
  let isReleased = false;
  let isRendering = false;
  return {
    ...preview,
    renderCrop: async (crop) => {
      if (isReleased || isRendering) throw new UCardBackgroundInputError('invalid');
      isRendering = true;
      try {
        const background = await renderBackground(pickedUri, preview, crop);
        // A release during the render voids its result, so nobody receives a background from a
        // photo they gave up.
        if (isReleased) throw new UCardBackgroundInputError('invalid');
        return background;
      } catch (error) {
        throw toInputError(error);
      } finally {
        isRendering = false;
        // `release` leaves the photo in place while a render runs, so its removal falls to this
        // step.
        if (isReleased) await discardPickedSource(pickedUri);
      }
    },
    release: () => {
      if (isReleased) return;
      isReleased = true;
      void discardTemporary(preview.uri);
      // A running render still reads the photo.
      if (!isRendering) void discardPickedSource(pickedUri);
    },
  };
}

function toInputError(error: unknown): UCardBackgroundInputError {
  if (error instanceof UCardBackgroundInputError) return error;
  return new UCardBackgroundInputError('invalid', { cause: error });
}
