/*
 * Spins a loader glyph one full turn a second, by animating a shared angle that a style turns into
 * a rotation.
 */
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useTextTokens } from '../theme/themeContext';

export interface LoadingIconProps {
  size?: number;
  color?: string;
}

export function LoadingIcon({ size = 24, color }: LoadingIconProps) {
  const text = useTextTokens();
  const angle = useSharedValue(0);
  useEffect(() => {
    // Repeats without end and without reversing: the jump from 360 back to 0 cannot be seen.
    angle.set(withRepeat(withTiming(360, { duration: 1000, easing: Easing.linear }), -1, false));
    return () => {
      // A rerun of the effect must start from 0: from 90 it would repeat only the stretch from 90
      // to 360, with a visible jump.
      cancelAnimation(angle);
      angle.set(0);
    };
  }, [angle]);
  const rotation = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return (
    <Animated.View style={[{ width: size, height: size }, rotation]} aria-hidden>
      <LoaderCircle size={size} color={color ?? text.primary} />
    </Animated.View>
  );
}
