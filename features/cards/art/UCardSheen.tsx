/*
 * Sweeps a slanted white band once across its parent whenever the `look` string changes, and stays
 * invisible otherwise. An effect restarts one shared value from 0 to 1, and an animated style
 * turns that value into position and opacity, scaled by the measured width.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

const RUN = { duration: 1600, easing: Easing.inOut(Easing.quad) };

/** A gleam that runs over the card each time it takes another look. */
export function UCardSheen({ look }: { look: string }) {
  // The id is used inside `url(#...)`, so the colons that React may put into it are removed.
  const gradientId = `${useId().replaceAll(':', '')}-sheen`;
  const [width, setWidth] = useState(350);
  // Starts with the first look, so that mounting alone sets off no sweep.
  const lastLook = useRef(look);
  const run = useSharedValue(0);
  useEffect(() => {
    if (lastLook.current === look) return;
    lastLook.current = look;
    // After a sweep the value rests at 1; without this reset the next one would have no distance
    // to run.
    run.set(0);
    run.set(withTiming(1, RUN));
  }, [run, look]);
  // At a width of 350 the band travels from -350 to 455, and its opacity is 0 at both ends.
  const band = useAnimatedStyle(() => ({
    opacity: interpolate(run.get(), [0, 0.2, 0.7, 1], [0, 0.5, 0.35, 0]),
    transform: [
      { translateX: interpolate(run.get(), [0, 1], [-width, 1.3 * width]) },
      { rotate: '-18deg' },
    ],
  }));
  return (
    <View
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <Animated.View style={[styles.band, { width: 0.7 * width }, band]}>
        <Svg width="100%" height="100%">
          <Defs>
            <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="0">
              <Stop offset="0" stopColor="#ffffff" stopOpacity="0" />
              <Stop offset="0.5" stopColor="#ffffff" stopOpacity="0.35" />
              <Stop offset="1" stopColor="#ffffff" stopOpacity="0" />
            </LinearGradient>
          </Defs>
          <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
        </Svg>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', left: 0, top: '-20%', bottom: '-20%' },
});
