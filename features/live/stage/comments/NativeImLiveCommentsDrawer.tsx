/*
 * Shows the comments of a video room in one box that changes between a small pill and a panel.
 * drawerForm first decides on the form from the open flag and the room at hand, then
 * useDrawerMotion moves box, panel and pill towards it. Panel and pill stay mounted together while
 * the drawer shows, one over the other in the lower right corner, and the one not in use is
 * covered and takes no touches. The open flag belongs to the caller, who hears of presses through
 * onOpen and onClose.
 */
import '@/ui/i18n/messages/liveStage';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { CoverableView } from '@/ui/toolkit/layers/CoverableView';
import { Pressable } from '@/ui/toolkit/Pressable';
import { DOCK_HEIGHT, dockWidth, drawerForm } from './drawerSize';
import {
  NativeImLiveCommentsOverlay,
  type NativeImLiveCommentsOverlayProps,
} from './NativeImLiveCommentsOverlay';
import { useDrawerMotion } from './useDrawerMotion';

/**
 * The drawer sets presentation itself, so callers can't pass it.
 */
interface NativeImLiveCommentsDrawerProps
  extends Omit<NativeImLiveCommentsOverlayProps, 'presentation'> {
  /**
   * A wish rather than the outcome: below 96 points of height an open drawer still shows as a
   * pill.
   */
  open: boolean;
  availableWidth: number;
  availableHeight: number;
  onOpen: () => void;
  onClose: () => void;
}

/** The comments of a room with pictures: a pill at the lower edge, or a panel to be resized. */
export function NativeImLiveCommentsDrawer(props: NativeImLiveCommentsDrawerProps) {
  const { open, availableWidth, availableHeight, onOpen, onClose, ...comments } = props;
  const t = useT();
  const { pageBg, sheetBorder } = useBrandTokens();
  const form = drawerForm(open, availableWidth, availableHeight);
  const isExpanded = form === 'expanded';
  // The pill widens with the reader's font size: 84 points at a scale of 1, 126 at 1.5, but no
  // more than the width at hand.
  const pillWidth = dockWidth(availableWidth, useFontScale());
  const motion = useDrawerMotion(isExpanded, pillWidth, availableWidth, availableHeight);
  // Has to stay below the hooks, since React needs the same ones in the same order in each render.
  // As the component stays mounted while hidden, the height chosen by dragging is still there when
  // the drawer comes back.
  if (form === 'hidden') return null;
  // The panel has its full width from the start, so its lines don't wrap anew while the box
  // unfolds. Touches follow the form and not the opacity: they go over to the other part at once,
  // before the fade is done. The increment and decrement actions let a screen reader resize the
  // panel by steps, without a drag.
  return (
    <Animated.View
      style={[
        styles.drawer,
        { backgroundColor: rgbaFromHex(pageBg, 0.85), borderColor: sheetBorder },
        motion.drawer,
      ]}
    >
      <Animated.View
        pointerEvents={isExpanded ? 'auto' : 'none'}
        style={[styles.panel, { width: availableWidth }, motion.panel]}
      >
        <CoverableView isCovered={!isExpanded} style={styles.fill}>
          <View style={styles.header}>
            <GestureDetector gesture={motion.resize}>
              <View
                accessible
                accessibilityRole="adjustable"
                accessibilityLabel={t('social.liveResizeComments')}
                accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
                onAccessibilityAction={({ nativeEvent }) =>
                  motion.resizeBy(nativeEvent.actionName === 'increment' ? 1 : -1)
                }
                style={styles.handle}
              >
                <View style={[styles.grip, { backgroundColor: sheetBorder }]} />
                <Text size="xs" bold>
                  {t('social.liveCommentsTitle')}
                </Text>
              </View>
            </GestureDetector>
            <Pressable
              accessibilityLabel={t('social.liveHideComments')}
              onPress={onClose}
              style={styles.collapse}
            >
              <Icon as={ChevronDown} size={18} />
            </Pressable>
          </View>
          <NativeImLiveCommentsOverlay {...comments} presentation="video" />
        </CoverableView>
      </Animated.View>
      <Animated.View
        pointerEvents={isExpanded ? 'none' : 'auto'}
        style={[styles.pill, { width: pillWidth }, motion.pill]}
      >
        <CoverableView isCovered={isExpanded} style={styles.fill}>
          <Pressable
            accessibilityLabel={t('social.liveShowComments')}
            onPress={onOpen}
            style={styles.pillButton}
          >
            <Icon as={MessageCircle} size={15} />
            <Text size="xs" numberOfLines={1} className="shrink">
              {t('social.liveCommentsTitle')}
            </Text>
          </Pressable>
        </CoverableView>
      </Animated.View>
    </Animated.View>
  );
}

/**
 * The drawer is tied to the right and lower edges, so it grows up and to the left. Its hidden
 * overflow matters: panel and pill keep their own widths, and the box cuts off what doesn't fit
 * yet.
 */
const styles = StyleSheet.create({
  drawer: {
    position: 'absolute',
    right: 0,
    bottom: 3,
    zIndex: 3,
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
  },
  panel: { position: 'absolute', right: 0, bottom: 0 },
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center' },
  handle: { flex: 1, minHeight: 36, justifyContent: 'flex-end', paddingHorizontal: 12, gap: 5 },
  grip: { alignSelf: 'center', width: 32, height: 4, borderRadius: 2 },
  collapse: { width: 44, height: 36, alignItems: 'center', justifyContent: 'center' },
  pill: { position: 'absolute', right: 0, bottom: 0, height: DOCK_HEIGHT },
  pillButton: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 4,
  },
});
