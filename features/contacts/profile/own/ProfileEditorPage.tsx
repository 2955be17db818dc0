/*
 * Draws the page on which users see and change their own profile, as a column of blocks: avatar,
 * nickname and username, then code, UID and wallet, then privacy, then the address book. It holds
 * no state itself. What it shows comes from the profile and the draft in the page prop, and the
 * nickname field reports back through the editor's methods, whose changes return as a new draft.
 * An error in the draft is shown once, below the blocks, whichever step caused it.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/profileEditing';
import '@/ui/i18n/messages/personalValues';
import { type Href, router } from 'expo-router';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import {
  SETTINGS_MENU_SECTION_GAP,
  SETTINGS_MENU_TITLE_TEXT_STYLE,
} from '@/ui/page/settingsMenuMetrics';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { AvatarRow } from './AvatarRow';
import { NativeImCopyUid } from './NativeImCopyUid';
import { NativeImProfileEditableField } from './NativeImProfileEditableField';
import { NativeImStrangerPrivacy } from './NativeImStrangerPrivacy';
import { ProfileBlock } from './ProfileBlock';
import { RowDivider } from './RowDivider';
import { SocialWalletRow } from './SocialWalletRow';
import type { ProfileEditorView } from './useProfileEditor';

/**
 * The caller creates the view with useProfileEditor and passes it down whole, so that the avatar
 * row and the nickname field work on the same draft.
 */
interface ProfileEditorPageProps {
  page: ProfileEditorView;
  qrRoute: Href;
  /** As the settings draw their groups. */
  asCards: boolean;
}

/**
 * Limits what can be typed into the nickname field; the editor passes on the nickname without
 * checking its length.
 */
const MAX_NICKNAME = 20;

/**
 * The two keys differ on purpose. The nickname field is keyed by scope, so a change of wallet or
 * identity status mounts it anew and drops what it held for the former one. The privacy block is
 * keyed by userKey, which leaves those two out, so it is mounted anew only for another user,
 * social identity or address.
 */
export function ProfileEditorPage({ page, qrRoute, asCards }: ProfileEditorPageProps) {
  const t = useT();
  const { rowStyle } = useSettingsMenuTypography();
  const { errorAccent } = useBrandTokens();
  // The profile is what messaging knows now, and the draft is what the user is changing. The
  // nickname field is disabled while the draft holds an avatar or is being saved, so that a
  // picture and a name are not edited at once.
  const { profile, scope, userKey, editor, draft } = page;
  return (
    <View style={{ gap: SETTINGS_MENU_SECTION_GAP }}>
      <ProfileBlock asCard={asCards}>
        <AvatarRow page={page} />
        <RowDivider />
        <NativeImProfileEditableField
          key={scope}
          label={t('imProfile.nickname')}
          value={profile.name}
          placeholder={t('imProfile.nicknamePlaceholder')}
          maxLength={MAX_NICKNAME}
          editing={draft.isNaming}
          disabled={draft.isSaving || draft.avatar !== null}
          onStart={editor.startNaming}
          onFinish={editor.endNaming}
          onSave={editor.saveNickname}
        />
        <RowDivider />
        <View className="flex-row items-center gap-[12px]" style={rowStyle}>
          <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
            {t('imProfile.username')}
          </Text>
          <Text
            numberOfLines={1}
            className={cn(
              'min-w-0 flex-1 text-right',
              profile.handle ? 'text-fg-primary' : 'text-fg-muted',
            )}
            style={SETTINGS_MENU_TITLE_TEXT_STYLE}
          >
            {profile.handle ? `@${profile.handle}` : t('imProfile.usernameNotSet')}
          </Text>
        </View>
      </ProfileBlock>
      <ProfileBlock asCard={asCards}>
        <LinkRow label={t('social.qrMyCode')} onPress={() => router.push(qrRoute)} />
        <RowDivider />
        <View style={rowStyle}>
          <NativeImCopyUid
            variant="detail"
            uid={profile.publicUid}
            label={t('imProfile.uidInvitationCode')}
          />
        </View>
        <RowDivider />
        <SocialWalletRow address={profile.address} />
      </ProfileBlock>
      <ProfileBlock asCard={asCards}>
        <NativeImStrangerPrivacy key={userKey} />
      </ProfileBlock>
      <ProfileBlock asCard={asCards}>
        <LinkRow
          label={t('config.addressBook')}
          onPress={() => router.push('/address-book/list')}
        />
      </ProfileBlock>
      {draft.error ? (
        <Text
          size="sm"
          accessibilityRole="alert"
          className="px-[16px]"
          style={{ color: errorAccent }}
        >
          {draft.error}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * A row that only leads elsewhere. The label takes the free width and may shrink below its text's
 * width, which keeps the chevron at the right edge.
 */
function LinkRow({ label, onPress }: { label: string; onPress: () => void }) {
  const { rowStyle } = useSettingsMenuTypography();
  return (
    <Pressable
      className="flex-row items-center gap-[12px] active:opacity-70"
      style={rowStyle}
      onPress={onPress}
    >
      <Text className="min-w-0 flex-1 text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
        {label}
      </Text>
      <SettingsMenuChevron />
    </Pressable>
  );
}
