/*
 * Ties the opening and the transfer of one box to React. Each hook has useTicketMachine create its
 * machine, spreads the machine's state into the result and derives busy from the phase.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useTicketMachine } from '../shared/useTicketMachine';
import type { BoxTransferReceipt } from './boxTransferRecords';
import {
  createTicketBoxOpening,
  initialTicketBoxOpening,
  type TicketBoxOpeningState,
} from './createTicketBoxOpening';
import {
  createTicketBoxTransfer,
  initialTicketBoxTransfer,
  type TicketBoxTransferState,
} from './createTicketBoxTransfer';

/**
 * 'unknown', 'openingPending' and 'storageError' are left out: no step is running then, and the
 * owner must be able to try again.
 */
const AT_WORK: readonly (TicketBoxOpeningState | TicketBoxTransferState)['phase'][] = [
  'loading',
  'recovering',
  'checking',
  'submitting',
];

/** One box of the user who is signed in, and its opening. */
export function useTicketBoxOpening(funds: TicketFunds, boxNo: string) {
  const { state, machine } = useTicketMachine({
    funds,
    action: 'boxOpening',
    initial: initialTicketBoxOpening,
    create: (context) => createTicketBoxOpening(context, boxNo),
    inBackground: 'dispose',
  });
  const busy = AT_WORK.includes(state.phase);
  return {
    ...state,
    busy,
    canSubmit: !busy && state.phase !== 'storageError' && state.result?.canOpen === true,
    // Does nothing while there is no machine.
    submit: () => void machine?.submit(),
    recover: () => void machine?.restore(),
  };
}

/** The way of one box to somebody else. */
export function useTicketBoxTransfer(funds: TicketFunds, boxNo: string) {
  /** Outlives its machine: the owner may look at another app before reading it. */
  const [receipt, setReceipt] = useState<BoxTransferReceipt | null>(null);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'boxTransfer',
    initial: initialTicketBoxTransfer,
    create: (context) => {
      const transfer = createTicketBoxTransfer(context, boxNo);
      // Only a receipt that is there gets copied. States without one are passed over, so a new
      // machine starting from null doesn't wipe what the owner has yet to read.
      transfer.store.subscribe((next) => {
        if (next.receipt) setReceipt(next.receipt);
      });
      return transfer;
    },
    inBackground: 'dispose',
  });
  // The receipt must follow the spread, or the machine's own, possibly null, would replace the
  // kept one.
  return {
    ...state,
    receipt,
    busy: AT_WORK.includes(state.phase),
    prepare: machine?.prepare,
    submit: machine?.submit,
    recover: () => void machine?.restore(),
  };
}
