/*
 * Draws a block whose opacity pulses through a shared value, so the animation runs without drawing
 * the component again.
 */
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Box } from './Box';
import { cn } from './cn';

const STEP = { duration: 1500, easing: Easing.bezier(0.4, 0, 0.6, 1) };

/** A breathing block in the place of something that loads; classes give it its size. */
export function Skeleton({ className }: { className: string }) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    // Rests at 1, sinks to 0.75 and comes back. It ends where it began, so the next round starts
    // without a jump.
    const cycle = withSequence(withTiming(1, STEP), withTiming(0.75, STEP), withTiming(1, STEP));
    opacity.set(withRepeat(cycle, -1));
    // The repeat count of -1 has no end, so the animation must be stopped on unmount.
    return () => cancelAnimation(opacity);
  }, [opacity]);
  const breath = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Box className={cn('overflow-hidden rounded-[6px]', className)}>
      <Animated.View style={[{ flex: 1 }, breath]}>
        <Box className="flex-1 bg-brand-safety-card-border" />
      </Animated.View>
    </Box>
  );
}
