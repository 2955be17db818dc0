import { StyleSheet, View } from 'react-native';
import { useDoubleTapPause } from './useDoubleTapPause';

/** Lies for a moment over what a tap has uncovered: the second tap of a double tap isn't meant for it. */
export function DoubleTapShield() {
  const isNeeded = useDoubleTapPause();
  return isNeeded ? <View testID="double-tap-shield" style={StyleSheet.absoluteFill} /> : null;
}
