/*
 * Draws a small amber disc with a T, sized from the icon it belongs to and placed absolutely, so
 * it takes no room in the layout of the parent.
 */
import { StyleSheet, Text, View } from 'react-native';

/** Marks the icon of a test network, at its top right corner. */
export function NetworkTestnetBadge({ size = 32 }: { size?: number }) {
  // Small icons get at least 13, so that the letter stays readable: 32 gives 12 and is raised to
  // 13, while 100 gives 38.
  const diameter = Math.max(13, Math.round(size * 0.38));
  // Negative, so the badge hangs over the corner: 13 gives -4 and 38 gives -12. A parent that
  // clips its content would cut it off.
  const shift = -Math.round(diameter * 0.32);
  return (
    <View
      style={[
        styles.badge,
        {
          width: diameter,
          height: diameter,
          borderRadius: diameter / 2,
          top: shift,
          right: shift,
        },
      ]}
    >
      <Text
        allowFontScaling={false}
        style={[
          styles.letter,
          { fontSize: Math.max(8, Math.round(diameter * 0.62)), lineHeight: diameter },
        ]}
      >
        T
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F59E0B',
    borderWidth: 1.5,
    borderColor: 'rgba(255,255,255,0.95)',
    boxShadow: '0 1px 1.4px rgba(0,0,0,0.3)',
  },
  letter: {
    color: '#FFFFFF',
    fontWeight: '900',
    textAlign: 'center',
    includeFontPadding: false,
    paddingBottom: 1,
  },
});
