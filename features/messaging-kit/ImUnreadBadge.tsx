import { StyleSheet, View } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface ImUnreadBadgeProps {
  count: number;
  /** There may be more than `count`. */
  unknown?: boolean;
}

const MAX_COUNT = 99;
/** A single digit stands in a circle. */
const MIN_WIDTH = 18;

/** How much is unread: a number, or a dot where nobody knows it. Nothing for 0. */
export function ImUnreadBadge({ count, unknown = false }: ImUnreadBadgeProps) {
  const { errorAccent, onGradient } = useBrandTokens();
  const minWidth = MIN_WIDTH * Math.max(1, useFontScale());
  if (count <= 0) {
    return unknown ? <View style={[styles.dot, { backgroundColor: errorAccent }]} /> : null;
  }
  return (
    <View style={[styles.badge, { minWidth, backgroundColor: errorAccent }]}>
      <Text numberOfLines={1} style={[styles.count, { color: onGradient }]}>
        {count > MAX_COUNT ? `${MAX_COUNT}+` : `${count}${unknown ? '+' : ''}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  dot: { width: 8, height: 8, borderRadius: 4, flexShrink: 0 },
  badge: {
    borderRadius: 20,
    paddingVertical: 1,
    flexShrink: 0,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { fontSize: 11, lineHeight: 16, fontWeight: '600', fontVariant: ['tabular-nums'] },
});
