import { useState } from 'react';
import { Animated, Platform, useWindowDimensions, type ViewStyle } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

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
  /** Between the row and the sides of the screen: it scrolls across. */
  sideGap?: number;
}

/** A row of actions that scrolls sideways, with a hint of how far. */
export function TicketAssetActions(props: TicketAssetActionsProps) {
  const { actions, equalWidth = false, roundIcons = false, sideGap = 0 } = props;
  const { width } = useWindowDimensions();
  const scale = Math.min(1, width / FULL_WINDOW);
  const buttonWidth = 70 * scale * useFontScale();
  const [viewport, setViewport] = useState(0);
  const [content, setContent] = useState(0);
  const [offset] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
      useNativeDriver: Platform.OS !== 'web',
    }),
  );
  const overflow = Math.max(1, content - viewport);
  const thumbWidth =
    viewport > 0 && content > viewport ? Math.max(12, (viewport / content) * TRACK_WIDTH) : 40;
  const translateX = offset.interpolate({
    inputRange: [0, overflow],
    outputRange: [0, TRACK_WIDTH - thumbWidth],
    extrapolate: 'clamp',
  });
  return (
    <Box className="gap-[16px]">
      <Animated.ScrollView
        horizontal
        scrollEnabled={!equalWidth}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onLayout={(event) => setViewport(event.nativeEvent.layout.width)}
        onContentSizeChange={setContent}
        style={{ marginHorizontal: -sideGap }}
        contentContainerStyle={{
          gap: 12 * scale,
          flexGrow: equalWidth ? 1 : 0,
          paddingHorizontal: sideGap,
        }}
      >
        {actions.map(({ key, ...action }) => (
          <ActionButton
            key={key}
            {...action}
            isRound={roundIcons}
            style={equalWidth ? { flex: 1 } : { width: buttonWidth }}
          />
        ))}
      </Animated.ScrollView>
      {actions.length > 4 || content > viewport + 1 ? (
        <Box
          aria-hidden
          className="h-[4px] self-center overflow-hidden rounded-full bg-brand-safety-card-border"
          style={{ width: TRACK_WIDTH }}
        >
          <Animated.View
            style={{ width: thumbWidth, height: 4, transform: [{ translateX }] }}
            className="rounded-full bg-fg-primary"
          />
        </Box>
      ) : null}
    </Box>
  );
}

interface ActionButtonProps extends Omit<TicketAssetAction, 'key'> {
  isRound: boolean;
  style: ViewStyle;
}

function ActionButton(props: ActionButtonProps) {
  const { label, icon, disabled, onPress, isRound, style } = props;
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      className="items-center gap-[8px] active:opacity-80"
      style={[style, { opacity: disabled ? 0.45 : 1 }]}
    >
      <Box
        className={cn(
          'items-center justify-center rounded-[30px] bg-brand-action-surface',
          isRound
            ? 'h-[60px] w-[60px]'
            : 'h-[52px] w-full border-hairline border-brand-safety-card-border',
        )}
      >
        <Icon as={icon} size={24} className="text-brand-action-icon" />
      </Box>
      <Text className="text-center text-[12px] leading-[14px] text-fg-secondary">{label}</Text>
    </Pressable>
  );
}
