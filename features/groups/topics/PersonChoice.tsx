/*
 * Draws one person as a bordered, pressable choice whose border and fill show whether it is
 * chosen, which is also told to screen readers. It remembers nothing: a press only calls onPress,
 * and the parent has to pass the new value of chosen.
 */
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface PersonChoiceProps {
  /** Names and ids may be long: it grows with them. */
  label: string;
  chosen: boolean;
  disabled?: boolean;
  onPress: () => void;
}

export function PersonChoice({ label, chosen, disabled = false, onPress }: PersonChoiceProps) {
  return (
    <Pressable
      aria-selected={chosen}
      disabled={disabled}
      className={cn(
        'min-h-[48px] flex-row items-center rounded-[12px] border px-[14px] py-[8px] active:opacity-70 disabled:opacity-60',
        chosen
          ? 'border-brand-primary-border bg-brand-primary-border/10'
          : 'border-brand-safety-card-border bg-brand-action-surface',
      )}
      onPress={onPress}
    >
      <Text size="sm" className="min-w-0 flex-1">
        {label}
      </Text>
    </Pressable>
  );
}
