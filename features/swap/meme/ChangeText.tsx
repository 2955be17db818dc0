/*
 * Renders a change as text, coloured by its sign, with an optional suffix.
 */
import { Text, type TextProps } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { formatMemeChange } from './memeTexts';

interface ChangeTextProps extends Pick<TextProps, 'className'> {
  /** As a fraction. */
  change: number | null;
  /** Follows the number. */
  suffix?: string;
}

/** A rise or a fall, in its colour. */
export function ChangeText({ change, suffix = '', className }: ChangeTextProps) {
  const { safetyAccent, errorAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  // Null and zero both take the secondary colour, as neither is a rise or a fall; 0.05 takes
  // safetyAccent and -0.05 takes errorAccent.
  const color = !change ? secondary : change > 0 ? safetyAccent : errorAccent;
  return (
    <Text className={className} style={{ color, fontVariant: ['tabular-nums'] }}>
      {formatMemeChange(change) + suffix}
    </Text>
  );
}
