/*
 * Shows a row of three dots that swell one after another for as long as they are mounted. Each dot
 * runs its own endless animation, and the row only hands out the colours and delays of 0, 200 and
 * 400 ms.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

const COLORS = ['#9333ea', '#b347d4', '#ec4899'];
const STAGGER_MS = 200;
const SWELL = { duration: 400, easing: Easing.inOut(Easing.ease) };
const REST = { duration: 200 };

export function ScanDots() {
  return (
    <View style={styles.row} aria-hidden>
      {COLORS.map((color, i) => (
        <Dot key={color} color={color} delay={i * STAGGER_MS} />
      ))}
    </View>
  );
}

function Dot({ color, delay }: { color: string; delay: number }) {
  const swell = useSharedValue(0);
  useEffect(() => {
    // One beat lasts 400 + 400 + 200 = 1000 ms.
    const beat = withSequence(withTiming(1, SWELL), withTiming(0, SWELL), withTiming(0, REST));
    // The delay stands outside the repeat, so it applies once and the dots keep their offset.
    // Inside, it would lengthen each dot's beat differently.
    swell.set(withDelay(delay, withRepeat(beat, -1)));
    return () => cancelAnimation(swell);
  }, [swell, delay]);
  const style = useAnimatedStyle(() => ({
    opacity: 0.2 + 0.8 * swell.get(),
    transform: [{ scale: 0.8 + 0.2 * swell.get() }],
  }));
  return <Animated.View style={[styles.dot, { backgroundColor: color }, style]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  dot: { width: 5, height: 5, borderRadius: 2.5 },
});
