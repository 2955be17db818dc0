/*
 * Gathers the user's own ids, name, portrait, address and frame from the messaging state, with
 * fallbacks while the payload or profile is still missing.
 */
import '@/ui/i18n/messages/socialHub';
import { personName } from '@/im/model/personName';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { recordText } from '../../messaging-kit/recordText';

/** Who the user is to others; the name is never empty. */
export function useOwnSocialProfile() {
  const t = useT();
  const payload = useNativeImSelector((state) => state.payload);
  // Without a payload the profile is looked up under the empty id.
  const userId = payload?.userId ?? '';
  const profile = useNativeImSelector(({ profiles }) => profiles.get(userId));
  // The fallbacks use || so that an empty string also gives way, not just a missing value.
  return {
    userId,
    socialUid: payload?.socialUid || recordText(profile, 'socialUid'),
    name: personName(profile) || t('social.title'),
    portraitUri: recordText(profile, 'portraitUri'),
    address: recordText(profile, 'address'),
    frameKey: recordText(profile, 'selectedAvatarFrame'),
  };
}
