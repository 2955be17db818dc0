/*
 * Draws a small badge with an icon and a word for a group's owner or admin. The sender line places
 * it at the side of the row, and only in groups.
 */
import '@/ui/i18n/messages/messageCards';
import Crown from 'lucide-react-native/icons/crown';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { Text, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

/** Stands above the avatar of whoever runs the group. Its text never grows: the badge has room for no more. */
export function NativeImGroupRoleBadge({ role }: { role: 'owner' | 'admin' }) {
  // The box is fixed at 14 by 38, so the word stays on one line and shrinks to fit. For an admin,
  // the label read out has its own message key, apart from the one shown.
  const t = useT();
  const { warningText, actionIcon } = useBrandTokens();
  const isOwner = role === 'owner';
  // One colour drives the border, icon and word, and at 0.12 opacity the background as well.
  const color = isOwner ? warningText : actionIcon;
  return (
    <View
      accessible
      accessibilityLabel={t(isOwner ? 'social.groupOwner' : 'social.groupAdmin')}
      className="h-[14px] w-[38px] shrink-0 flex-row items-center justify-center gap-[1px] rounded-[4px] border"
      style={{
        borderColor: color,
        backgroundColor: rgbaFromHex(color, 0.12),
      }}
    >
      <Icon as={isOwner ? Crown : ShieldCheck} size={7} color={color} />
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        className="font-body"
        style={{ color, fontSize: 8.5, lineHeight: 11, fontWeight: '700' }}
      >
        {t(isOwner ? 'social.groupOwner' : 'social.groupAdminBadge')}
      </Text>
    </View>
  );
}
