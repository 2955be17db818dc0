/*
 * Shows asks, the last price and bids from top to bottom, with a line below when the book isn't
 * live. `buildBookRows` lays out the places, `resolveBookState` names the condition, and
 * `BookSide` passes each place to a `BookLevelRow`. The condition doesn't hide the levels: old
 * prices stay readable while the book loads or after it fails, but they can't be picked then.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { type TicketMarketPalette, useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import type { TicketSnapshot } from '../ticketSnapshot';
import { BookLevelRow } from './BookLevelRow';
import { type BookRow, type BookState, buildBookRows, resolveBookState } from './bookRows';

interface TicketOrderBookProps {
  market?: TicketSnapshot;
  /** Gets the price of the level that the user presses. */
  onSelectPrice?: (price: string) => void;
  loading?: boolean;
  /** The market can't be read; what is shown may be out of date. */
  failed?: boolean;
}

/** The five best offers on each side of the last price. */
export function TicketOrderBook(props: TicketOrderBookProps) {
  const { market, onSelectPrice, loading = false, failed = false } = props;
  const t = useT();
  const { muted } = useTicketMarketTheme();
  const { asks, bids } = buildBookRows(market?.book);
  const state = resolveBookState({ market, loading, failed });
  // Without a handler the rows are drawn as plain text instead of buttons. The session isn't
  // looked at here, so prices of a closed market can still be picked.
  const onPick = loading || failed ? undefined : onSelectPrice;
  return (
    <Box className="gap-[4px]">
      <Box className="flex-row justify-between gap-[4px]">
        <Text size="2xs" style={{ color: muted }}>
          {`${t('ticketTrade.priceShort')}\nUSDT`}
        </Text>
        <Text size="2xs" className="text-right" style={{ color: muted }}>
          {`${t('ticketTrade.quantityShort')}\nTicket`}
        </Text>
      </Box>
      <BookSide side="asks" rows={asks} onPick={onPick} />
      <LastPrice quote={market?.quote} />
      <BookSide side="bids" rows={bids} onPick={onPick} />
      {state === 'live' ? null : <StateLine state={state} />}
    </Box>
  );
}

interface BookSideProps {
  side: 'asks' | 'bids';
  /**
   * Null marks an empty place. The index serves as key below because a row stands for a place in
   * the book, not for a price: a new best offer updates the row that is there.
   */
  rows: readonly (BookRow | null)[];
  onPick?: (price: string) => void;
}

function BookSide({ side, rows, onPick }: BookSideProps) {
  const t = useT();
  const palette = useTicketMarketTheme();
  // The colors are crosswise: asks take the buy color and bids the sell color. They match
  // `colorOfChange`, where a fall has the buy color and a rise the sell color.
  const color = side === 'asks' ? palette.buy : palette.sell;
  const label = t(`ticketTrade.${side}`);
  return (
    <Box>
      <Box className="flex-row items-center gap-[4px]">
        <Box className="h-[6px] w-[6px] rounded-full" style={{ backgroundColor: color }} />
        <Text size="2xs" style={{ color: palette.secondary }}>
          {label}
        </Text>
      </Box>
      {rows.map((row, index) => (
        <BookLevelRow key={index} row={row} color={color} sideLabel={label} onPick={onPick} />
      ))}
    </Box>
  );
}

/**
 * A missing quote, or one without a last price, gives a dash. A missing change gives the neutral
 * color.
 */
function LastPrice({ quote }: { quote?: TicketSnapshot['quote'] }) {
  const t = useT();
  const palette = useTicketMarketTheme();
  return (
    <Box className="flex-row flex-wrap items-baseline justify-between gap-x-[4px]">
      <Numeric
        text={quote?.lastPrice ?? '—'}
        weight="semibold"
        selectable
        style={{ color: colorOfChange(palette, quote?.changePercent ?? null) }}
      />
      <Text size="2xs" style={{ color: palette.muted }}>
        {t('ticketTrade.lastPriceShort')}
      </Text>
    </Box>
  );
}

function colorOfChange(palette: TicketMarketPalette, change: string | null): string {
  // Compared as a number, so "0.00" and "-0.00" both count as unchanged. This has to come before
  // the look at the sign, or "-0.00" would be colored as a fall.
  if (change === null || Number(change) === 0) return palette.primary;
  // Just the leading minus decides, so "1.2" and "+1.2" are both rises.
  return change.startsWith('-') ? palette.buy : palette.sell;
}

/**
 * The type leaves out `live`, for which there is no line to show. Loading has a spinner, and a
 * stale book has the alert role so that screen readers can announce it.
 */
function StateLine({ state }: { state: Exclude<BookState, 'live'> }) {
  const t = useT();
  const { muted } = useTicketMarketTheme();
  return (
    <Box className="flex-row items-center gap-[4px]">
      {state === 'loading' ? <Spinner size="small" color={muted} /> : null}
      <Text
        accessibilityRole={state === 'stale' ? 'alert' : undefined}
        size="2xs"
        className="flex-1"
        style={{ color: muted }}
      >
        {t(`ticketTrade.bookStates.${state}`)}
      </Text>
    </Box>
  );
}
