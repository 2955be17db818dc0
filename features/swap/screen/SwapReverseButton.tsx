/*
 * Draws a square icon button that shrinks while it is held and turns its arrow on every press.
 * Scale and angle are shared values read by the animated styles, so neither movement needs a React
 * render. The parent learns of a press through `onReverse` alone and decides what reversing means;
 * `disabled` blocks the press and dims the border and arrow.
 */
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down';
import { useRef } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

const PRESS = { duration: 110 };
const TURN = { duration: 220 };

interface SwapReverseButtonProps {
  label: string;
  disabled: boolean;
  onReverse: () => void;
}

/** Its arrow turns half a circle further with every press. */
export function SwapReverseButton({ label, disabled, onReverse }: SwapReverseButtonProps) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  const scale = useSharedValue(1);
  const rotation = useSharedValue(0);
  // Counts presses instead of reading the angle back: a press in the middle of a turn still aims
  // at a whole multiple of 180, so the arrow cannot come to rest askew.
  const turns = useRef(0);
  const squareStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const arrowStyle = useAnimatedStyle(() => ({
    transform: [{ rotate: `${rotation.get()}deg` }],
  }));
  return (
    <Pressable
      testID="swap-reverse"
      accessibilityLabel={label}
      disabled={disabled}
      onPressIn={() => scale.set(withTiming(0.93, PRESS))}
      onPressOut={() => scale.set(withTiming(1, PRESS))}
      onPress={() => {
        onReverse();
        turns.current += 1;
        // The target grows as 180, 360, 540, so the arrow keeps turning the same way; switching
        // between 0 and 180 would turn it back on every second press.
        rotation.set(withTiming(turns.current * 180, TURN));
      }}
      className="h-[44px] w-[44px] items-center justify-center"
    >
      <Animated.View
        style={[
          {
            width: 38,
            height: 38,
            alignItems: 'center',
            justifyContent: 'center',
            borderRadius: 12,
            borderWidth: 1,
            borderColor: disabled ? brand.sheetBorder : brand.primaryBorder,
            backgroundColor: brand.actionSurface,
          },
          squareStyle,
        ]}
      >
        <Animated.View style={arrowStyle}>
          <Icon as={ArrowUpDown} color={disabled ? text.secondary : brand.accentHighlight} />
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
}
