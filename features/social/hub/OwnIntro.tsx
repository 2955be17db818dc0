/*
 * Shows the user's own avatar, name and online status. The profile comes from a hook, and an
 * effect asks the session to hydrate it; the status line looks up presence by the social uid from
 * that profile.
 */
import '@/ui/i18n/messages/messagingKit';
import '@/ui/i18n/messages/socialHub';
import { useEffect } from 'react';
import { View } from 'react-native';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { socialHomeStyles as styles } from './socialHomeStyles';
import { useNativeImOwnPresence } from './useNativeImOwnPresence';
import { useOwnSocialProfile } from './useOwnSocialProfile';

/** The user, as others see them. `frameKey` is the frame that the service has just told. */
export function OwnIntro({ frameKey }: { frameKey: string | undefined }) {
  const { primaryBorder } = useBrandTokens();
  const readState = useNativeImStateReader();
  const profile = useOwnSocialProfile();
  const { userId, name } = profile;
  // Runs again only when the reader or the user id changes. The `void` matters: without it the
  // arrow would return the call's result, which React expects to be a cleanup function or nothing.
  useEffect(() => void readState().hydrateProfiles([userId]), [readState, userId]);
  return (
    <View style={styles.intro}>
      <View style={[styles.avatarRing, { borderColor: primaryBorder }]}>
        <ImAvatar
          userId={userId}
          name={name}
          uri={profile.portraitUri}
          fallbackAddress={profile.address}
          frameKey={frameKey || profile.frameKey}
          size={52}
        />
      </View>
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <StatusLine socialUid={profile.socialUid} />
      </View>
    </View>
  );
}

function StatusLine({ socialUid }: { socialUid: string }) {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  // `online` is null while it isn't known. Then the line stays empty, unless the status is hidden,
  // which is told either way.
  const { online, hidden } = useNativeImOwnPresence(socialUid);
  // Hidden wins over the other two, so a user who is online but hidden reads the hidden text.
  const key = hidden ? 'social.onlineStatusHidden' : online ? 'social.online' : 'social.offline';
  // The colour follows `online` alone, also while the status is hidden.
  const color = online ? safetyAccent : secondary;
  return (
    <View style={styles.statusLine}>
      {hidden || online !== null ? (
        <>
          <View style={[styles.statusDot, { backgroundColor: color }]} />
          <Text style={[styles.statusText, { color }]}>{t(key)}</Text>
        </>
      ) : null}
    </View>
  );
}
