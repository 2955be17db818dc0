/*
 * Draws the round mark that shows whether a row is chosen.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

/** At the end of a row that can be chosen. */
export function CheckCircle({ isOn }: { isOn: boolean }) {
  const { primaryBorder, safetyCardBorder, onGradient } = useBrandTokens();
  // When on, border and fill share this color, so the circle looks solid; when off, just the
  // border shows. The border stays either way, so the row doesn't shift.
  const color = isOn ? primaryBorder : safetyCardBorder;
  return (
    <View
      style={[styles.circle, { borderColor: color, backgroundColor: isOn ? color : 'transparent' }]}
    >
      {isOn ? <Icon as={Check} size={13} color={onGradient} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
