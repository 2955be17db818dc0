import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useTicketAsset } from '../asset-views/useTicketAsset';
import { useTicketMarketSession } from '../asset-views/useTicketMarketSession';
import type { ConvertibleTier } from './conversionIntent';
import { findTierObstacle } from './obstacles';
import { useTicketConversion } from './useTicketConversion';
import { useUnlessHindered } from './useUnlessHindered';

const MAX_DIGITS = 5;

/** Changes Tickets into T1: which, how many and what the user has confirmed. */
export function useTierChangeForm(funds: TicketFunds) {
  const [tier, setTier] = useState<ConvertibleTier>('T2');
  const [text, setText] = useState('');
  const quantity = Number(text);
  const { account, isAccountFailed, enabled, refresh } = useTicketAsset(funds, 'ticket', 'account');
  const market = useTicketMarketSession(funds);
  const [isReviewing, setReviewing] = useState(false);
  const { busyWith, start } = useTicketConversion(funds, 'tier', () => {
    // The dialog may ask for what has just turned out to be done.
    setReviewing(false);
    void refresh();
    void market.refresh();
  });
  if (isReviewing && !enabled) setReviewing(false);

  const holdings = enabled && !isAccountFailed ? account.data?.holdings : null;
  const available = holdings?.tiers.find((row) => row.tier === tier)?.heldQuantity;
  const obstacle = findTierObstacle({
    text,
    quantity,
    enabled,
    busyWith,
    isAccountFailed,
    available,
    market,
    tier,
  });
  const unlessHindered = useUnlessHindered(obstacle);

  return {
    tier,
    chooseTier: (next: ConvertibleTier) => {
      setTier(next);
      setText('');
    },
    text,
    setText: (typed: string) => setText(typed.replace(/\D/g, '').slice(0, MAX_DIGITS)),
    quantity,
    available,
    market,
    isAccountFailed,
    retryBalance: () => void refresh(),
    isBusy: busyWith !== null,
    isReady: obstacle === null,
    isReviewing,
    drop: () => setReviewing(false),
    /** Opens the dialog. */
    review: () => unlessHindered(() => setReviewing(true)),
    confirm: () =>
      unlessHindered(() => {
        setReviewing(false);
        start({ kind: 'tier', fromTier: tier, quantity });
      }),
  };
}
