import { useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { TicketOrderParameters } from '../shared/orderDraft';
import { useTicketMachine } from '../shared/useTicketMachine';
import {
  createTicketOrderPlacement,
  initialTicketOrderPlacement,
  type TicketOrderPlacementPorts,
  type TicketOrderPlacementState,
} from './createTicketOrderPlacement';
import { isPlaceable } from './orderIntent';

export interface TicketOrderPlacementController extends TicketOrderPlacementState {
  /** The screen is in front and its user signed in. */
  active: boolean;
  /** Neither orders nor answers to a pending request are taken. */
  busy: boolean;
  canRetry: boolean;
  submit: (parameters: TicketOrderParameters) => void;
  /** Asks again what became of the request. */
  recover: () => void;
  retry: (requestId: string) => void;
  close: (requestId: string) => void;
  acknowledge: (requestId: string) => void;
}

interface TicketOrderPlacementOptions
  extends Pick<TicketOrderPlacementPorts, 'canSubmit' | 'onConfirmed'> {
  funds: TicketFunds;
}

const QUIET_PHASES: readonly string[] = ['ready', 'unknown', 'confirmed', 'storageError'];

/** The orders of the user who is signed in, one at a time. */
export function useTicketOrderPlacement(
  options: TicketOrderPlacementOptions,
): TicketOrderPlacementController {
  const { funds, canSubmit, onConfirmed } = options;
  // The machine outlives many draws, and each changes what may go out.
  const canSubmitNow = useEffectEvent(canSubmit);
  const handleConfirmed = useEffectEvent(onConfirmed);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'placeOrder',
    initial: initialTicketOrderPlacement,
    create: (context) =>
      createTicketOrderPlacement({
        ...context,
        canSubmit: (order) => canSubmitNow(order),
        onConfirmed: () => handleConfirmed(),
      }),
    inBackground: 'dispose',
  });
  const { phase, intent } = state;
  return {
    ...state,
    active: machine !== null,
    busy: !QUIET_PHASES.includes(phase),
    canRetry: phase === 'unknown' && intent !== null && isPlaceable(intent) && canSubmit(intent),
    submit: (parameters) => void machine?.submit(parameters),
    recover: () => void machine?.restore(),
    retry: (requestId) => void machine?.retry(requestId),
    close: (requestId) => void machine?.close(requestId),
    acknowledge: (requestId) => void machine?.acknowledge(requestId),
  };
}
