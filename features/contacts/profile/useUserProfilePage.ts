/*
 * Gathers what the profile page of one person needs: the loaded person, their name, the values
 * that can be copied, and the remark editor. Copying and the remark editor share a single error,
 * so a new action by either clears or replaces what the other left. A failure to load is kept
 * apart as loadError and isn't cleared by them.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { getImPublicUid } from '@/im/model/imQrCode';
import type { ImProfileContext } from '@/im/requests/profiles';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImUserProfile } from '@/im/session/contacts/useNativeImUserProfile';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { recordText } from '../../messaging-kit/recordText';
import { useRemarkEditor } from './useRemarkEditor';

/** All that somebody's profile page shows and does. */
export function useUserProfilePage(
  userId: string,
  context: ImProfileContext | undefined,
  fromLive: boolean,
) {
  const t = useT();
  const toast = useAppToast();
  // Without a payload this compares undefined with the id, so nobody counts as the user
  // themselves.
  const isOwn = useNativeImSelector(({ payload }) => payload?.userId === userId);
  // isCurrent and the load error are taken out of the rest, so that spreading person below passes
  // on neither under its old name.
  const {
    isCurrent,
    error: loadError,
    ...person
  } = useNativeImUserProfile(userId, context, fromLive);
  const { profile, busy } = person;
  const [error, setError] = useState<MessageKey | null>(null);
  const editor = useRemarkEditor({ userId, isLocked: busy, isCurrent, showError: setError });
  const address = recordText(profile, 'address');
  const publicUid = getImPublicUid(profile);

  const copy = async (value: string) => {
    setError(null);
    try {
      await clipboard.write(value);
      // The text is copied even if the page has moved on to somebody else; only the message about
      // it is left out.
      if (!isCurrent()) return;
      toast.show({ message: t('social.contactsUpgradeCopied'), action: 'success' });
    } catch (failure) {
      captureError(failure, { operation: 'native_im_contact_copy' });
      if (isCurrent()) setError('social.contactsUpgradeCopyFailed');
    }
  };

  // The name falls back on the address, and on the public UID when there is no address. Values
  // that are empty are dropped: somebody with only a UID gets a list of one entry.
  return {
    ...person,
    isOwn,
    name: useNativeImContactName(profile, address || publicUid),
    /** What identifies them, as far as the service tells it. */
    values: [
      { label: t('imProfile.username'), value: recordText(profile, 'socialHandle') },
      { label: t('imProfile.socialUid'), value: publicUid },
      { label: t('imProfile.walletAddress'), value: address },
    ].filter(({ value }) => value !== ''),
    copy,
    editor,
    /** Of what the user did last; told in the editor while that is open. */
    error,
    loadError,
  };
}
