import '@/ui/i18n/messages/tabs';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImUnreadBadge } from '../../messaging-kit/ImUnreadBadge';

interface NativeImContactActionRowProps {
  icon: IconGlyph;
  title: string;
  count?: number;
  /** How much is new. */
  badge?: number;
  /** The last one of its card has no line under it. */
  last?: boolean;
  onPress: () => void;
}

const MIN_HEIGHT = 56;
const TEXT_HEIGHT = 46;

/** Leads from the contacts to one of their lists. */
export function NativeImContactActionRow(props: NativeImContactActionRowProps) {
  const { icon, title, count, badge = 0, last = false, onPress } = props;
  const t = useT();
  const mode = useThemeTokenMode();
  const { accentHighlight, sheetBorder } = useBrandTokens();
  const minHeight = Math.max(MIN_HEIGHT, TEXT_HEIGHT * useFontScale());
  return (
    <Pressable
      accessibilityLabel={count === undefined ? title : `${title} (${count})`}
      accessibilityHint={badge > 0 ? t('social.contactsUnread', { count: badge }) : undefined}
      className="flex-row items-center gap-[12px] px-[14px] active:opacity-70"
      style={{ minHeight }}
      onPress={onPress}
    >
      <View className="h-[32px] w-[32px] items-center justify-center">
        <View
          style={[
            StyleSheet.absoluteFill,
            styles.tile,
            { backgroundColor: accentHighlight, opacity: mode === 'dark' ? 0.14 : 0.1 },
          ]}
        />
        <Icon as={icon} size={20} color={accentHighlight} />
      </View>
      <Text className="min-w-0 flex-1">{title}</Text>
      {count === undefined ? null : (
        <Text size="sm" className="text-fg-muted">
          {count}
        </Text>
      )}
      <ImUnreadBadge count={badge} />
      <Icon as={ChevronRight} size={16} className="text-fg-muted" />
      {last ? null : <View style={[styles.divider, { backgroundColor: sheetBorder }]} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: 10 },
  divider: {
    position: 'absolute',
    left: 58,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
});
