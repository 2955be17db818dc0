import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface BannerProps {
  icon: IconGlyph;
  text: string;
  /** What a screen reader says instead of the text. */
  label?: string;
  onPress: () => void;
  /** Stands at the end of the line. */
  children?: ReactNode;
}

/** One line above the messages of a group; all of it is a button. */
export function Banner({ icon, text, label = text, onPress, children }: BannerProps) {
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      className="flex-row items-center gap-[8px] bg-brand-cancel-surface px-[16px] active:opacity-70"
      style={bannerStyles.line}
      onPress={onPress}
    >
      <Icon as={icon} size={16} color={secondary} />
      <Text numberOfLines={1} className="min-w-0 flex-1" style={bannerStyles.text}>
        {text}
      </Text>
      {children}
    </Pressable>
  );
}

export const bannerStyles = StyleSheet.create({
  line: { minHeight: MIN_TOUCH_TARGET_SIZE },
  text: { fontSize: 13, lineHeight: 19 },
  small: { fontSize: 12, lineHeight: 18 },
});
