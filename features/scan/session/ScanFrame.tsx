/*
 * Works out the square in which a code is to be held and draws it as a clear window in a dimmed
 * screen. useScanFrame derives the square from the window size alone, so other components can call
 * it and line up with what ScanFrame draws.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

const MAX_SIDE = 360;
const DIM = 'rgba(0,0,0,0.6)';

/** Where the code is to be held: above the middle, so that the hints find room below. */
export function useScanFrame() {
  const { width, height } = useWindowDimensions();
  // In a window of 400 by 800 the side is 0.65 * 400 = 260, the top 400 - 130 - 120 = 150 and the
  // left 70. The side is at most 0.65 of the height, so the top stays above zero.
  const side = Math.min(MAX_SIDE, 0.65 * Math.min(width, height));
  return { side, top: height / 2 - side / 2 - 0.15 * height, left: (width - side) / 2 };
}

/** Dims everything outside the frame. */
export function ScanFrame() {
  const { side, top, left } = useScanFrame();
  // Four dim pieces surround the window without overlapping, as two half-transparent layers would
  // look darker. The flexible pieces take up the rest, and touches pass through to what lies
  // below.
  return (
    <Animated.View
      entering={FadeIn.duration(300).delay(100)}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
    >
      <View style={{ height: top, backgroundColor: DIM }} />
      <View style={{ height: side, flexDirection: 'row' }}>
        <View style={{ width: left, backgroundColor: DIM }} />
        <View style={{ width: side }}>
          <View style={[styles.corner, styles.topLeft]} />
          <View style={[styles.corner, styles.topRight]} />
          <View style={[styles.corner, styles.bottomLeft]} />
          <View style={[styles.corner, styles.bottomRight]} />
        </View>
        <View style={{ flex: 1, backgroundColor: DIM }} />
      </View>
      <View style={{ flex: 1, backgroundColor: DIM }} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', width: 20, height: 20, borderColor: '#FFFFFF', opacity: 0.7 },
  topLeft: { top: 0, left: 0, borderTopWidth: 3, borderLeftWidth: 3 },
  topRight: { top: 0, right: 0, borderTopWidth: 3, borderRightWidth: 3 },
  bottomLeft: { bottom: 0, left: 0, borderBottomWidth: 3, borderLeftWidth: 3 },
  bottomRight: { bottom: 0, right: 0, borderBottomWidth: 3, borderRightWidth: 3 },
});
