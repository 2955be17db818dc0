/*
 * Draws a controlled row of buttons: the caller owns the chosen id, passes it in as value and gets
 * the pressed id back through onChange. No choice is stored here, so a press changes the chosen
 * look only once the caller passes a new value.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ChoicesProps<Id extends string> {
  /**
   * Each id is also the React key and part of the test ID, so it must be unique within the row.
   */
  options: readonly { id: Id; label: string }[];
  value: Id;
  /**
   * Also called when the chosen option is pressed again, so the caller must cope with an id it
   * already holds.
   */
  onChange: (id: Id) => void;
  /** "tabs" underlines the chosen one; "segment" fills it. */
  variant?: 'segment' | 'tabs';
  disabled?: boolean;
}

/** A row of equally wide buttons, one of which is chosen. */
export function Choices<Id extends string>(props: ChoicesProps<Id>) {
  const { options, value, onChange, variant = 'segment', disabled = false } = props;
  const brand = useBrandTokens();
  const isSegment = variant === 'segment';
  return (
    <Box
      className={cn('flex-row', isSegment && 'rounded-[12px] border bg-brand-page-bg p-[3px]')}
      style={[{ borderColor: brand.sheetBorder }, !isSegment && styles.tabs]}
    >
      {options.map(({ id, label }) => {
        // A value that matches no option leaves the whole row unchosen.
        const isChosen = id === value;
        return (
          <Pressable
            key={id}
            testID={`choice-${id}`}
            aria-selected={isChosen}
            disabled={disabled}
            onPress={() => onChange(id)}
            className={cn(
              'min-h-[40px] flex-1 items-center justify-center px-[4px] py-[6px] active:opacity-70 disabled:opacity-50',
              isSegment ? 'rounded-[10px]' : 'border-b-2',
              !isSegment && (isChosen ? 'border-brand-accent' : 'border-transparent'),
            )}
            style={
              isSegment && isChosen ? { backgroundColor: brand.segmentSelectedSurface } : undefined
            }
          >
            <Text
              className={cn(
                'text-center text-[13px] font-semibold leading-[18px]',
                isChosen ? 'text-brand-accent' : 'text-fg-secondary',
              )}
              style={styles.label}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}

/**
 * Tabular digits are equally wide, so a label does not shift when one digit replaces another.
 */
const styles = StyleSheet.create({
  tabs: { borderBottomWidth: StyleSheet.hairlineWidth },
  label: { fontVariant: ['tabular-nums'] },
});
