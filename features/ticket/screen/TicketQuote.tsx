/*
 * Draws the price card from one snapshot handed in by the parent; it fetches no market data and
 * keeps no state. The last price and the day's change stand on the left and share one colour,
 * while the limits and the volume go through Figure on the right. A missing snapshot, quote or
 * field turns into a dash, so the card keeps its layout while there is nothing to show.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { formatTicketChange } from '../shared/formatTicketChange';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import type { TicketSnapshot } from '../ticketSnapshot';

/** The day's figures; all are shown as the server wrote them. */
export function TicketQuote({ market }: { market?: TicketSnapshot }) {
  const t = useT();
  const palette = useTicketMarketTheme();
  const quote = market?.quote;
  // Undefined and null fold into one null, because the colour and the text below both test for
  // null alone; an undefined would slip past them into formatTicketChange.
  const change = quote?.changePercent ?? null;
  const movement = change?.startsWith('-') ? palette.buy : palette.sell;
  // Without a known change the price stays neutral instead of hinting at a movement.
  const color = change === null ? palette.primary : movement;
  return (
    <Box
      className="flex-row gap-[12px] rounded-[14px] px-[14px] py-[12px]"
      style={{ backgroundColor: palette.surface }}
    >
      <Box className="min-w-0 flex-1 justify-center gap-[2px]">
        <Text size="xs" style={{ color: palette.secondary }}>
          {t('ticketTrade.lastPrice')}
        </Text>
        <Box className="flex-row flex-wrap items-baseline gap-x-[8px]">
          <Numeric
            text={quote?.lastPrice ?? '—'}
            weight="semibold"
            selectable
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.65}
            className="max-w-full text-3xl"
            style={{ color }}
          />
          <Numeric
            text={change === null ? '—' : formatTicketChange(change)}
            weight="medium"
            className="text-sm"
            style={{ color }}
          />
        </Box>
        <Numeric
          text={`${t('ticketTrade.previousClose')} ${quote?.previousClose ?? '—'}`}
          className="text-xs"
          style={{ color: palette.muted }}
        />
      </Box>
      <Box className="w-[42%] justify-center gap-[6px]">
        <Figure label={t('ticketTrade.upperLimit')} value={quote?.upperLimit} />
        <Figure label={t('ticketTrade.lowerLimit')} value={quote?.lowerLimit} />
        <Figure label={t('ticketMarket.volumeLabel')} value={quote?.volume} />
      </Box>
    </Box>
  );
}

function Figure({ label, value }: { label: string; value?: string | null }) {
  const palette = useTicketMarketTheme();
  // When a long value wraps below its label, ml-auto still holds it at the right edge, so the
  // figures stay aligned.
  return (
    <Box className="flex-row flex-wrap items-baseline gap-x-[8px]">
      <Text size="xs" style={{ color: palette.muted }}>
        {label}
      </Text>
      <Numeric
        text={value ?? '—'}
        selectable
        numberOfLines={1}
        adjustsFontSizeToFit
        className="ml-auto max-w-full text-xs"
        style={{ color: palette.primary }}
      />
    </Box>
  );
}
