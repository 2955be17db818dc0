/*
 * Draws the logo in front of a pulsing glow and two dashed rings, all centred on one point. Glow
 * and rings each drive a shared value with an endless repeat that starts on mount and is cancelled
 * on unmount. The whole block is hidden from screen readers.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { ZanthorelLogo } from './ZanthorelLogo';

const SIZE = 52;
const STROKE = 1.2;
const PULSE = { duration: 1200, easing: Easing.inOut(Easing.ease) };

/** The logo at work: a glow that breathes and two rings that turn against each other. */
export function ScanLogo() {
  return (
    <View style={styles.block} aria-hidden>
      <Glow />
      <Ring size={70} color="rgba(147,51,234,0.25)" turnMs={7000} turn={360} />
      <Ring size={84} color="rgba(236,72,153,0.15)" turnMs={11_000} turn={-360} />
      <ZanthorelLogo size={SIZE} />
    </View>
  );
}

function Glow() {
  const pulse = useSharedValue(0);
  useEffect(() => {
    // The last argument plays every second run backwards, so a full breath takes 2400 ms. Without
    // it the glow would jump from its largest to its smallest.
    pulse.set(withRepeat(withTiming(1, PULSE), -1, true));
    return () => cancelAnimation(pulse);
  }, [pulse]);
  // Opacity runs from 0.1 to 0.24 and scale from 1 to 1.13, so the 60 wide glow grows to 67.8.
  const style = useAnimatedStyle(() => ({
    opacity: 0.1 + 0.14 * pulse.get(),
    transform: [{ scale: 1 + 0.13 * pulse.get() }],
  }));
  return <Animated.View style={[styles.glow, style]} />;
}

interface RingProps {
  size: number;
  color: string;
  /** Degrees of one round; negative turns anticlockwise. */
  turn: number;
  /**
   * Milliseconds that one round takes.
   */
  turnMs: number;
}

function Ring({ size, color, turn, turnMs }: RingProps) {
  const angle = useSharedValue(0);
  useEffect(() => {
    // Each round restarts at 0 degrees, which looks the same as 360 or -360, so no jump shows.
    // Linear easing keeps the speed even across that seam.
    angle.set(withRepeat(withTiming(turn, { duration: turnMs, easing: Easing.linear }), -1));
    return () => cancelAnimation(angle);
  }, [angle, turn, turnMs]);
  const rotation = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  // A stroke is centred on its radius, so half of it is taken off: (70 - 1.2) / 2 = 34.4 keeps the
  // outer edge at 35, inside the drawing.
  return (
    <Animated.View style={[styles.overlaid, rotation]}>
      <Svg width={size} height={size}>
        <Circle
          cx={size / 2}
          cy={size / 2}
          r={(size - STROKE) / 2}
          stroke={color}
          strokeWidth={STROKE}
          strokeDasharray="4 5"
          fill="none"
        />
      </Svg>
    </Animated.View>
  );
}

/**
 * The block is only as large as the logo. Glow and rings are positioned absolutely, so they reach
 * beyond it without taking up room in the layout.
 */
const styles = StyleSheet.create({
  block: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  overlaid: { position: 'absolute' },
  glow: {
    position: 'absolute',
    width: 60,
    height: 60,
    borderRadius: 30,
    backgroundColor: 'rgba(147,51,234,0.13)',
  },
});
