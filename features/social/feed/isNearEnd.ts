/*
 * Tells whether the visible bottom edge is at most `distance` above the content's end.
 */
import type { NativeScrollEvent } from 'react-native';

export function isNearEnd(event: NativeScrollEvent, distance: number): boolean {
  const { layoutMeasurement, contentOffset, contentSize } = event;
  return layoutMeasurement.height + contentOffset.y >= contentSize.height - distance;
}
