/*
 * Connects the amendment machine to React: it supplies the market requests, the market's state and
 * the refusal toast, and turns the machine's state into what the screen needs.
 */
import { useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useAppToast } from '@/ui/toast/useAppToast';
import { amendTicketOrder, lookupTicketOrderByRequestKey } from '../../market/ticketMarketClient';
import type { TicketAmendment } from '../../shared/marketState';
import { useTicketMachine } from '../../shared/useTicketMachine';
import { createTicketAmendment, NO_AMENDMENT } from './createTicketAmendment';

const BUSY_PHASES = ['loading', 'submitting', 'recovering'];

/** Changes the price of single orders while the market is open. */
export function useTicketAmendment(
  funds: TicketFunds,
  marketOpen: boolean,
  onSettled: () => void,
): TicketAmendment {
  const toast = useAppToast();
  // An effect event sees the latest render, so the machine learns whether the market is open now,
  // not when it was created.
  const isMarketOpen = useEffectEvent(() => marketOpen);
  const handleSettled = useEffectEvent(onSettled);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'amendOrder',
    initial: NO_AMENDMENT,
    inBackground: 'keep',
    create: ({ baseUrl, accessToken, ...context }) =>
      createTicketAmendment({
        ...context,
        amend: ({ orderNo, price, idempotencyKey }) =>
          amendTicketOrder(baseUrl, accessToken, orderNo, price, idempotencyKey),
        lookUp: (key) => lookupTicketOrderByRequestKey(baseUrl, accessToken, key),
        isMarketOpen: () => isMarketOpen(),
        onSettled: () => handleSettled(),
        onRefused: (message) => toast.show({ message, action: 'warning' }),
      }),
  });
  const { phase, intent, order } = state;
  // Only 'submitting' bars a submission here, not every busy phase. If a request is still stored,
  // the machine looks it up instead of sending the new price. Until there is a machine, the calls
  // below do nothing.
  return {
    phase,
    intent,
    order,
    busy: BUSY_PHASES.includes(phase),
    canSubmit: machine !== null && marketOpen && phase !== 'submitting',
    submit: (chosen, price) => void machine?.submit(chosen, price),
    retry: () => void machine?.retry(),
    recover: () => void machine?.restore(),
  };
}
