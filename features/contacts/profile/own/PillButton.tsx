/*
 * Draws a pill-shaped text button. The pill is the background of the text, not of the pressable,
 * so the touch area around it can be at least 44 high without a taller pill.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface PillButtonProps {
  label: string;
  isMain?: boolean;
  disabled: boolean;
  onPress: () => void;
}

/** A small button beside what it is about. */
export function PillButton({ label, isMain = false, disabled, onPress }: PillButtonProps) {
  const { primaryBorder, cancelText } = useBrandTokens();
  // The accent goes only to a main button that can be pressed. A disabled one takes the plain
  // colour at half opacity, so both kinds look alike then.
  const color = isMain && !disabled ? primaryBorder : cancelText;
  return (
    <Pressable
      accessibilityLabel={label}
      aria-disabled={disabled}
      disabled={disabled}
      className="min-h-[44px] justify-center px-[4px] active:opacity-70"
      onPress={onPress}
    >
      <Text
        size="sm"
        numberOfLines={1}
        className="rounded-full bg-brand-cancel-surface px-[12px] py-[5px] font-semibold"
        style={{ color, opacity: disabled ? 0.5 : 1 }}
      >
        {label}
      </Text>
    </Pressable>
  );
}
