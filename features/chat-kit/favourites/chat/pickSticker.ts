/*
 * Lets the user pick one picture and turns it into a draft for the sticker library, after checking
 * ending, type and size. It copies nothing; the draft still points at the picked file.
 */
import { attachmentSizePolicyError } from '@/im/model/attachmentPolicy';
import { files } from '@/platform/files/files';
import { media } from '@/platform/media/media';
import { fileExtension } from '../attachmentDetails';
import type { NativeImLocalLibraryDraft } from '../library/localLibrary';

/**
 * Decides which endings are taken, and gives the type where the picker tells none.
 */
const STICKER_TYPES: ReadonlyMap<string, string> = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['heic', 'image/heic'],
  ['heif', 'image/heif'],
]);

/** The picture that the user chose; nothing when they gave up. Fails with the key of a message. */
export async function pickSticker(
  isCurrent: () => boolean,
): Promise<NativeImLocalLibraryDraft | undefined> {
  const picked = await media.pickDocument(['image/*']);
  if (!picked || !isCurrent()) return undefined;
  const { uri, name = '' } = picked;
  const told = picked.mimeType?.toLowerCase() ?? '';
  const known = STICKER_TYPES.get(fileExtension(name));
  const isImage = told.startsWith('image/');
  // The ending must be known, and a told type mustn't contradict it: film.png as video/mp4 is
  // refused, Wave.PNG as application/octet-stream passes.
  if (!known || (told && !isImage && told !== 'application/octet-stream')) {
    throw new Error('social.stickerImageRequired');
  }
  // A size that can't be read counts as 0 and is refused like an empty file.
  const error = attachmentSizePolicyError('image', (await files.readSize(uri)) ?? 0);
  if (error) throw new Error(error);
  // A told image type wins over the ending: cat.png told as image/webp stays image/webp.
  const attachment = { kind: 'image', uri, name, mimeType: isImage ? told : known } as const;
  return { content: name, attachment };
}
