/*
 * Cycles through the lines of a text, fading each out and the next in. An interval starts the
 * fade, and a timeout swaps the line once it is invisible. Both restart when the text changes and
 * stop on unmount.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';

const SHOWN_MS = 1800;
const FADE_MS = 180;

/** Shows one line of the hints at a time. */
export function RotatingHint({ hints }: { hints: string }) {
  const text = useTextTokens();
  // Only ever grows; the remainder picks the line, so with three lines position 3 shows the first
  // again.
  const [position, setPosition] = useState(0);
  const opacity = useSharedValue(1);
  const lines = hints.split('\n');

  useEffect(() => {
    if (!hints) return;
    let change: ReturnType<typeof setTimeout>;
    const rotation = setInterval(() => {
      const fade = { duration: FADE_MS };
      opacity.set(withSequence(withTiming(0, fade), withTiming(1, fade)));
      // Waits out the fade to 0, so the first swap comes at 1800 + 180 = 1980 ms.
      change = setTimeout(() => setPosition((current) => current + 1), FADE_MS);
    }, SHOWN_MS);
    // The timeout may still be pending after the interval is cleared, so both need clearing.
    return () => {
      clearInterval(rotation);
      clearTimeout(change);
    };
  }, [hints, opacity]);

  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    // A screen reader has the title; a line that keeps changing would never let it finish.
    <Animated.View style={[styles.line, fading]} aria-hidden>
      <Text className="text-center" style={[styles.text, { color: text.secondary }]}>
        {lines[position % lines.length]}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  line: { minHeight: 16 },
  text: { fontSize: 12, lineHeight: 16 },
});
