import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { recordText } from '../../messaging-kit/recordText';

/** By which the user's own posts and comments are known; empty until his profile has come. */
export function useCurrentSocialUid(): string {
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  const profile = useNativeImSelector(({ profiles }) => profiles.get(userId));
  useNativeImProfilesOf(userId ? [userId] : []);
  return recordText(profile, 'invitationCode') || recordText(profile, 'socialUid');
}
