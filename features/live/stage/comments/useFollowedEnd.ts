import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

/** So near to its end a list follows what is added. */
const FOLLOW_DISTANCE = 48;

/** Keeps a list at its end, unless the reader has scrolled up. */
export function useFollowedEnd() {
  const list = useRef<ScrollView>(null);
  const follows = useRef(true);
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
      follows.current =
        layoutMeasurement.height + contentOffset.y >= contentSize.height - FOLLOW_DISTANCE;
    },
  };
}
