/*
 * Turns candles and display settings into the plain data that the chart page draws from. Prices
 * arrive as decimal text and leave as numbers, so they serve for drawing only, while the texts on
 * screen keep the original strings.
 */
import type { FinancialChartPayload } from '@/ui/chart/financialChartPayload';
import { rgbaFromHex } from '@/ui/theme/rgb';
import type { TicketCandle, TicketCandleInterval } from '../shared/candles';
import type { TicketMarketPalette } from '../shared/useTicketMarketTheme';

/** What decides how the candles are drawn. */
export interface ChartLook {
  showMA: boolean;
  showVolume: boolean;
  /**
   * Raised when the latest candles are asked for; only the change matters, not the number.
   */
  resetVersion: number;
  fullscreen: boolean;
}

interface TicketChartInput extends ChartLook {
  items: readonly TicketCandle[];
  interval: TicketCandleInterval;
  accountScope: string;
  fontScale: number;
  palette: TicketMarketPalette;
}

/**
 * The scope names account and interval, as in me:15m. The font size is rounded to a whole number,
 * so a scale of 1.25 gives 13. An average that is null stays null, because Number(null) would draw
 * it at 0.
 */
export function buildTicketChartPayload(input: TicketChartInput): FinancialChartPayload {
  const { items, interval, accountScope, fontScale, palette } = input;
  const { showMA, showVolume, resetVersion, fullscreen } = input;
  return {
    scope: `${accountScope}:${interval}`,
    fontSize: Math.round(10 * fontScale),
    showMA,
    showVolume,
    resetVersion,
    fullscreen,
    intraday: interval !== '1d' && interval !== '1w',
    palette: {
      background: palette.surface,
      text: palette.secondary,
      grid: rgbaFromHex(palette.border, 0.4),
      up: palette.sell,
      down: palette.buy,
      ma7: palette.accent,
      ma25: palette.secondary,
    },
    items: items.map(({ time, open, high, low, close, volume, ma7, ma25 }) => ({
      time: toSeconds(time),
      open: Number(open),
      high: Number(high),
      low: Number(low),
      close: Number(close),
      volume: Number(volume),
      ma7: ma7 === null ? null : Number(ma7),
      ma25: ma25 === null ? null : Number(ma25),
    })),
  };
}

/** The chart names a candle by its start in seconds. */
export function toSeconds(time: string): number {
  // For example, 2024-05-06T00:00:00Z becomes 1714953600. Selections are matched through this same
  // function, so both directions have to keep using it.
  return Date.parse(time) / 1000;
}
