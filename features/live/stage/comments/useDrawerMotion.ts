/*
 * Supplies the resize gesture and the animated styles of the comments drawer. Two shared values
 * drive them: openness runs from 0 to 1 and blends the pill's measures into the panel's, while
 * preferred keeps the height the reader has chosen. Drags and steps both write preferred through
 * drawerHeight, and the styles fit it again to the height at hand.
 */
import { useEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { DOCK_HEIGHT, drawerHeight, INITIAL_DRAWER_HEIGHT, RESIZE_STEP } from './drawerSize';

const TRANSITION = { duration: 240, easing: Easing.out(Easing.cubic) };
const DRAG_THRESHOLD = 4;

/** Docking, unfolding and dragging, all beside the app's own thread. */
export function useDrawerMotion(
  isExpanded: boolean,
  smallWidth: number,
  width: number,
  height: number,
) {
  const openness = useSharedValue(isExpanded ? 1 : 0);
  const preferred = useSharedValue(INITIAL_DRAWER_HEIGHT);
  const origin = useSharedValue(0);

  useEffect(() => {
    openness.set(withTiming(isExpanded ? 1 : 0, TRANSITION));
  }, [openness, isExpanded]);

  // origin keeps the height at the start of a drag, because translationY counts from there. Upward
  // is negative and makes the panel higher: from 112, a translation of -50 gives 162 if there is
  // room.
  const resize = Gesture.Pan()
    .activeOffsetY([-DRAG_THRESHOLD, DRAG_THRESHOLD])
    .onStart(() => origin.set(drawerHeight(preferred.get(), height)))
    .onUpdate(({ translationY }) =>
      preferred.set(drawerHeight(origin.get() - translationY, height)),
    );
  const resizeBy = (direction: 1 | -1) => {
    // Fits the stored height to the present room before the step. Otherwise, after the room has
    // shrunk, a step down could change nothing that shows.
    const next = drawerHeight(preferred.get(), height) + direction * RESIZE_STEP;
    preferred.set(drawerHeight(next, height));
  };

  const drawer = useAnimatedStyle(() => {
    const open = openness.get();
    return {
      width: interpolate(open, [0, 1], [smallWidth, width]),
      height: interpolate(open, [0, 1], [DOCK_HEIGHT, drawerHeight(preferred.get(), height)]),
      borderRadius: interpolate(open, [0, 1], [DOCK_HEIGHT / 2, 12]),
    };
  });
  const panel = useAnimatedStyle(() => ({
    height: drawerHeight(preferred.get(), height),
    opacity: interpolate(openness.get(), [0.35, 0.85], [0, 1], 'clamp'),
  }));
  // The pill is gone at 0.5 and the panel begins at 0.35, so the two fades overlap for a moment.
  const pill = useAnimatedStyle(() => ({
    opacity: interpolate(openness.get(), [0.1, 0.5], [1, 0], 'clamp'),
  }));
  return { resize, resizeBy, drawer, panel, pill };
}
