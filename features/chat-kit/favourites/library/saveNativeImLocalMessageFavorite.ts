/*
 * Turns a sent message into an entry of the local favourites. Text is stored straight away, while
 * media is first acquired as a file, described and then saved with its attachment. The isCurrent
 * check goes down into each step, so a caller who has left gets undefined instead of an entry.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { acquireMessageFile } from '../acquireMessageFile';
import { nativeImFavoriteAttachmentDetails } from '../attachmentDetails';
import type { NativeImLocalLibraryItem } from './libraryRecord';
import { saveNativeImLocalLibrary } from './localLibrary';

/** Keeps a message with its file. Gives nothing once nobody waits for it any more. */
export async function saveNativeImLocalMessageFavorite(
  scope: string,
  message: NativeImMessage,
  isCurrent: () => boolean,
): Promise<NativeImLocalLibraryItem | undefined> {
  if (!isCurrent()) return undefined;
  const { recalled, system, delivery, mediaKind, legacyMedia } = message;
  const isLost = legacyMedia !== undefined && legacyMedia.status !== 'available';
  if (recalled || system || delivery !== 'sent' || mediaKind === 'voice' || isLost) {
    throw new Error('social.favoriteUnavailable');
  }
  const sourceMessageId = sourceOf(message);
  if (!mediaKind) {
    const draft = { content: message.text, sourceMessageId };
    return saveNativeImLocalLibrary(scope, 'favorites', draft, isCurrent);
  }
  const file = await acquireMessageFile(scope, message, isCurrent);
  try {
    // Checked inside the try, so that a file which arrives too late is still released.
    if (!file || !isCurrent()) return undefined;
    const { uri, address, name } = file;
    const details = nativeImFavoriteAttachmentDetails(address, name, 'favorite');
    const attachment = {
      kind: mediaKind,
      uri,
      name: name || details.name,
      mimeType: file.mimeType || details.mimeType,
      duration: message.duration,
    };
    const draft = { content: name, sourceMessageId, attachment };
    // The await holds back the finally block until the save has settled; a bare return would
    // release the file too early.
    return await saveNativeImLocalLibrary(scope, 'favorites', draft, isCurrent);
  } finally {
    file?.release();
  }
}

function sourceOf({ messageUId, conversationKind, targetId, id }: NativeImMessage): string {
  // Without a messageUId the key is built from the conversation: kind 'k', target 't' and id 7
  // give 'k:t:7'.
  return messageUId || [conversationKind, targetId, id].join(':');
}
