import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

/** So near to its end a list follows what is added. */
const FOLLOW_DISTANCE = 48;

/** Keeps a list at its end, unless the reader has scrolled up. */
export function useFollowedEnd() {
  const list = useRef<ScrollView>(null);
  const follows = useRef(true);
  const offset = useRef(0);
  const jump = () => {
    if (follows.current) list.current?.scrollToEnd({ animated: false });
  };
  return {
    ref: list,
    onLayout: jump,
    onContentSizeChange: jump,
    scrollEventThrottle: 100,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
      const isNearEnd =
        layoutMeasurement.height + contentOffset.y >= contentSize.height - FOLLOW_DISTANCE;
      // What surrounds the list can take its end out of sight, too: nobody has scrolled then.
      const isScrolledUp = contentOffset.y < offset.current;
      offset.current = contentOffset.y;
      follows.current = isNearEnd || (follows.current && !isScrolledUp);
    },
  };
}
