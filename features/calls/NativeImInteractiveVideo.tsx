import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { PromoteVideo } from './video/PromoteVideo';
import { useVideoMotion } from './video/useVideoMotion';
import { SMALL_HEIGHT, SMALL_WIDTH } from './video/videoMotion';

interface NativeImInteractiveVideoProps {
  /** The picture, and what lies over it. */
  children: ReactNode;
  /** The area in which it lies: for a thumbnail, all that it may cross. */
  width: number;
  height: number;
  /** A thumbnail, to be dragged about. */
  small?: boolean;
  zoomable?: boolean;
  /** What a thumbnail keeps clear of. */
  top?: number;
  bottom?: number;
  /** Brings a thumbnail to the large area. */
  onPromote?: () => void;
}

/** One picture, large or as a thumbnail. It stays mounted when it changes between the two. */
export function NativeImInteractiveVideo(props: NativeImInteractiveVideoProps) {
  const { width, height, top = 0, bottom = 0, small = false, zoomable = true, onPromote } = props;
  const motion = useVideoMotion({ width, height, top, bottom }, small, zoomable);
  return (
    <GestureDetector gesture={motion.gesture}>
      <Animated.View style={[small ? styles.small : styles.large, motion.frameStyle]}>
        <Animated.View style={[styles.picture, motion.pictureStyle]}>
          {props.children}
        </Animated.View>
        {small && onPromote ? <PromoteVideo onPromote={onPromote} /> : null}
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  large: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  small: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: SMALL_WIDTH,
    height: SMALL_HEIGHT,
    zIndex: 2,
    borderRadius: 12,
    overflow: 'hidden',
  },
  picture: { flex: 1 },
});
