/*
 * Turns touches into transforms for one video: frameStyle places a thumbnail, and pictureStyle
 * pans and scales an enlarged picture. Drag and pinch may run together and write shared values,
 * which the animated styles read without a React render. Movement and zoom pass through the bounds
 * of videoMotion, while the layout effects place the thumbnail again and undo the zoom when the
 * area or the role of the picture changes.
 */
import { useLayoutEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import {
  boundedPan,
  boundedScale,
  boundedThumbnail,
  isDrag,
  placedThumbnail,
  type VideoArea,
} from './videoMotion';

/** Below this an enlarged picture snaps back. */
const SNAP_SCALE = 1.01;
/**
 * Doubles as the mark of a thumbnail not yet placed, because placedThumbnail takes 0 as unset.
 */
const NOWHERE = { x: 0, y: 0 };

/**
 * Moves a thumbnail by one finger, and an enlarged picture too; two fingers enlarge it. Nothing is taken
 * over before a finger moves, so that presses reach what lies within.
 */
export function useVideoMotion(area: VideoArea, isSmall: boolean, isZoomable: boolean) {
  const { width, height, top, bottom } = area;
  const position = useSharedValue(NOWHERE);
  const pan = useSharedValue(NOWHERE);
  const scale = useSharedValue(1);
  const startScale = useSharedValue(1);
  const firstTouch = useSharedValue(NOWHERE);

  useLayoutEffect(() => {
    // Before the first layout there is no place to keep.
    if (!isSmall || width === 0) return;
    position.set(placedThumbnail({ width, height, top, bottom }, position.get()));
  }, [position, isSmall, width, height, top, bottom]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them begins anew.
  useLayoutEffect(() => {
    // Top and bottom are not among the dependencies, so controls that change their height leave
    // the zoom alone.
    scale.set(1);
    pan.set(NOWHERE);
  }, [scale, pan, isSmall, width, height]);

  const drag = Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(({ allTouches: [touch] }) => {
      if (touch) firstTouch.set({ x: touch.absoluteX, y: touch.absoluteY });
    })
    .onTouchesMove(({ allTouches: [touch] }, manager) => {
      // At scale 1 a large picture has no room to pan, so the drag isn't activated.
      if (!touch || (!isSmall && scale.get() <= 1)) return;
      const point = { x: touch.absoluteX, y: touch.absoluteY };
      if (isDrag(firstTouch.get(), point)) manager.activate();
    })
    .onChange(({ changeX, changeY, numberOfPointers }) => {
      if (isSmall) {
        const { x, y } = position.get();
        position.set(boundedThumbnail(area, { x: x + changeX, y: y + changeY }));
      } else if (numberOfPointers === 1) {
        const { x, y } = pan.get();
        pan.set(boundedPan(area, scale.get(), { x: x + changeX, y: y + changeY }));
      }
    });
  const pinch = Gesture.Pinch()
    .enabled(isZoomable && !isSmall)
    .onStart(() => startScale.set(scale.get()))
    .onUpdate((event) => {
      scale.set(boundedScale(startScale.get() * event.scale));
      // Zooming out narrows the room to pan: at a width of 400, a pan of 200 fits scale 2, but
      // scale 1.5 allows only 100.
      pan.set(boundedPan(area, scale.get(), pan.get()));
    })
    .onFinalize(() => {
      if (scale.get() > SNAP_SCALE) return;
      scale.set(1);
      pan.set(NOWHERE);
    });

  const frameStyle = useAnimatedStyle(() => {
    const { x, y } = isSmall ? position.get() : NOWHERE;
    return { transform: [{ translateX: x }, { translateY: y }] };
  });
  const pictureStyle = useAnimatedStyle(() => {
    const { x, y } = pan.get();
    // The translation stands before the scale so that it isn't multiplied by it; boundedPan
    // reckons in the frame's own units.
    return { transform: [{ translateX: x }, { translateY: y }, { scale: scale.get() }] };
  });
  return { gesture: Gesture.Simultaneous(drag, pinch), frameStyle, pictureStyle };
}
