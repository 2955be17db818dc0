/*
 * Forwards a favourite or a post to one friend and reports the outcome. The directory holds the
 * shared state: busyId locks out a second sending, and isCurrent is asked again after the awaits
 * so that a late answer changes no message on a screen that has moved on. Success shows as a
 * toast, failure as the directory's error.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingFavorites';
import { captureError } from '@/api/log/captureError';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { recordText } from '../../../messaging-kit/recordText';
import {
  isNativeImFavoriteUnavailableError,
  type SendableFavorite,
  sendNativeImSocialFavorite,
} from '../sendNativeImSocialFavorite';
import { askRecipient } from '../server/serverFavorites';
import type { FavoriteDirectory } from './FavoriteDirectory';

/** Sends favourites to friends, one at a time, without a look at their chats. */
export function useNativeImFavoriteForwarding(directory: FavoriteDirectory) {
  const t = useT();
  const { sendText, sendAttachment } = useNativeImFields('sendText', 'sendAttachment');
  const { isCurrent, getState, setBusy, setError } = directory;

  const forward = async (favorite: SendableFavorite, friend: ImRecord, isAsked: boolean) => {
    const userId = recordText(friend, 'userId');
    // The busy state is read from the directory at the moment of the press, not from the last
    // render, so a quick second press is refused. This return stands before the try, so a refused
    // press does not reach the finally and free the lock of the sending under way.
    if (!userId || getState().busyId !== null || !isCurrent()) return;
    setBusy(favorite.id);
    setError(null);
    try {
      const recipient = isAsked ? await askRecipient(favorite, userId) : userId;
      if (!isCurrent()) return;
      // The service may name somebody else; then nothing goes out, and the catch shows the general
      // failure.
      if (recipient !== userId) throw new Error('Another recipient than the chosen one');
      const sender = { isCurrent, sendText, sendAttachment };
      // False means that a send was refused, the directory was left midway or there was nothing to
      // send.
      const isSent = await sendNativeImSocialFavorite(sender, userId, favorite);
      if (!isCurrent()) return;
      // Nothing else here shows that it went out.
      if (isSent) showToast({ message: t('social.favoriteSent', { name: personName(friend) }) });
      else setError(t('social.messageSendCancelled'));
    } catch (error) {
      captureError(error, { operation: 'native_im_favorite_forward' });
      const isLost = isNativeImFavoriteUnavailableError(error);
      if (isCurrent()) {
        setError(t(isLost ? 'social.favoriteUnavailable' : 'social.favoriteSendFailed'));
      }
    } finally {
      // Runs after success, failure and the early returns inside the try, as a lock left behind
      // would block later sendings.
      setBusy(null);
    }
  };

  return {
    sendItem: (item: SendableFavorite, friend: ImRecord) => forward(item, friend, true),
    /** The service isn't asked: posts are for everybody. */
    sendPost: (post: SendableFavorite, friend: ImRecord) => forward(post, friend, false),
  };
}
