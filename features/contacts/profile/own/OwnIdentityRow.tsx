/*
 * Draws a pressable row with the user's picture, name and handle, which opens the route for
 * editing the profile. It reads everything from the given profile and fills gaps with translated
 * texts, so a user without a name or handle still gets a full row.
 */
import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/messagingActions';
import { router } from 'expo-router';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import type { OwnProfile } from './useOwnProfile';

/** Who the user is to others; leads to the editor. */
export function OwnIdentityRow({ profile }: { profile: OwnProfile }) {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  // The || also replaces an empty name, and the avatar gets the same fallback. A screen reader
  // hears the edit title as the row's label instead of this name.
  const name = profile.name || t('imProfile.myProfile');
  return (
    <Pressable
      accessibilityLabel={t('imProfile.editTitle')}
      className="flex-row items-center gap-[14px] p-[14px] active:opacity-70"
      onPress={() => router.push('/im/profile/edit')}
    >
      <ImAvatar
        userId={profile.userId}
        uri={profile.portraitUri}
        name={name}
        fallbackAddress={profile.address}
        frameKey={profile.frameKey}
        size={56}
      />
      <View className="min-w-0 flex-1 gap-[2px]">
        <View className="flex-row items-center gap-[6px]">
          <Text bold numberOfLines={2} className="min-w-0 shrink text-fg-primary" style={NAME}>
            {name}
          </Text>
          {profile.isAdmin ? <Icon as={ShieldCheck} size={16} color={safetyAccent} /> : null}
        </View>
        <Text size="sm" numberOfLines={1} className="text-fg-secondary">
          {profile.handle ? `@${profile.handle}` : t('imProfile.usernameNotSet')}
        </Text>
      </View>
      <SettingsMenuChevron />
    </Pressable>
  );
}

/**
 * A name that wraps takes two lines of 24, so 48; with the handle below it, the row grows beyond
 * the picture's 56.
 */
const NAME = { fontSize: 18, lineHeight: 24 };
