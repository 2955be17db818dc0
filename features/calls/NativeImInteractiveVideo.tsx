import type { ReactNode } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useT } from '@/ui/i18n/t';
import '@/ui/i18n/messages/interactiveVideo';
import { PromoteVideo } from './video/PromoteVideo';
import { useVideoMotion } from './video/useVideoMotion';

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
  smallWidth?: number;
  smallHeight?: number;
  promoteLabel?: string;
  /** Brings a thumbnail to the large area. */
  onPromote?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
}

/** One picture, large or as a thumbnail. It stays mounted when it changes between the two. */
export function NativeImInteractiveVideo(props: NativeImInteractiveVideoProps) {
  const { width, height, small = false, zoomable = true, top = 0, bottom = 0 } = props;
  const { smallWidth = 112, smallHeight = 168, onPromote } = props;
  const t = useT();
  const area = { width, height, top, bottom, smallWidth, smallHeight };
  const motion = useVideoMotion(area, small, zoomable);
  const frame = small ? [styles.small, { width: smallWidth, height: smallHeight }] : styles.large;
  return (
    <GestureDetector gesture={motion.gesture}>
      <Animated.View onLayout={props.onLayout} style={[frame, props.style, motion.frameStyle]}>
        <Animated.View style={[styles.picture, motion.pictureStyle]}>
          {props.children}
        </Animated.View>
        {small && onPromote ? (
          <PromoteVideo
            label={props.promoteLabel ?? t('social.videoPromote')}
            onPromote={onPromote}
          />
        ) : null}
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
    zIndex: 2,
    borderRadius: 12,
    overflow: 'hidden',
  },
  picture: { flex: 1 },
});
