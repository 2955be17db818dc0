/*
 * Draws a labelled group of radio buttons with the chosen one marked. The choice belongs to the
 * caller: a press hands the value of that option to onChange, and the mark moves only once the
 * caller passes the new value back in.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface CommunityChoiceProps<Value extends string> {
  label: string;
  value: Value;
  choices: readonly { readonly value: Value; readonly label: string }[];
  /** Also called for the one that is chosen already. */
  onChange: (value: Value) => void;
  /**
   * Dims the options and stops their presses, while the chosen one keeps its mark.
   */
  disabled?: boolean;
  /** All on one line. */
  compact?: boolean;
}

/**
 * The type parameter ties value, choices and onChange together, so a caller with a union of
 * strings gets that union back and not a bare string.
 */
export function CommunityChoice<Value extends string>(props: CommunityChoiceProps<Value>) {
  const { label, value, choices, onChange, disabled = false, compact = false } = props;
  return (
    <Box accessibilityRole="radiogroup" accessibilityLabel={label} className="gap-[8px]">
      <Text>{label}</Text>
      <Box className={cn('flex-row gap-[8px]', !compact && 'flex-wrap')}>
        {choices.map((choice) => {
          // A value that matches none of the choices leaves all of them unmarked. The values also
          // serve as React keys, so they have to differ from one another.
          const isChosen = choice.value === value;
          return (
            <Pressable
              key={choice.value}
              accessibilityRole="radio"
              accessibilityLabel={choice.label}
              accessibilityState={{ checked: isChosen, selected: isChosen, disabled }}
              disabled={disabled}
              className={cn(
                'items-center justify-center rounded-[12px] border active:opacity-70',
                compact ? 'min-h-[36px] flex-1 px-[6px]' : 'min-h-[44px] px-[14px]',
                isChosen ? 'border-brand-primary-border' : 'border-brand-safety-card-border',
                disabled && 'opacity-60',
              )}
              onPress={() => onChange(choice.value)}
            >
              <Text
                numberOfLines={2}
                size={compact ? 'xs' : 'sm'}
                className={cn('text-center', isChosen && 'text-brand-primary-border')}
              >
                {choice.label}
              </Text>
            </Pressable>
          );
        })}
      </Box>
    </Box>
  );
}
