/*
 * Connects the single cancellation machine to React, giving it the market requests and the app's
 * state, and derives from the phase whether a cancellation may be offered.
 */
import { useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { appState } from '@/platform/app-state/appState';
import { cancelTicketOrder, fetchTicketOrder } from '../../market/ticketMarketClient';
import type { TicketCancellation } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import { useTicketMachine } from '../../shared/useTicketMachine';
import { createTicketCancellation, NO_CANCELLATION } from './createTicketCancellation';

const BUSY_PHASES = ['loading', 'saving', 'submitting', 'recovering'];

/** Cancels single orders; `onSettled` gets each one in its final state. */
export function useTicketCancellation(
  funds: TicketFunds,
  onSettled: (order: TicketOrder) => void,
): TicketCancellation {
  // Calls the callback of the latest render, even if the machine was created with an earlier one.
  const handleSettled = useEffectEvent(onSettled);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'cancelOrder',
    initial: NO_CANCELLATION,
    inBackground: 'keep',
    create: ({ baseUrl, accessToken, ...context }) =>
      createTicketCancellation({
        ...context,
        fetch: (orderNo) => fetchTicketOrder(baseUrl, accessToken, orderNo),
        cancel: (orderNo) => cancelTicketOrder(baseUrl, accessToken, orderNo),
        // Read at the moment of asking, because the machine asks again after it has saved the
        // order's number.
        canSubmit: () => appState.current() === 'active',
        onSettled: (order) => handleSettled(order),
      }),
  });
  const { phase, pendingId, order } = state;
  const busy = BUSY_PHASES.includes(phase);
  // 'unknown' still allows a submission, so the user can try the same order again. After
  // 'storageError' or 'batchPending' it takes a recovery first, which reads the device anew.
  return {
    phase,
    pendingId,
    order,
    busy,
    canSubmit: machine !== null && !busy && phase !== 'storageError' && phase !== 'batchPending',
    submit: (chosen) => void machine?.submit(chosen),
    recover: () => void machine?.restore(),
  };
}
