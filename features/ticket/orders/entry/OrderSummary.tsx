/*
 * Lists the analysed amounts of a draft as labelled rows and ends with a note chosen by type and
 * side. Nothing is calculated here: the figures are taken from the analysis, and those that are
 * null show as a dash.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { TicketOrderAnalysis, TicketOrderDraft } from '../../shared/orderDraft';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { OrderFigure, toUsdt } from './OrderFigure';

interface OrderSummaryProps {
  draft: TicketOrderDraft;
  /**
   * Must stem from the same draft, whose side and type pick the labels for these figures.
   */
  analysis: TicketOrderAnalysis;
}

/** What the order comes to, and how far that can be relied on. */
export function OrderSummary({ draft: { side, type }, analysis }: OrderSummaryProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  const isBuy = side === 'buy';
  // Matters for market orders only: a market sell reads 'ticketOrder.marketSellEstimate', while a
  // limit order of either side reads 'ticketOrder.limitEstimate'.
  const estimate = isBuy ? 'marketEstimate' : 'marketSellEstimate';
  return (
    <Box className="gap-[4px]">
      <OrderFigure label={t('ticketOrder.notional')} value={toUsdt(analysis.notional)} />
      <OrderFigure label={t('ticketOrder.fee')} value={toUsdt(analysis.fee)} />
      <OrderFigure
        label={t(isBuy ? 'ticketOrder.totalBuy' : 'ticketOrder.totalSell')}
        value={toUsdt(analysis.total)}
        emphasized
      />
      {isBuy && type === 'market' ? (
        <OrderFigure label={t('ticketOrder.budget')} value={toUsdt(analysis.budget)} />
      ) : null}
      <Text className="text-[11px] leading-[15px]" style={{ color: theme.secondary }}>
        {t(`ticketOrder.${type === 'limit' ? 'limitEstimate' : estimate}`)}
      </Text>
    </Box>
  );
}
