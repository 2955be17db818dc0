/*
 * Draws a group of choices of which one is marked as chosen. The component is controlled: it
 * stores no choice, reports a press through `onChange` and shows the new mark once the parent
 * passes another `value`.
 */
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

/**
 * `Id` ties the options, the value and the callback to one set of strings, so the parent gets back
 * its own union type and not a bare string.
 */
interface RadioOptionsProps<Id extends string> {
  /** For screen readers. */
  label: string;
  options: readonly { id: Id; label: string }[];
  value: Id;
  /**
   * Also runs when the chosen option is pressed again, so the handler must cope with an unchanged
   * id.
   */
  onChange: (id: Id) => void;
  /** Of the chosen one; the market's own colour when absent. */
  accent?: string;
}

/** Choices side by side, below one another where they are too long. */
export function RadioOptions<Id extends string>(props: RadioOptionsProps<Id>) {
  const { label, options, value, onChange } = props;
  const theme = useTicketMarketTheme();
  const accent = props.accent ?? theme.accent;
  // The soft background follows the accent: a given colour is used at 16 percent opacity, while
  // the theme brings its own matching pair. `accent` therefore has to be a hex colour.
  const accentSoft = props.accent ? rgbaFromHex(props.accent, 0.16) : theme.accentSoft;
  return (
    <Box
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      className="flex-row flex-wrap gap-[8px]"
    >
      {options.map((option) => {
        // Ids must be unique within `options`: they serve as React keys, and two equal ones would
        // both show as chosen.
        const isChosen = option.id === value;
        return (
          <Pressable
            key={option.id}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChange(option.id)}
            className="min-h-[44px] grow items-center justify-center rounded-[10px] px-[14px] py-[8px] active:opacity-70"
            style={{ backgroundColor: isChosen ? accentSoft : theme.surfaceMuted }}
          >
            <Text
              className="text-center text-[14px] font-medium leading-[19px]"
              style={{ color: isChosen ? accent : theme.primary }}
            >
              {option.label}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
