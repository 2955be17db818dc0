/*
 * Draws one option of a single choice as a chip that acts as a radio button. The caller keeps the
 * selection: a press only calls onPress, and the border and text colours follow `selected`.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ucardStyles } from './ucardStyles';

interface UCardChoiceProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  /**
   * Blocks presses, dims the chip and is also reported to screen readers.
   */
  disabled?: boolean;
}

export function UCardChoice({ label, selected, onPress, disabled = false }: UCardChoiceProps) {
  const brand = useBrandTokens();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ checked: selected, disabled }}
      disabled={disabled}
      onPress={onPress}
      className={cn(ucardStyles.chip, disabled && 'opacity-50')}
      style={{ borderColor: selected ? brand.primaryBorder : brand.sheetBorder }}
    >
      <Text className={cn('text-[14px]', selected ? 'text-brand-accent' : 'text-fg-primary')}>
        {label}
      </Text>
    </Pressable>
  );
}
