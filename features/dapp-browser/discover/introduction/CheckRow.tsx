/*
 * Draws a row with a tick box and a text, pressable over its whole width. It keeps no state: a
 * press is only reported, and the tick changes when the parent passes a new value.
 */
import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface CheckRowProps {
  isTicked: boolean;
  /**
   * The parent decides what a press means; it may open something else instead of changing the
   * tick.
   */
  onPress: () => void;
  /** A text. */
  children: ReactNode;
}

export function CheckRow({ isTicked, onPress, children }: CheckRowProps) {
  const { primaryBorder, onGradient } = useBrandTokens();
  const { secondary } = useTextTokens();
  // Both cases set a border colour and the border width is fixed, so the box keeps its size when
  // ticked.
  const boxColors = isTicked
    ? { backgroundColor: primaryBorder, borderColor: primaryBorder }
    : { borderColor: secondary };
  return (
    <Pressable
      role="checkbox"
      aria-checked={isTicked}
      onPress={onPress}
      className="min-h-[44px] flex-row items-center gap-[10px] py-[6px] active:opacity-70"
    >
      <View style={[styles.box, boxColors]}>
        {isTicked ? <Icon as={Check} size={13} strokeWidth={3} color={onGradient} /> : null}
      </View>
      <Text className="flex-1 text-[14px] leading-[21px] text-fg-primary">{children}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    borderWidth: 1.5,
  },
});
