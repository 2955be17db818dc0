/*
 * Draws a sheet button in one of two looks, filled for the main action or bordered for the other,
 * with its colours taken from the theme.
 */
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface SheetActionButtonProps {
  text: string;
  onPress: () => void;
  /**
   * Changes the look only; without it the button has a border and the cancel surface.
   */
  primary?: boolean;
  disabled?: boolean;
}

/** Takes an equal share of its row. */
export function SheetActionButton(props: SheetActionButtonProps) {
  const { text, onPress, primary = false, disabled = false } = props;
  const { gradientFrom, onGradient, cancelSurface } = useBrandTokens();
  const textTokens = useTextTokens();
  // Also colours the Android ripple, at an opacity of 0.12.
  const color = primary ? onGradient : textTokens.primary;
  // A long text stays on one line and shrinks to at most 0.75 of its size, from 15 down to 11.25.
  return (
    <Pressable
      accessibilityLabel={text}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: rgbaFromHex(color, 0.12) }}
      className={cn(
        'min-h-[48px] flex-1 items-center justify-center overflow-hidden rounded-[12px] px-[12px] disabled:opacity-45',
        !primary && 'border border-brand-safety-card-border',
      )}
      style={{ backgroundColor: primary ? gradientFrom : cancelSurface }}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        className="text-center text-[15px] font-medium"
        style={{ color }}
      >
        {text}
      </Text>
    </Pressable>
  );
}
