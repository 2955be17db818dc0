/*
 * Lays the candle's figures out as one row of short texts over the chart, which scrolls sideways
 * where they don't fit. It keeps no state: the panel mounts it while a pick stands and hands it
 * the candle.
 */
import { ScrollView } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import type { TicketCandle } from '../shared/candles';
import { formatTicketTime } from '../shared/ticketClock';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

/**
 * Each name is both a field of the candle and the end of a message key, so a new one needs both.
 */
const PRICES = ['open', 'high', 'low', 'close'] as const;

/** Time and prices of the candle that the user has picked, along the top of the chart. */
export function PickedCandle({ candle }: { candle: TicketCandle }) {
  const t = useT();
  const { surfaceMuted, primary } = useTicketMarketTheme();
  // The label keeps the texts apart as list keys where two prices are equal, such as an open and a
  // close of 1.30.
  const figures = PRICES.map((price) => `${t(`ticketMarket.${price}`)} ${candle[price]}`);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      className="absolute inset-x-0 top-0 rounded-[6px]"
      style={{ backgroundColor: surfaceMuted }}
      contentContainerClassName="gap-[10px] px-[8px] py-[3px]"
    >
      {[formatTicketTime(candle.time), ...figures].map((text) => (
        <Numeric key={text} text={text} className="text-2xs" style={{ color: primary }} />
      ))}
    </ScrollView>
  );
}
