/*
 * Draws a button with an icon and a label, in one of two looks. Being the main action decides its
 * colours and share of the row; being busy swaps the icon for a spinner and leaves the label in
 * place.
 */
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

interface CardActionProps {
  icon: LucideIcon;
  label: string;
  /** What the card is there for: a little wider, and in colour. */
  isMain?: boolean;
  busy?: boolean;
  /**
   * Busy alone doesn't block presses, so the caller must set this too.
   */
  disabled: boolean;
  onPress: () => void;
}

/** One of the two ways out of the preview. */
export function CardAction(props: CardActionProps) {
  const { icon, label, isMain = false, busy = false, disabled, onPress } = props;
  const { primaryBorder, onGradient, cancelSurface, cancelText } = useBrandTokens();
  const color = isMain ? onGradient : cancelText;
  return (
    <Pressable
      accessibilityState={{ busy, disabled }}
      disabled={disabled}
      className="active:opacity-70"
      style={[
        styles.action,
        { flexGrow: isMain ? 1.15 : 1, backgroundColor: isMain ? primaryBorder : cancelSurface },
      ]}
      onPress={onPress}
    >
      {busy ? <Spinner size="small" color={color} /> : <Icon as={icon} size={18} color={color} />}
      <Text className="shrink font-semibold" style={[styles.label, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * With a basis of 0 the label's length doesn't decide the width. Side by side, 215 points of free
 * space are split 1.15 to 1, giving 115 to the main action and 100 to the other.
 */
const styles = StyleSheet.create({
  action: {
    flexBasis: 0,
    minHeight: MIN_TOUCH_TARGET_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 12,
  },
  label: { fontSize: 14, lineHeight: 20 },
});
