/*
 * Draws a row of icon buttons with, on request, a small track below that shows how far the row has
 * scrolled. The row writes its position into one animated value, and the track's thumb is derived
 * from that value, so scrolling needs no new render. Widths are measured only when the hint is
 * asked for; until the content has been measured, its width is estimated from the buttons.
 */
import { useState } from 'react';
import {
  Animated,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketAssetDetailVisual } from './asset-views/useTicketAssetDetailVisual';
import { useTicketTheme } from './shared/useTicketTheme';

const TRACK_WIDTH = 60;
/** The window that the sizes were drawn for. */
const FULL_WINDOW = 375;

export interface TicketAssetAction {
  key: string;
  label: string;
  icon: IconGlyph;
  disabled?: boolean;
  onPress: () => void;
}

interface TicketAssetActionsProps {
  actions: readonly TicketAssetAction[];
  /** The actions share the width, and the row doesn't scroll. */
  equalWidth?: boolean;
  roundIcons?: boolean;
  /** Shows how far the row scrolls. */
  showScrollHint?: boolean;
  /** Between the row and the sides of the screen: it scrolls across. */
  sideGap?: number;
}

/** A row of actions that scrolls sideways. */
export function TicketAssetActions(props: TicketAssetActionsProps) {
  const { actions, equalWidth = false, roundIcons = false, showScrollHint, sideGap = 0 } = props;
  const { width } = useWindowDimensions();
  // Sizes shrink on narrow windows but don't grow on wide ones: 320 gives about 0.85, while 430
  // stays at 1.
  const scale = Math.min(1, width / FULL_WINDOW);
  // The font scale widens the button along with its label. At a window of 320 and normal text the
  // button is about 59.7 wide.
  const buttonWidth = 70 * scale * useFontScale();
  const gap = 12 * scale;
  // Zero means not measured yet, which is why the checks below first ask for a viewport above 0.
  const [viewport, setViewport] = useState(0);
  const [measured, setMeasured] = useState<number | null>(null);
  // Kept in state so that row and hint share the same value for the component's whole life; a new
  // one on each render would cut the link between them.
  const [offset] = useState(() => new Animated.Value(0));
  // Made once, like the value it writes to. The native driver is left out on the web, which has
  // none.
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
      useNativeDriver: Platform.OS !== 'web',
    }),
  );
  // A row has one gap fewer than buttons: five at full size give 5 × 82 − 12 = 398.
  const content = measured ?? actions.length * (buttonWidth + gap) - gap;
  // One point of tolerance keeps a rounding difference from counting as overflow.
  const isOverflowing = viewport > 0 && content > viewport + 1;
  // The negative margin and the equal padding cancel out at rest: with a sideGap of 16 the first
  // button still lines up with the page, yet scrolled buttons reach the screen's edge. More than
  // four actions bring up the hint even when they fit.
  return (
    <View style={styles.frame}>
      <Animated.ScrollView
        horizontal
        scrollEnabled={!equalWidth}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onLayout={
          showScrollHint ? (event) => setViewport(event.nativeEvent.layout.width) : undefined
        }
        onContentSizeChange={showScrollHint ? setMeasured : undefined}
        style={{ marginHorizontal: -sideGap }}
        contentContainerStyle={{
          gap,
          flexGrow: equalWidth ? 1 : 0,
          paddingHorizontal: sideGap,
        }}
      >
        {actions.map(({ key, ...action }) => (
          <ActionButton
            key={key}
            {...action}
            isRound={roundIcons}
            style={equalWidth ? styles.share : { width: buttonWidth }}
          />
        ))}
      </Animated.ScrollView>
      {showScrollHint && (actions.length > 4 || isOverflowing) ? (
        <ScrollHint offset={offset} viewport={viewport} content={content} />
      ) : null}
    </View>
  );
}

interface ScrollHintProps {
  offset: Animated.Value;
  viewport: number;
  content: number;
}

/** Follows the row without a word to the rest of the page. */
function ScrollHint({ offset, viewport, content }: ScrollHintProps) {
  const { border, primary } = useTicketTheme();
  const isScrolling = viewport > 0 && content > viewport;
  // The thumb takes the visible share of the track: 343 of 398 gives about 51.7 of 60. It stays at
  // least 12 wide to remain visible, and is 40 when there is nothing to scroll or no measurement
  // yet.
  const thumbWidth = isScrolling ? Math.max(12, (viewport / content) * TRACK_WIDTH) : 40;
  // The full scroll distance is mapped to the free part of the track, about 8.3 in that example.
  // The minimum of 1 keeps the range rising when the content fits, and clamping holds the thumb
  // inside the track when the row bounces past its ends.
  const translateX = offset.interpolate({
    inputRange: [0, Math.max(1, content - viewport)],
    outputRange: [0, TRACK_WIDTH - thumbWidth],
    extrapolate: 'clamp',
  });
  return (
    <View aria-hidden style={[styles.track, { backgroundColor: border }]}>
      <Animated.View
        style={[
          styles.thumb,
          { width: thumbWidth, backgroundColor: primary, transform: [{ translateX }] },
        ]}
      />
    </View>
  );
}

/**
 * The key is left out because React keeps it to itself and doesn't pass it on as a prop.
 */
interface ActionButtonProps extends Omit<TicketAssetAction, 'key'> {
  isRound: boolean;
  style: ViewStyle;
}

function ActionButton(props: ActionButtonProps) {
  // The style carries the width that the row has chosen, either a fixed one or an equal share.
  const { label, icon, disabled, onPress, isRound, style } = props;
  const theme = useTicketTheme();
  const { quietBorder } = useTicketAssetDetailVisual();
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      className="active:opacity-80"
      style={[styles.button, style, { opacity: disabled ? 0.45 : 1 }]}
    >
      <View
        style={[
          isRound ? styles.disc : [styles.tile, { borderColor: quietBorder }],
          { backgroundColor: theme.surface },
        ]}
      >
        <Icon as={icon} size={25} color={theme.actionIcon} />
      </View>
      <Text
        style={[
          isRound ? styles.discLabel : styles.tileLabel,
          { color: isRound ? theme.actionLabel : theme.secondary },
        ]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A tile fills its button up to 70, so wide shares add space around it and don't stretch it. Its
 * radius of 28 exceeds half its height, which makes the ends fully round; a disc of 60 with radius
 * 30 is a circle.
 */
const styles = StyleSheet.create({
  frame: { gap: 16 },
  share: { flex: 1 },
  track: {
    width: TRACK_WIDTH,
    height: 4,
    borderRadius: 2,
    alignSelf: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  thumb: { height: 4, borderRadius: 2 },
  button: { alignItems: 'center', gap: 8 },
  tile: {
    width: '100%',
    maxWidth: 70,
    height: 52,
    borderRadius: 28,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: {
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tileLabel: { fontSize: 12, lineHeight: 14, textAlign: 'center' },
  discLabel: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
