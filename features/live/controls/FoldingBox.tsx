/*
 * Folds its children away and back by animating height and opacity together. The content reports
 * its own height on layout, and an effect starts both animations anew when that height or the fold
 * changes.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { CoverableView } from '@/ui/toolkit/layers/CoverableView';

interface FoldingBoxProps {
  isFolded: boolean;
  children: ReactNode;
}

/**
 * In milliseconds: the fade ends 50 before the height settles.
 */
const HEIGHT_MS = 220;
const OPACITY_MS = 170;

/** As high as its content, or folded away: then neither touch nor screen reader gets in. */
export function FoldingBox({ isFolded, children }: FoldingBoxProps) {
  // Zero until the first layout, so an open box grows from nothing. The content is placed
  // absolutely, so the shrinking frame clips it without changing the height measured here.
  const [height, setHeight] = useState(0);
  const shownHeight = useSharedValue(0);
  const opacity = useSharedValue(isFolded ? 0 : 1);
  useEffect(() => {
    shownHeight.set(withTiming(isFolded ? 0 : height, { duration: HEIGHT_MS }));
    opacity.set(withTiming(isFolded ? 0 : 1, { duration: OPACITY_MS }));
  }, [shownHeight, opacity, isFolded, height]);
  const style = useAnimatedStyle(() => ({ height: shownHeight.get(), opacity: opacity.get() }));
  return (
    <Animated.View
      pointerEvents={isFolded ? 'none' : 'auto'}
      style={[{ overflow: 'hidden' }, style]}
    >
      <CoverableView isCovered={isFolded}>
        <View
          style={{ position: 'absolute', left: 0, right: 0, top: 0 }}
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        >
          {children}
        </View>
      </CoverableView>
    </Animated.View>
  );
}
