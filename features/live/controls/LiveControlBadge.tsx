/*
 * Draws a small count bubble, placed absolutely so that it sticks out past the top right corner of
 * its parent.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';

/**
 * 99 is shown as it is, 100 becomes "99+".
 */
const MOST = 99;

/** How many wait, at the corner of a control; nothing for none. */
export function LiveControlBadge({ count }: { count: number }) {
  // Also covers a negative count.
  if (count <= 0) return null;
  return (
    <View className="bg-error-500" style={styles.badge}>
      <Text bold className="text-[9px] leading-[12px]" style={{ color: '#ffffff' }}>
        {count > MOST ? `${MOST}+` : count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 16,
    height: 16,
    borderRadius: 8,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
