/*
 * Draws a floating pill that takes the user to the latest messages and tells how many new ones
 * wait there. The caller counts and scrolls; only the wording and the placement are settled here.
 */
import '@/ui/i18n/messages/messagingChat';
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImChatLatestButtonProps {
  /** Below what the user sees. */
  newMessageCount: number;
  onPress: () => void;
}

/** Floats above what it stands in. */
export function NativeImChatLatestButton(props: NativeImChatLatestButtonProps) {
  const { newMessageCount: count, onPress } = props;
  const t = useT();
  const { actionSurface, accentHighlight, sheetBorder } = useBrandTokens();
  // One text serves as both caption and accessibility label, so the two can't drift apart: a count
  // of 3 announces new messages, a count of 0 offers to scroll down.
  const label = count > 0 ? t('social.chatNewMessages', { count }) : t('social.chatScrollToBottom');
  return (
    <View style={styles.holder}>
      <Pressable
        accessibilityLabel={label}
        className="active:opacity-70"
        style={[styles.pill, { backgroundColor: actionSurface, borderColor: sheetBorder }]}
        onPress={onPress}
      >
        <Icon as={ArrowDown} size={16} color={accentHighlight} />
        <Text style={[styles.label, { color: accentHighlight }]}>{label}</Text>
      </Pressable>
    </View>
  );
}

/**
 * A bottom of 100% puts the holder's lower edge on the upper edge of its parent, so it takes no
 * space in the layout. The holder spans the full width to centre the pill, and box-none lets
 * touches beside the pill reach the messages behind. Half the minimum height as the radius gives
 * the pill round ends.
 */
const styles = StyleSheet.create({
  holder: {
    position: 'absolute',
    right: 0,
    bottom: '100%',
    left: 0,
    zIndex: 1,
    alignItems: 'center',
    paddingBottom: 8,
    pointerEvents: 'box-none',
  },
  pill: {
    minHeight: MIN_TOUCH_TARGET_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: MIN_TOUCH_TARGET_SIZE / 2,
  },
  label: { fontSize: 12, lineHeight: 18, fontWeight: '600' },
});
