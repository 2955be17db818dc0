import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Center } from '@/ui/toolkit/Center';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TicketMarketQuery } from '../shared/marketState';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

/** Why the chart has no candles, over the empty chart. */
export function ChartMessage({ query }: { query: TicketMarketQuery }) {
  const t = useT();
  const palette = useTicketMarketTheme();
  const state = resolveState(query);
  return (
    <Center pointerEvents="none" className="absolute inset-0 gap-[8px] px-[24px]">
      {state === 'loading' ? <Spinner color={palette.accent} /> : null}
      <Text size="sm" className="text-center" style={{ color: palette.secondary }}>
        {t(`ticketMarket.${state}`)}
      </Text>
    </Center>
  );
}

function resolveState(query: TicketMarketQuery) {
  if (!query.authenticated) return 'waitingForAccount';
  // Candles show with the snapshot only: without it nobody can say that there are none.
  if (query.candlesPending || query.isPending) return 'loading';
  return query.candlesIsError || query.isError ? 'error' : 'empty';
}
