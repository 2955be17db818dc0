/*
 * Draws a label and a button for each value, with the selected one solid. It keeps no state: a
 * press goes to onSelect, and the row changes only when the parent passes another selected value.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { Box } from '@/ui/toolkit/Box';
import { SecurityNote } from '../kit/SecurityNote';

interface ChoiceRowProps<Value extends string> {
  label: string;
  /**
   * They are React keys as well, so no two may be equal.
   */
  values: readonly Value[];
  selected: Value;
  disabled: boolean;
  describe: (value: Value) => string;
  /**
   * Also called when the selected button is pressed again.
   */
  onSelect: (value: Value) => void;
}

export function ChoiceRow<Value extends string>(props: ChoiceRowProps<Value>) {
  const { label, values, selected, disabled, describe, onSelect } = props;
  return (
    <Box className="gap-[8px]">
      <SecurityNote>{label}</SecurityNote>
      <Box className="flex-row flex-wrap gap-[8px]">
        {values.map((value) => (
          <AppButton
            key={value}
            size="sm"
            className="w-auto max-w-full"
            variant={value === selected ? 'solid' : 'outline'}
            text={describe(value)}
            disabled={disabled}
            onPress={() => onSelect(value)}
          />
        ))}
      </Box>
    </Box>
  );
}
