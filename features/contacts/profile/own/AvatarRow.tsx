/*
 * Draws the settings row that shows the user's picture with a small camera badge. A press starts
 * the editor's pickAvatar, and the picked image comes back in the draft, which the row shows ahead
 * of the stored portrait. The row only displays that draft; saving or dropping it is left to other
 * controls on the same editor.
 */
import '@/ui/i18n/messages/profileEditing';
import Camera from 'lucide-react-native/icons/camera';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { SETTINGS_MENU_TITLE_TEXT_STYLE } from '@/ui/page/settingsMenuMetrics';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import type { ProfileEditorView } from './useProfileEditor';

/** The picture, or the one that is about to take its place; a press chooses another. */
export function AvatarRow({ page }: { page: ProfileEditorView }) {
  const t = useT();
  const { rowStyle } = useSettingsMenuTypography();
  const { primaryBorder, onGradient } = useBrandTokens();
  // The draft picture goes before the stored portrait. The address uses || rather than ??, so an
  // empty profile address also gives way to selectedAddress. The row can't be pressed while the
  // draft is saving, picking or naming, which keeps a second picker from starting in the middle of
  // one of these.
  const { profile, selectedAddress, editor, draft } = page;
  return (
    <Pressable
      accessibilityLabel={t('imProfile.changeAvatar')}
      disabled={draft.isSaving || draft.isPicking || draft.isNaming}
      className="flex-row items-center gap-[12px] active:opacity-70"
      style={rowStyle}
      onPress={() => void editor.pickAvatar()}
    >
      <Text className="min-w-0 flex-1 text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
        {t('imProfile.avatar')}
      </Text>
      <View>
        <ImAvatar
          uri={draft.avatar?.uri ?? profile.portraitUri}
          name={profile.name}
          fallbackAddress={profile.address || selectedAddress}
          size={46}
        />
        <View
          className="absolute h-[18px] w-[18px] items-center justify-center rounded-full"
          style={{ right: -4, bottom: -4, backgroundColor: primaryBorder }}
        >
          <Icon as={Camera} size={10} color={onGradient} />
        </View>
      </View>
      <SettingsMenuChevron />
    </Pressable>
  );
}
