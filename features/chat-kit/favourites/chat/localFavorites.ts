/*
 * Serves a chat's favourites from the library on this phone, as the `FavoriteSource` behind
 * `ChatFavorites`. Each method passes the chat's scope and a live check to the library, which
 * fails when the check no longer holds. Errors are thrown on for the caller to report.
 */
import { localFavoriteSendError } from '../library/localFavoriteSendError';
import {
  listNativeImLocalLibrary,
  prepareNativeImLocalLibraryAttachment,
  readNativeImLocalLibraryItem,
  removeNativeImLocalLibrary,
} from '../library/localLibrary';
import { saveNativeImLocalMessageFavorite } from '../library/saveNativeImLocalMessageFavorite';
import type { FavoriteSource } from './types';

/** Favourites that this phone keeps. */
export const localFavorites: FavoriteSource = {
  list: async ({ libraryScope, isCurrent }) => {
    const items = await listNativeImLocalLibrary(libraryScope, 'favorites', isCurrent);
    // The whole library is one page, so the offset is ignored and there is never more to load.
    return { items, received: items.length, hasMore: false };
  },

  save: async ({ libraryScope, mayRead }, message) => {
    const saved = await saveNativeImLocalMessageFavorite(libraryScope, message, mayRead);
    // Gives nothing when nothing was saved, and the caller then shows no toast.
    return saved && 'social.favoriteSavedLocal';
  },

  send: async (chat, { id }) => {
    const { kind, targetId, sender, libraryScope: scope, isCurrent } = chat;
    // A `ChatFavorite` may carry its id as text, while the library compares numbers strictly: '17'
    // has to become 17.
    const item = await readNativeImLocalLibraryItem(scope, 'favorites', Number(id), isCurrent);
    const { attachment } = item;
    // The right needed depends on what is stored, so it can't be checked before the item is read.
    const mayGo = () => (attachment ? chat.maySendFile(attachment.kind) : chat.maySend());
    if (!mayGo()) return;
    // Checked before the copy is made, so a file too large to send isn't copied for nothing.
    const error = localFavoriteSendError(attachment);
    if (error) throw new Error(error);
    const prepared =
      attachment &&
      (await prepareNativeImLocalLibraryAttachment(scope, 'favorites', item.id, mayGo));
    // Copying takes time, and the right may have gone meanwhile.
    if (!mayGo()) return;
    chat.closeSheet();
    const isSent = prepared
      ? await sender.sendAttachment(kind, targetId, prepared)
      : await sender.sendText(kind, targetId, item.content);
    if (isSent) chat.closeSheet();
    else chat.tell('social.messageSendCancelled');
  },

  remove: ({ libraryScope, isCurrent }, { id }) =>
    removeNativeImLocalLibrary(libraryScope, 'favorites', Number(id), isCurrent),
};
