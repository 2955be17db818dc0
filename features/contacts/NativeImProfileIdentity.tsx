/*
 * Shows the user's avatar, name and public id in one settings card, with a row below that leads to
 * their QR code. `useOwnProfile` supplies what is shown, and a missing name or address is filled
 * from the title text or the selected wallet account, so the card can also draw for a profile
 * without them. The avatar, the name and the chevron are separate press targets with one
 * destination, which keeps the copyable id beside them out of the navigation.
 */
import '@/ui/i18n/messages/messagingActions';
import { router } from 'expo-router';
import QrCode from 'lucide-react-native/icons/qr-code';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { SettingsMenuIcon } from '@/ui/page/SettingsMenuIcon';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import {
  SETTINGS_MENU_NAME_TEXT_STYLE,
  SETTINGS_MENU_ROW_MIN_HEIGHT,
  SETTINGS_MENU_TITLE_TEXT_STYLE,
} from '@/ui/page/settingsMenuMetrics';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import { NativeImCopyUid } from './profile/own/NativeImCopyUid';
import { RowDivider } from './profile/own/RowDivider';
import { useOwnProfile } from './profile/own/useOwnProfile';

/** Who the user is to others, at the top of the settings. */
export function NativeImProfileIdentity() {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  // Read for its address alone, as the avatar's second choice: an address in the profile wins, and
  // without a selected account the avatar gets `undefined`.
  const { selectedAccount } = useSelectedAccount();
  const profile = useOwnProfile();
  const label = t('imProfile.myProfile');
  // `||` rather than `??` makes an empty name fall back too; the avatar and the text then both
  // carry the title.
  const name = profile.name || label;
  const openProfile = () => router.push('/config/profile');
  // The QR row needs a public id to have a code to show: with `publicUid` set it opens
  // `/config/qr`, and with an empty one it goes to `/im` instead.
  return (
    <SettingsPageCard>
      <View className="flex-row items-center gap-[12px] p-[14px]">
        <Pressable accessibilityLabel={label} className="active:opacity-70" onPress={openProfile}>
          <ImAvatar
            userId={profile.userId}
            uri={profile.portraitUri}
            name={name}
            fallbackAddress={profile.address || selectedAccount?.address}
            frameKey={profile.frameKey}
            size={48}
          />
        </Pressable>
        <View className="min-w-0 flex-1 gap-[2px]">
          <Pressable
            className="flex-row items-center gap-[6px] active:opacity-70"
            onPress={openProfile}
          >
            <Text
              numberOfLines={1}
              className="min-w-0 shrink text-fg-primary"
              style={SETTINGS_MENU_NAME_TEXT_STYLE}
            >
              {name}
            </Text>
            {profile.isAdmin ? <Icon as={ShieldCheck} size={16} color={safetyAccent} /> : null}
          </Pressable>
          <NativeImCopyUid compact uid={profile.publicUid} />
        </View>
        <Pressable
          accessibilityLabel={label}
          className="min-h-[44px] justify-center pl-[12px] active:opacity-70"
          onPress={openProfile}
        >
          <SettingsMenuChevron />
        </Pressable>
      </View>
      <RowDivider icons />
      <ListItem
        leading={<SettingsMenuIcon as={QrCode} />}
        title={
          <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
            {t('social.qrMyCode')}
          </Text>
        }
        trailing={<SettingsMenuChevron />}
        onPress={() => router.push(profile.publicUid ? '/config/qr' : '/im')}
        style={ROW}
      />
    </SettingsPageCard>
  );
}

/**
 * The side padding of 14 equals the `p-[14px]` of the block above, so both parts of the card keep
 * the same margin. The minimum height comes from the shared menu metrics and follows them when
 * they change.
 */
const ROW = {
  minHeight: SETTINGS_MENU_ROW_MIN_HEIGHT,
  paddingHorizontal: 14,
  paddingVertical: 11,
};
