/*
 * Keeps a picture's scale and its offset from the frame's middle in shared values, which the
 * gestures write and the animated style reads, so moving fingers need no React render. A pinch
 * notes where it began and works from there at each update, while a one-finger pan adds up small
 * changes. The offsets that gestures set pass through boundedOffset with the scale they belong to.
 */
import { useLayoutEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { boundedOffset } from './boundedOffset';

export interface Size {
  readonly width: number;
  readonly height: number;
}

const MAX_SCALE = 6;
const DOUBLE_TAP_SCALE = 3;

/** Two fingers zoom, one moves, two taps do both. All of it runs beside the app's own thread. */
export function useImageZoom(viewport: Size, fitted: Size) {
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  /** How the picture lay, and where the fingers were, when they came down. */
  const start = useSharedValue({ scale: 1, x: 0, y: 0, focalX: 0, focalY: 0 });
  const { width, height } = viewport;

  useLayoutEffect(() => {
    // Before the first layout both sides are 0 and there is nothing to put back. A later change of
    // size, as when the phone is turned, starts again unzoomed, since the old offsets were bounded
    // for another frame.
    if (!width && !height) return;
    scale.set(1);
    x.set(0);
    y.set(0);
  }, [width, height, scale, x, y]);

  const pinch = Gesture.Pinch()
    .onStart(({ focalX, focalY }) => {
      start.set({
        scale: scale.get(),
        x: x.get(),
        y: y.get(),
        focalX: focalX - width / 2,
        focalY: focalY - height / 2,
      });
    })
    .onUpdate((event) => {
      const from = start.get();
      const next = Math.min(MAX_SCALE, Math.max(1, from.scale * event.scale));
      // Taken from the limited scale, not the fingers' own: from 4 with the fingers at 2 the scale
      // stops at 6, so this is 1.5.
      const relative = next / from.scale;
      // Keeps the point under the fingers in place. Starting at scale 1 and x 0 with the fingers
      // 50 right of the middle, scale 2 gives 50 - 50 * 2 = -50.
      const nextX = event.focalX - width / 2 - (from.focalX - from.x) * relative;
      const nextY = event.focalY - height / 2 - (from.focalY - from.y) * relative;
      x.set(boundedOffset(nextX, fitted.width, width, next));
      y.set(boundedOffset(nextY, fitted.height, height, next));
      scale.set(next);
    });
  const pan = Gesture.Pan()
    .averageTouches(true)
    .onChange(({ changeX, changeY, numberOfPointers }) => {
      // With two fingers the pinch already follows their middle; as both gestures run at once, the
      // movement would count twice.
      if (numberOfPointers !== 1) return;
      x.set(boundedOffset(x.get() + changeX, fitted.width, width, scale.get()));
      y.set(boundedOffset(y.get() + changeY, fitted.height, height, scale.get()));
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd((event, isSuccess) => {
      if (!isSuccess) return;
      const next = scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE;
      // The tapped point stays put: in a frame 400 wide, a tap at 100 gives (200 - 100) * 2 = 200.
      // For scale 1 the factor is 0, which leads back to the middle.
      const nextX = (width / 2 - event.x) * (next - 1);
      const nextY = (height / 2 - event.y) * (next - 1);
      x.set(withTiming(boundedOffset(nextX, fitted.width, width, next)));
      y.set(withTiming(boundedOffset(nextY, fitted.height, height, next)));
      scale.set(withTiming(next));
    });

  /** For those who can't see where they would tap. */
  const toggle = () => {
    scale.set(withTiming(scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE));
    x.set(withTiming(0));
    y.set(withTiming(0));
  };
  // Moving stands before scaling, so x and y are in the frame's points and aren't multiplied by
  // the scale.
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  return { gesture: Gesture.Simultaneous(pinch, pan, doubleTap), style, toggle };
}
