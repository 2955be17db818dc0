/*
 * Gathers the state and the queries of the trading screen and wires them together. The market
 * query comes first, since its enabled flag and the time of its last data steer the agreement and
 * the account data. Orders changed by any route lead back to a refresh of both account data and
 * market.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useTicketAgreement } from '../market/useTicketAgreement';
import { useTicketMarket } from '../market/useTicketMarket';
import { useTicketTradingData } from '../market/useTicketTradingData';
import { useTicketAmendment } from '../orders/changes/useTicketAmendment';
import { useTicketCancelBatch } from '../orders/changes/useTicketCancelBatch';
import { useTicketCancellation } from '../orders/changes/useTicketCancellation';
import type { TicketCandleInterval } from '../shared/candles';
import type { TicketOrderDraft } from '../shared/orderDraft';
import type { TicketSide } from '../shared/orderRecords';
import { useContentLocale } from '../shared/useContentLocale';

const FIRST_DRAFT: TicketOrderDraft = { side: 'buy', type: 'market', price: '', quantity: '1' };

/** All that the market screen holds for one funds account, and how its parts tell each other. */
export function useTicketTrading(funds: TicketFunds) {
  const [interval, setInterval] = useState<TicketCandleInterval>('15m');
  const [mode, setMode] = useState<TicketSide>('buy');
  const [draft, setDraft] = useState(FIRST_DRAFT);

  const market = useTicketMarket(funds, interval);
  const { enabled } = market;
  const agreement = useTicketAgreement(funds, useContentLocale(), enabled);
  const trading = useTicketTradingData(funds, enabled, market.dataUpdatedAt);
  // An error closes the market here even if the last snapshot still says 'open', so amendments
  // don't rely on a session that could not be confirmed.
  const isOpen = enabled && !market.isError && market.data?.market.session === 'open';

  const refreshAfterChange = () => {
    void trading.refreshAfterMutation();
    void market.refetch();
  };
  const cancellation = useTicketCancellation(funds, ({ id }) => {
    void trading.refreshAfterCancellation(id);
    void market.refetch();
  });
  const amendment = useTicketAmendment(funds, isOpen, refreshAfterChange);
  // A pending id counts as much as a running request, so the batch is told of a single
  // cancellation until both are gone. In return, the batch's callback has the single cancellation
  // recover.
  const isCancelling = cancellation.busy || cancellation.pendingId !== null;
  const batch = useTicketCancelBatch(funds, isCancelling, () => {
    refreshAfterChange();
    cancellation.recover();
  });

  return {
    interval,
    setInterval,
    market,
    trading,
    refresh: () => {
      // This keeps a pull from calling refetch on queries that are still switched off.
      if (!enabled) return;
      void market.refetch();
      void agreement.refresh();
      void trading.refresh();
    },
    workspace: {
      market,
      agreement,
      trading,
      cancellation,
      amendment,
      batch,
      mode,
      onModeChange: setMode,
      draft,
      onDraftChange: setDraft,
      onConfirmed: refreshAfterChange,
    },
  };
}
