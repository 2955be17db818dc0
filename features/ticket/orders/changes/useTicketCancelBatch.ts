/*
 * Connects the batch machine to React and derives from its phase, intent and page which actions
 * the screen may offer.
 */
import { useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { appState } from '@/platform/app-state/appState';
import { delay } from '@/platform/clock/delay';
import type { TicketCancelBatch } from '../../shared/marketState';
import { useTicketMachine } from '../../shared/useTicketMachine';
import { createTicketCancelBatch, NO_BATCH } from './createTicketCancelBatch';
import { ticketCancelBatchClient } from './ticketCancelBatchClient';

/**
 * The rest between two pages. A batch of 45 orders takes pages of 20, 20 and 5, so two rests add
 * 2.2 seconds.
 */
const PAGE_PAUSE_MS = 1100;
const BUSY_PHASES = ['loading', 'saving', 'preparing', 'executing', 'recovering'];

/** Cancels many orders at once, but not while a single cancellation is pending. */
export function useTicketCancelBatch(
  funds: TicketFunds,
  singlePending: boolean,
  onChanged: () => void,
): TicketCancelBatch {
  const isSinglePending = useEffectEvent(() => singlePending);
  const handleChanged = useEffectEvent(onChanged);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'cancelBatch',
    initial: NO_BATCH,
    inBackground: 'pause',
    create: ({ baseUrl, accessToken, ...context }) =>
      createTicketCancelBatch({
        ...context,
        client: ticketCancelBatchClient(baseUrl, accessToken),
        // Asked anew before each page, so a single cancellation that becomes pending stops the
        // batch there.
        canSubmit: () => appState.current() === 'active' && !isSinglePending(),
        wait: () => delay(PAGE_PAUSE_MS),
        onChanged: () => handleChanged(),
      }),
  });
  const { phase, intent, page } = state;
  const busy = BUSY_PHASES.includes(phase);
  // After a storage error neither preparing nor confirming is offered; recovering reads the device
  // again.
  const isFree = machine !== null && !singlePending && !busy && phase !== 'storageError';
  const isConfirmable = phase === 'preview' || phase === 'paused';
  // A paused batch is not busy, yet its intent still blocks single cancellations. Confirming needs
  // an active order: with 0 active and 2 unavailable, the batch can only be looked up again or
  // dismissed.
  return {
    phase,
    intent,
    page,
    busy,
    blocksSingle: busy || intent !== null || phase === 'storageError',
    canPrepare: isFree && intent === null,
    canConfirm: isFree && isConfirmable && page !== null && page.summary.active > 0,
    prepare: (side) => void machine?.prepare(side),
    confirm: (batchId) => void machine?.confirm(batchId),
    dismiss: () => void machine?.dismiss(),
    pause: () => machine?.pause(),
    recover: () => void machine?.restore(),
  };
}
