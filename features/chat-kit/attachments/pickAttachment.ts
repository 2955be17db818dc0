/*
 * Opens the picker that suits the kind and makes an attachment of the one item chosen. The size is
 * read from the file itself rather than taken from the picker.
 */
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { files } from '@/platform/files/files';
import { media } from '@/platform/media/media';
import type { PickedMedia } from '@/platform/media/types';
import type { PickedKind } from './types';

const DOCUMENT_TYPES = ['application/*', 'audio/*', 'image/*', 'text/*', 'video/*'];

/** Lets the user choose; null when they gave up. */
export async function pickAttachment(
  kind: PickedKind,
  original: boolean,
): Promise<ImAttachment | null> {
  const picked = await openPicker(kind);
  if (!picked) return null;
  // `duration` is set apart because it is converted from milliseconds and kept for films alone:
  // 8200 becomes 9 seconds.
  const { duration, ...file } = picked;
  return {
    ...file,
    kind,
    size: (await files.readSize(file.uri)) ?? undefined,
    ...(kind === 'image' && { original }),
    ...(kind === 'video' && duration && { duration: Math.ceil(duration / 1000) }),
  };
}

async function openPicker(kind: PickedKind): Promise<PickedMedia | undefined | null> {
  if (kind === 'file') return media.pickDocument(DOCUMENT_TYPES);
  // An empty list gives undefined, which the caller treats as giving up.
  return (await media.pickMedia(kind, 1))[0];
}
