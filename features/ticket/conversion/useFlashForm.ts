import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useTicketAsset } from '../asset-views/useTicketAsset';
import { useTicketMarketSession } from '../asset-views/useTicketMarketSession';
import { findFlashObstacle, parseFlashQuantity, quoteFailureKey } from './obstacles';
import { useTicketConversion } from './useTicketConversion';
import { useTicketFlashQuote } from './useTicketFlashQuote';
import { useUnlessHindered } from './useUnlessHindered';

/** Buys Tickets with points: what is typed, what it costs and what the user has confirmed. */
export function useFlashForm(funds: TicketFunds) {
  const [text, setText] = useState('');
  const quantity = parseFlashQuantity(text);
  const { account, isAccountFailed, enabled, refresh } = useTicketAsset(funds, 'pts', 'account');
  const market = useTicketMarketSession(funds);
  const quote = useTicketFlashQuote(funds, quantity);
  const { data: offer, isFetching, isError } = quote.query;
  /** What the open dialog asks about; a later quote doesn't change it. */
  const [held, setHeld] = useState<{ quantity: number; maxPay: string } | null>(null);
  const { busyWith, isPending, start } = useTicketConversion(funds, 'flash', () => {
    // It may ask for what has just turned out to be done.
    setHeld(null);
    void refresh();
    void market.refresh();
    void quote.refresh();
  });
  if (held && !enabled) setHeld(null);

  const available = enabled && !isAccountFailed ? account.data?.ptsAvailable : undefined;
  const obstacle = findFlashObstacle({
    text,
    quantity,
    enabled,
    busyWith,
    isAccountFailed,
    available,
    market,
    quote: { data: offer, isFetching, isError },
    isPending,
  });
  const unlessHindered = useUnlessHindered(obstacle);

  return {
    text,
    setText,
    isTextWrong: text !== '' && quantity === null,
    available,
    market,
    offer,
    isQuoting: isFetching,
    quoteFailure: quantity !== null && isError ? quoteFailureKey(isPending) : null,
    isAccountFailed,
    retryBalance: () => void refresh(),
    isBusy: busyWith !== null,
    isReady: obstacle === null,
    held,
    drop: () => setHeld(null),
    /** Opens the dialog. */
    review: () =>
      unlessHindered(() => {
        if (quantity !== null && offer) setHeld({ quantity, maxPay: offer.totalPay });
      }),
    confirm: () =>
      unlessHindered(() => {
        if (!held) return;
        setHeld(null);
        start({ kind: 'flash', ...held });
      }),
  };
}
