/*
 * Keeps the window's offset in shared values and turns it into a transform, so a drag causes no
 * React render.
 */
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { type ViewerArea, viewerOffset } from './viewerSize';

const DRAG_THRESHOLD = 4;

/** Moves the floating window beside the app's own thread: the picture within isn't drawn anew. */
export function useViewerDrag(area: ViewerArea, maxX: number, maxY: number) {
  // Relative to the area's corner, and empty until the first drag.
  const stored = useSharedValue<{ x?: number; y?: number }>({});
  const origin = useSharedValue({ x: 0, y: 0 });
  const { x: left, y: top } = area;

  const gesture = Gesture.Pan()
    .minDistance(DRAG_THRESHOLD)
    .onStart(() => origin.set(viewerOffset(stored.get(), maxX, maxY)))
    .onUpdate(({ translationX, translationY }) => {
      // The translation counts from the start of the gesture, so it is added to `origin`; added to
      // `stored` it would pile up with each update.
      const { x, y } = origin.get();
      stored.set(viewerOffset({ x: x + translationX, y: y + translationY }, maxX, maxY));
    });
  const style = useAnimatedStyle(() => {
    // Limited again here, because `maxX` and `maxY` may have changed since the last drag.
    const { x, y } = viewerOffset(stored.get(), maxX, maxY);
    return { transform: [{ translateX: left + x }, { translateY: top + y }] };
  });
  return { gesture, style };
}
