import { useQueryClient } from '@tanstack/react-query';
import { useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { appState } from '@/platform/app-state/appState';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketMachine } from '../shared/useTicketMachine';
import { withConversionFeedback } from './conversionFeedback';
import type { TicketConversionInput, TicketConversionKind } from './conversionIntent';
import {
  createTicketConversion,
  initialTicketConversion,
  mayBeOpen,
} from './createTicketConversion';

const BUSY_PHASES = ['loading', 'submitting', 'checking'] as const;

type BusyPhase = (typeof BUSY_PHASES)[number];

export interface TicketConversionController {
  /** What it is busy with: until then no other conversion can be started. */
  busyWith: BusyPhase | null;
  /** Nobody knows yet whether the last one has been executed. */
  isPending: boolean;
  start: (input: TicketConversionInput) => void;
}

/** The conversions of the user who is signed in, one at a time; toasts tell how they end. */
export function useTicketConversion(
  funds: TicketFunds,
  kind: TicketConversionKind,
  onChanged: () => void,
): TicketConversionController {
  const client = useQueryClient();
  // The machine outlives many draws.
  const handleChanged = useEffectEvent(onChanged);
  const { state, machine } = useTicketMachine({
    funds,
    action: 'convertAsset',
    initial: initialTicketConversion,
    create: (context) =>
      withConversionFeedback(
        createTicketConversion({
          ...context,
          kind,
          isInFront: () => appState.current() === 'active',
          onChanged: () => handleChanged(),
          onChangedUnseen: () =>
            void client.invalidateQueries({ queryKey: privateTicketKey(funds) }),
        }),
        kind,
      ),
    inBackground: 'keep',
  });
  useLookAgain(machine !== null && mayBeOpen(state), async () => machine?.look());
  return {
    // Without a machine nothing is at work, whatever the state begins with.
    busyWith: (machine && BUSY_PHASES.find((phase) => phase === state.phase)) ?? null,
    isPending: machine !== null && state.phase === 'pending',
    start: (input) => void machine?.start(input),
  };
}
