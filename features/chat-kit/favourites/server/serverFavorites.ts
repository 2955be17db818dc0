/*
 * Implements the favourite source on top of the service's requests. Saving first finds an address
 * that will last, uploading the file if need be, and then creates the entry. Sending checks what
 * the chat allows, asks the service about the recipient for private chats, and then sends through
 * a wrapper that closes the sheet. As the chat can change during a request, its permissions are
 * asked again after the awaits.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import {
  createImSocialFavoriteItem,
  deleteImSocialFavoriteItem,
  listImSocialFavoriteItems,
  prepareSendImSocialFavoriteItem,
} from '@/im/requests/favorites';
import { uploadImSocialMedia } from '@/im/requests/socialFeed';
import { acquireMessageFile } from '../acquireMessageFile';
import { nativeImFavoriteAttachmentDetails } from '../attachmentDetails';
import type { ChatFavorite, FavoriteChat, FavoriteSource } from '../chat/types';
import { buildNativeImFavoriteDraft } from '../favoriteDraft';
import { sendNativeImSocialFavorite } from '../sendNativeImSocialFavorite';
import { FAVORITE_PAGE_SIZE, parseFavoriteItem, readPage } from './favoriteRecords';

/** Favourites that the service keeps. */
export const serverFavorites: FavoriteSource = {
  list: async (_chat, offset) => {
    const answer = await listImSocialFavoriteItems(FAVORITE_PAGE_SIZE, offset);
    const { records: items, ...page } = readPage(answer, 'items', parseFavoriteItem);
    return { items, ...page };
  },

  save: async (chat, message) => {
    const address = await findAddress(chat, message);
    // Finding the address may take an upload, so the right to read is asked again before anything
    // is saved.
    if (!chat.mayRead()) return undefined;
    await createImSocialFavoriteItem({ ...buildNativeImFavoriteDraft(message, address) });
    return 'social.favoriteSaved';
  },

  send: async (chat, item) => {
    const { kind, targetId, isCurrent } = chat;
    if (!mayGo(chat, item)) return;
    // Groups skip the question and go straight to targetId.
    const recipient = kind === 'group' ? targetId : await askRecipient(item, targetId);
    if (!isCurrent()) return;
    if (recipient !== targetId) throw new Error('social.favoriteSendFailed');
    const isSent = await sendNativeImSocialFavorite(closingSender(chat), recipient, item, kind);
    // Closing here comes on top of the wrapper's own calls, so closeSheet has to bear being called
    // more than once: a text with two files can make four calls.
    if (isSent && isCurrent()) chat.closeSheet();
  },

  remove: async (_chat, { id }) => {
    await deleteImSocialFavoriteItem(id);
  },
};

/** To whom the service lets the favourite go. */
export async function askRecipient({ id }: Pick<ChatFavorite, 'id'>, targetId: string) {
  const { targetUserId } = await prepareSendImSocialFavoriteItem(id, targetId);
  // An empty answer counts as consent to the chosen recipient, so the callers' comparison fails
  // only when another one is named.
  return targetUserId || targetId;
}

/** Where the message's file can be loaded later, too; empty for a message without one. */
async function findAddress(
  { libraryScope, mayRead }: FavoriteChat,
  message: NativeImMessage,
): Promise<string> {
  const { mediaKind, mediaUri = '' } = message;
  const address = mediaUri.trim();
  if (!address || !mediaKind || mediaKind === 'voice') return '';
  // An https address is kept as it is, in whatever case the scheme is written. Others go on to the
  // upload, except that a file stops with an error.
  if (/^https:\/\//i.test(address)) return address;
  if (mediaKind === 'file') throw new Error('social.favoriteFilePending');
  // The media service's own addresses lapse.
  const file = await acquireMessageFile(libraryScope, message, mayRead);
  try {
    // The right to read may have gone while the file was being fetched; then nothing is uploaded,
    // and the finally still releases the file.
    if (!file || !mayRead()) return '';
    const type = mediaKind === 'video' ? 'video/mp4' : 'image/jpeg';
    const { url } = await uploadImSocialMedia(file.uri, type);
    if (typeof url !== 'string' || !url) throw new Error('social.favoriteSaveFailed');
    return url;
  } finally {
    file?.release();
  }
}

/**
 * One forbidden file holds back the whole favourite, so a picture and a video need leave for both
 * kinds. The name is passed empty because only the kind is used.
 */
function mayGo({ maySend, maySendFile }: FavoriteChat, { mediaUrls, content }: ChatFavorite) {
  return mediaUrls.length === 0
    ? maySend()
    : mediaUrls.every((url) =>
        maySendFile(nativeImFavoriteAttachmentDetails(url, content, '').kind),
      );
}

/** The sheet is gone before anything goes out. */
function closingSender({ sender, maySend, maySendFile, closeSheet }: FavoriteChat): typeof sender {
  // With maySend as isCurrent, the sending also stops between its parts once the chat no longer
  // allows it.
  return {
    isCurrent: maySend,
    sendText: async (...message) => {
      if (!maySend()) return false;
      closeSheet();
      return sender.sendText(...message);
    },
    sendAttachment: async (kind, targetId, attachment) => {
      // Leave for a voice attachment is asked as for a file. A refusal comes before closeSheet, so
      // this call leaves the sheet open.
      if (!maySendFile(attachment.kind === 'voice' ? 'file' : attachment.kind)) return false;
      closeSheet();
      return sender.sendAttachment(kind, targetId, attachment);
    },
  };
}
