/*
 * Draws a row of buttons from a list of options and marks the one whose id equals the value passed
 * in. No selection is held here: a press hands the id to the parent, and the highlight moves once
 * the parent passes that id back as the value.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface OrderChoicesProps<Id extends string> {
  /**
   * Decides the role of the row and the state each button reports: a tab is announced as selected,
   * a radio as checked, and the other attribute stays undefined.
   */
  role: 'tab' | 'radio';
  options: readonly { id: Id; label: string }[];
  value: Id;
  /**
   * Also called when the chosen option is pressed again, so a handler must cope with an unchanged
   * id.
   */
  onChange: (id: Id) => void;
  /** Of the chosen one. */
  color: string;
  softColor: string;
}

/** Equally wide buttons, one of which is chosen. */
export function OrderChoices<Id extends string>(props: OrderChoicesProps<Id>) {
  const { role, options, value, onChange, color, softColor } = props;
  const theme = useTicketMarketTheme();
  return (
    <Box
      accessibilityRole={role === 'tab' ? 'tablist' : 'radiogroup'}
      className="flex-row rounded-[10px] p-[2px]"
      style={{ backgroundColor: theme.surfaceMuted }}
    >
      {options.map(({ id, label }) => {
        const isChosen = id === value;
        return (
          <Pressable
            key={id}
            accessibilityRole={role}
            aria-selected={role === 'tab' ? isChosen : undefined}
            aria-checked={role === 'radio' ? isChosen : undefined}
            onPress={() => onChange(id)}
            className="min-h-[36px] min-w-0 flex-1 items-center justify-center rounded-[8px] px-[4px] py-[6px] active:opacity-70"
            style={isChosen ? { backgroundColor: softColor } : undefined}
          >
            <Text
              className="text-center text-[13px] font-semibold leading-[18px]"
              style={{ color: isChosen ? color : theme.secondary }}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
