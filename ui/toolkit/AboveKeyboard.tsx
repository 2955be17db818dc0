import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

export interface AboveKeyboardProps {
  /** Stays free while there is no keyboard. */
  bottomInset: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Fills its place down to the on-screen keyboard, and follows that frame by frame. */
export function AboveKeyboard({ bottomInset, style, children }: AboveKeyboardProps) {
  // Negative: how far the keyboard has come up.
  const { height } = useReanimatedKeyboardAnimation();
  const lift = useAnimatedStyle(() => ({ paddingBottom: Math.max(bottomInset, -height.get()) }));
  return <Animated.View style={[{ flex: 1 }, style, lift]}>{children}</Animated.View>;
}
