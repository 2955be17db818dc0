/*
 * A bordered text button for picking an option, with its selected and disabled states passed in by
 * the caller. Selection shows in the border's colour and is also reported to accessibility; being
 * disabled halves the opacity and blocks presses.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ChoiceProps {
  label: string;
  onPress: () => void;
  selected?: boolean;
  disabled?: boolean;
}

export function Choice({ label, onPress, selected = false, disabled = false }: ChoiceProps) {
  const { safetyAccent, sheetBorder } = useBrandTokens();
  return (
    <Pressable
      accessibilityState={{ selected, disabled }}
      disabled={disabled}
      className="min-h-[40px] justify-center rounded-[10px] border px-[10px]"
      style={{ borderColor: selected ? safetyAccent : sheetBorder, opacity: disabled ? 0.5 : 1 }}
      onPress={onPress}
    >
      <Text size="sm">{label}</Text>
    </Pressable>
  );
}
