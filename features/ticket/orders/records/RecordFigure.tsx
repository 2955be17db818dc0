/*
 * Stacks a label, a value and an optional unit in a column that takes an equal share of its row.
 * The value is shown as passed in.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface RecordFigureProps {
  label: string;
  value: string;
  /**
   * An empty string counts as no unit and leaves its line out.
   */
  unit?: string;
  alignRight?: boolean;
}

/** One of several figures that share a row. */
export function RecordFigure({ label, value, unit, alignRight = false }: RecordFigureProps) {
  const theme = useTicketMarketTheme();
  // Either the class or false, and given to all three texts so that they share one edge.
  const align = alignRight && 'text-right';
  return (
    <Box className="min-w-0 flex-1 gap-[2px]">
      <Text className={cn('text-[11px] leading-[15px]', align)} style={{ color: theme.secondary }}>
        {label}
      </Text>
      <Text
        selectable
        className={cn('text-[14px] font-medium leading-[19px]', align)}
        style={[styles.value, { color: theme.primary }]}
      >
        {value}
      </Text>
      {unit ? (
        <Text className={cn('text-[11px] leading-[15px]', align)} style={{ color: theme.muted }}>
          {unit}
        </Text>
      ) : null}
    </Box>
  );
}

/**
 * Digits of equal width let right-aligned figures line up from row to row.
 */
const styles = StyleSheet.create({ value: { fontVariant: ['tabular-nums'] } });
