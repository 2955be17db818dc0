/*
 * Lays out one label and its value on a wrapping row, and turns nullable USDT amounts into text
 * for such rows. The value is printed as it comes, so callers format it first.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface OrderFigureProps {
  label: string;
  value: string;
  emphasized?: boolean;
  /**
   * Replaces the theme's primary colour for the value only.
   */
  color?: string;
}

/** A figure of an order beside its name; below it where both don't fit. */
export function OrderFigure({ label, value, emphasized = false, color }: OrderFigureProps) {
  const theme = useTicketMarketTheme();
  return (
    <Box className="flex-row flex-wrap justify-between gap-x-[8px]">
      <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
        {label}
      </Text>
      <Text
        selectable
        className={`ml-auto text-right text-[12px] leading-[17px] ${emphasized ? 'font-bold' : 'font-medium'}`}
        style={[styles.value, { color: color ?? theme.primary }]}
      >
        {value}
      </Text>
    </Box>
  );
}

/**
 * Null becomes a dash, so an unknown amount can't be read as zero: '0' still gives '0 USDT'.
 */
export function toUsdt(amount: string | null): string {
  return amount === null ? '—' : `${amount} USDT`;
}

const styles = StyleSheet.create({ value: { fontVariant: ['tabular-nums'] } });
