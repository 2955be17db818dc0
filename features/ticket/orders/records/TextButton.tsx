/*
 * Draws a short text that can be pressed, with no border or fill of its own. The press area is at
 * least 44 by 44 however short the text is, and className reaches cn after these defaults. When
 * disabled, the text changes from the accent to the muted colour.
 */
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface TextButtonProps {
  text: string;
  disabled?: boolean;
  onPress: () => void;
  className?: string;
}

/** A small action among records, with room for a finger. */
export function TextButton({ text, disabled = false, onPress, className }: TextButtonProps) {
  const theme = useTicketMarketTheme();
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      className={cn(
        'min-h-[44px] min-w-[44px] items-center justify-center px-[8px] active:opacity-70',
        className,
      )}
    >
      <Text
        className="text-[13px] font-medium leading-[18px]"
        style={{ color: disabled ? theme.muted : theme.accent }}
      >
        {text}
      </Text>
    </Pressable>
  );
}
