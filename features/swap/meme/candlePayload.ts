/*
 * Maps candles, theme colours and display settings to the payload of the financial chart. Moving
 * averages are switched off and their values null, and turnover takes the place of volume.
 */
import type { FinancialChartPayload } from '@/ui/chart/financialChartPayload';
import { rgbaFromHex } from '@/ui/theme/rgb';
import type { BrandTokens, TextTokens } from '@/ui/theme/tokens';
import type { MemeCandle, MemeCandlePeriod } from './memeRecords';

interface CandleChartInput {
  items: readonly MemeCandle[];
  period: MemeCandlePeriod;
  resetVersion: number;
  fontScale: number;
  locale: string;
  brand: BrandTokens;
  text: TextTokens;
}

export function buildCandlePayload(input: CandleChartInput): FinancialChartPayload {
  const { items, period, resetVersion, fontScale, locale, brand, text } = input;
  // The font size scales from 11 but stops at 9: a scale of 0.7 gives 7.7, rounded to 8 and raised
  // to 9.
  return {
    scope: period,
    fontSize: Math.max(9, Math.round(11 * fontScale)),
    showMA: false,
    showVolume: hasTurnover(items),
    resetVersion,
    fullscreen: false,
    intraday: period !== '1d',
    market: { locale, minMove: findMinMove(items.at(-1)?.close ?? 1) },
    palette: {
      background: brand.actionSurface,
      text: text.secondary,
      grid: rgbaFromHex(brand.sheetBorder, 0.55),
      up: brand.safetyAccent,
      down: brand.errorAccent,
      ma7: brand.accentHighlight,
      ma25: text.secondary,
    },
    items: items.map(({ ts, open, high, low, close, turnover }) => ({
      time: ts,
      open,
      high,
      low,
      close,
      volume: turnover ?? null,
      ma7: null,
      ma25: null,
    })),
  };
}

/** A series without any turnover has none to show. */
export function hasTurnover(items: readonly MemeCandle[]): boolean {
  // A missing turnover counts as null, but a turnover of 0 counts as a value.
  return items.some(({ turnover = null }) => turnover !== null);
}

/** The smallest step of a price axis: seven significant digits of the last close. */
function findMinMove(close: number): number {
  // A close of 0.0012 has the exponent -3, so the step is 1e-9. The step is never coarser than
  // 0.01 nor finer than 1e-16.
  const exponent = Math.floor(Math.log10(close)) - 6;
  // Written out, since powers of ten come out with rounding faults.
  return Number(`1e${Math.min(-2, Math.max(-16, exponent))}`);
}
