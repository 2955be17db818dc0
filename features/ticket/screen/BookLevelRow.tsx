/*
 * Draws one level of an order book, price on the left and quantity on the right, over a faint bar
 * that shows its depth. An empty place gets two dashes at the same minimum height, so the book
 * doesn't jump as levels come and go. With `onPick` the row is a button that hands over its price;
 * without it the row is plain and its figures can be selected as text.
 */
import { StyleSheet } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import type { BookRow } from './bookRows';

const ROW = 'min-h-[24px] flex-row items-center justify-between gap-[4px]';

interface BookLevelRowProps {
  /** Null for an empty place in the book. */
  row: BookRow | null;
  color: string;
  sideLabel: string;
  onPick?: (price: string) => void;
}

export function BookLevelRow({ row, color, sideLabel, onPick }: BookLevelRowProps) {
  const t = useT();
  const { primary, muted } = useTicketMarketTheme();
  // Stands after the hooks, which must run in the same order when a place becomes empty or is
  // filled.
  if (!row) {
    return (
      <Box className={ROW}>
        <Numeric text="—" className="text-xs" style={{ color: muted }} />
        <Numeric text="—" className="text-xs" style={{ color: muted }} />
      </Box>
    );
  }
  const { price, quantity, rank, depth } = row;
  // The bar comes first so that the figures are drawn over it. It grows from the right edge: a
  // depth of 25 covers a quarter of the row.
  const figures = (
    <>
      <Box
        className="absolute inset-y-0 right-0"
        style={[styles.depth, { width: `${depth}%`, backgroundColor: color }]}
      />
      <Numeric text={price} selectable={!onPick} className="text-xs" style={{ color }} />
      <Numeric
        text={quantity}
        selectable={!onPick}
        className="shrink text-right text-xs"
        style={{ color: primary }}
      />
    </>
  );
  if (!onPick) return <Box className={ROW}>{figures}</Box>;
  return (
    <Pressable
      accessibilityLabel={t('ticketOrder.pickLevel', {
        side: sideLabel,
        level: rank,
        price,
        quantity,
      })}
      onPress={() => onPick(price)}
      className={`${ROW} active:opacity-70`}
    >
      {figures}
    </Pressable>
  );
}

/**
 * The opacity is on the bar alone, since the price uses the same color at full strength.
 */
const styles = StyleSheet.create({ depth: { opacity: 0.09 } });
