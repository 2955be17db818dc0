/*
 * Feeds the hook scroll events by hand and counts its jumps to the end on layout.
 */
import { renderHook } from '@testing-library/react-native';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useFollowedEnd } from './useFollowedEnd';

/**
 * The content is 400 points high throughout, so an offset of 200 in a view of 200 is its end.
 */
const at = (y: number, height: number) =>
  ({
    nativeEvent: {
      contentOffset: { x: 0, y },
      layoutMeasurement: { width: 300, height },
      contentSize: { width: 300, height: 400 },
    },
  }) as NativeSyntheticEvent<NativeScrollEvent>;

test('a list that gets lower stays at its end, unless its reader has scrolled up', () => {
  const { current } = renderHook(useFollowedEnd).result;
  const scrollToEnd = jest.fn();
  current.ref.current = { scrollToEnd } as unknown as ScrollView;
  current.onScroll(at(200, 200));
  // The view has shrunk with its offset unchanged, which doesn't count as scrolling up.
  current.onScroll(at(200, 100));
  current.onLayout();
  expect(scrollToEnd).toHaveBeenCalledTimes(1);
  current.onScroll(at(300, 100));
  // 251 + 100 is 351, one short of the 352 that counts as near the end, and the offset has fallen
  // from 300: following stops.
  current.onScroll(at(251, 100));
  current.onLayout();
  expect(scrollToEnd).toHaveBeenCalledTimes(1);
  current.onScroll(at(252, 100));
  current.onLayout();
  expect(scrollToEnd).toHaveBeenCalledTimes(2);
});
