/*
 * Shows one picture either as a full screen with a bar on top or as a window that can be dragged
 * and resized. The caller owns the mode and draws the picture through `renderVideo`; this
 * component owns the wanted width and, through `useViewerDrag`, the position. `viewerSize` turns
 * the bounds and the wanted width into the real size, which in turn limits the drag.
 */
import '@/ui/i18n/messages/liveStage';
import GripHorizontal from 'lucide-react-native/icons/grip-horizontal';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import Minus from 'lucide-react-native/icons/minus';
import PictureInPicture from 'lucide-react-native/icons/picture-in-picture-2';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { type ReactNode, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useT } from '@/ui/i18n/t';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { useViewerDrag } from './useViewerDrag';
import { ViewerAction } from './ViewerAction';
import { type ViewerArea, viewerSize } from './viewerSize';

export type LiveViewerMode = 'floating' | 'fullscreen';

interface NativeImLiveVideoViewerProps {
  mode: LiveViewerMode;
  /** The participant's. */
  name: string;
  /** Where the floating window may lie. */
  bounds: ViewerArea;
  /** What the full screen covers. */
  canvas: { readonly width: number; readonly height: number };
  /**
   * Only the full screen uses these; the floating window keeps to `bounds`.
   */
  insets: EdgeInsets;
  /**
   * Only asks for the change: nothing happens until the caller passes the new `mode`.
   */
  onChangeMode: (mode: LiveViewerMode) => void;
  onClose: () => void;
  /**
   * Called while rendering, with the exact space for the picture. The two modes place it in
   * different trees, so React mounts it anew when the mode changes.
   */
  renderVideo: (frame: { width: number; height: number; compact: boolean }) => ReactNode;
}

const INITIAL_WIDTH = 168;
const RESIZE_STEP = 32;
/**
 * Both the bar's style and the picture's height use this, so they can't drift apart.
 */
const FULLSCREEN_BAR = 48;

/** One participant's picture, lifted out of the stage. */
export function NativeImLiveVideoViewer(props: NativeImLiveVideoViewerProps) {
  const { mode, name, bounds, canvas, insets, onClose, onChangeMode } = props;
  const t = useT();
  const { pageBg } = useBrandTokens();
  // Set above the returns for both modes, so width and position survive a visit to the full
  // screen.
  const [preferredWidth, setPreferredWidth] = useState(INITIAL_WIDTH);
  const size = viewerSize(bounds, preferredWidth);
  const drag = useViewerDrag(bounds, size.maxX, size.maxY);
  // An effect event sees the latest `onClose` without a new subscription for each render.
  const closeOnBack = useEffectEvent(() => {
    onClose();
    return true;
  });
  // Subscribed before any return, so the back key closes the viewer in both modes; it doesn't lead
  // from the full screen back to the window.
  useFocusedEffect(() => subscribeBackKey(() => closeOnBack()), 'viewer');

  if (mode === 'fullscreen') {
    const width = Math.max(0, canvas.width - insets.left - insets.right);
    // A canvas 844 high with insets of 47 and 34 leaves 844 - 47 - 48 - 34 = 715. The bottom inset
    // is only taken off here and has no padding of its own.
    const height = Math.max(0, canvas.height - insets.top - FULLSCREEN_BAR - insets.bottom);
    const padding = {
      paddingTop: insets.top,
      paddingLeft: insets.left,
      paddingRight: insets.right,
    };
    // The button for the floating window is disabled while the bounds have no room for it, as
    // changing the mode would then show nothing.
    return (
      <View accessibilityViewIsModal style={[styles.layer, padding, { backgroundColor: pageBg }]}>
        <View style={styles.fullscreenBar}>
          <ViewerAction wide icon={X} label={t('common.close')} onPress={onClose} />
          <Text accessibilityRole="header" bold numberOfLines={1} className="flex-1 text-center">
            {name}
          </Text>
          <ViewerAction
            wide
            icon={PictureInPicture}
            label={t('social.liveWatchFloating')}
            text={t('social.liveWatchFloating')}
            disabled={!size.isShown}
            onPress={() => onChangeMode('floating')}
          />
        </View>
        {props.renderVideo({ width, height, compact: false })}
      </View>
    );
  }
  // The component stays mounted while the window is hidden, so the window comes back with its
  // width and position once there is room.
  if (!size.isShown) return null;
  // Counts from the width shown, not the wanted one. If 168 is wanted but 150 is shown, shrinking
  // asks for 118; from 168 it would ask for 136 and move less than a full step.
  const resize = (step: number) => setPreferredWidth(size.width + step);
  // The layer covers everything but takes no touches itself, so the stage around the window stays
  // usable. Only the title bar starts a drag, which leaves the picture and the buttons to their
  // own touches.
  return (
    <View pointerEvents="box-none" style={styles.layer}>
      <Animated.View
        style={[
          styles.window,
          { width: size.width, height: size.height, backgroundColor: pageBg },
          drag.style,
        ]}
      >
        <GestureDetector gesture={drag.gesture}>
          <View style={styles.titleBar}>
            <Icon as={GripHorizontal} size={16} />
            <Text size="sm" bold numberOfLines={1} className="shrink">
              {name}
            </Text>
          </View>
        </GestureDetector>
        <View style={{ height: size.videoHeight, backgroundColor: '#000000' }}>
          {props.renderVideo({ width: size.width, height: size.videoHeight, compact: true })}
        </View>
        <View style={styles.buttonBar}>
          <ViewerAction
            icon={Minus}
            label={t('social.liveWatchShrink')}
            disabled={size.width <= size.smallest}
            onPress={() => resize(-RESIZE_STEP)}
          />
          <ViewerAction
            icon={Plus}
            label={t('social.liveWatchEnlarge')}
            disabled={size.width >= size.largest}
            onPress={() => resize(RESIZE_STEP)}
          />
          <ViewerAction
            icon={Maximize2}
            label={t('social.liveWatchFullscreen')}
            onPress={() => onChangeMode('fullscreen')}
          />
          <ViewerAction icon={X} label={t('common.close')} onPress={onClose} />
        </View>
        <WindowOutline />
      </Animated.View>
    </View>
  );
}

/**
 * Comes last in the window, so the line lies over the picture and the bars, and lets touches
 * through.
 */
function WindowOutline() {
  const { sheetBorder } = useBrandTokens();
  return <View pointerEvents="none" style={[styles.outline, { borderColor: sheetBorder }]} />;
}

/**
 * The window starts at the layer's corner and gets its place from the drag's transform alone. Its
 * radius and the outline's must stay equal, or the line leaves the rounded edge.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 3 },
  fullscreenBar: { height: FULLSCREEN_BAR, flexDirection: 'row', alignItems: 'center' },
  window: { position: 'absolute', left: 0, top: 0, borderRadius: 12, overflow: 'hidden' },
  titleBar: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
  },
  buttonBar: { height: 36, flexDirection: 'row', alignItems: 'center' },
  outline: {
    ...StyleSheet.absoluteFill,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
