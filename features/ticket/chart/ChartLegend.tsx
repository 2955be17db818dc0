/*
 * Shows the moving averages and the volume of one candle as short coloured texts. Where the candle
 * or one of its values is missing, a dash stands in, so the switched-on figures keep their places
 * while there is no data.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { TicketCandle } from '../shared/candles';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

interface ChartLegendProps {
  candle?: TicketCandle;
  showMA: boolean;
  showVolume: boolean;
}

/** The figures of the shown candle that belong to what is switched on. */
export function ChartLegend({ candle, showMA, showVolume }: ChartLegendProps) {
  const t = useT();
  const { accent, secondary } = useTicketMarketTheme();
  // With both switched off there is no row at all, not an empty one that could still take up a gap
  // in the parent's layout.
  if (!showMA && !showVolume) return null;
  return (
    <Box className="flex-row flex-wrap gap-x-[10px]">
      {showMA ? (
        <>
          <Figure text={t('ticketMarket.ma7', { value: candle?.ma7 ?? '—' })} color={accent} />
          <Figure text={t('ticketMarket.ma25', { value: candle?.ma25 ?? '—' })} color={secondary} />
        </>
      ) : null}
      {showVolume ? (
        <Figure
          text={`${t('ticketMarket.volumeShort')} ${candle?.volume ?? '—'}`}
          color={secondary}
        />
      ) : null}
    </Box>
  );
}

function Figure({ text, color }: { text: string; color: string }) {
  return <Numeric text={text} className="text-2xs" style={{ color }} />;
}
