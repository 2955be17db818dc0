/*
 * Joins the ticket's candles to the general offline chart: candles, look, font scale and palette
 * go in as one payload, and a selection comes back in seconds.
 */
import { OfflineFinancialChart } from '@/ui/chart/OfflineFinancialChart';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import type { TicketCandle, TicketCandleInterval } from '../shared/candles';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { buildTicketChartPayload, type ChartLook, toSeconds } from './buildTicketChartPayload';

interface TradingViewChartProps extends ChartLook {
  items: readonly TicketCandle[];
  interval: TicketCandleInterval;
  accountScope: string;
  /** The time of the chosen candle, or null. */
  onSelect: (time: string | null) => void;
}

/**
 * The chart's seconds are turned back into the candle's own time text by converting each candle
 * the same way and comparing. The caller compares times as text, so it needs exactly the string
 * from the list; seconds that match no candle give null.
 */
export function TradingViewChart({ onSelect, ...chart }: TradingViewChartProps) {
  const t = useT();
  const fontScale = useFontScale();
  const palette = useTicketMarketTheme();
  return (
    <OfflineFinancialChart
      payload={buildTicketChartPayload({ ...chart, fontScale, palette })}
      onSelect={(seconds) =>
        onSelect(chart.items.find(({ time }) => toSeconds(time) === seconds)?.time ?? null)
      }
      loadingLabel={t('common.loading')}
      errorLabel={t('ticketMarket.error')}
    />
  );
}
