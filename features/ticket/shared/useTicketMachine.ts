import { useFocusEffect } from 'expo-router';
import { useCallback, useEffectEvent, useState } from 'react';
import { type StoreApi, useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { TicketFundsScope } from '@/payments/funds/ticketFundsScope';
import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/types';
import { ticketOwner } from './ticketOwner';

export interface TicketMachine<State> {
  store: StoreApi<State>;
  /** Finds out what became of the intent that is kept. */
  restore: () => Promise<void>;
  dispose: () => void;
  /** Makes a longer operation stop at its next opportunity. */
  pause?: () => void;
}

export interface TicketMachineContext {
  /** Whose intents these are. */
  owner: string;
  baseUrl: string;
  accessToken: string;
  scopeForCurrent: () => TicketFundsScope;
  /** Has a refused session restored, and reports everything else. */
  onError: (error: unknown) => void;
}

interface TicketMachineOptions<State, Machine extends TicketMachine<State>> {
  funds: TicketFunds;
  /** Names the machine's work in error reports. */
  action: string;
  initial: State;
  create: (context: TicketMachineContext) => Machine;
  /** What happens to the machine while the app is out of sight. */
  inBackground: 'dispose' | 'pause' | 'keep';
}

/**
 * A machine for as long as its screen is in front and its user signed in. It is restored whenever
 * screen or app come back. Without a machine the state is the initial one.
 */
export function useTicketMachine<State, Machine extends TicketMachine<State>>(
  options: TicketMachineOptions<State, Machine>,
): { state: State; machine: Machine | null } {
  const { funds, action, initial, create, inBackground } = options;
  const { baseUrl, scopeKey, session } = funds;
  const identity =
    session && JSON.stringify([ticketOwner(baseUrl, session), scopeKey, session.accessToken]);
  const [idleStore] = useState(() => createStore<State>(() => initial));
  const [held, setHeld] = useState<{ identity: string; machine: Machine } | null>(null);

  const takeScope = useEffectEvent(() => funds.scopeForCurrent());
  const handleError = useEffectEvent((error: unknown) => {
    if (isAuthError(error) && renewRefusedSession(funds)) return;
    captureError(error, { module: 'ticket', action });
  });
  const make = useEffectEvent(() => {
    if (!session) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
    return create({
      owner: ticketOwner(baseUrl, session),
      baseUrl,
      accessToken: session.accessToken,
      scopeForCurrent: () => takeScope(),
      onError: (error) => handleError(error),
    });
  });

  useFocusEffect(
    useCallback(() => {
      if (!identity) return;
      let machine: Machine | null = null;
      const stop = () => {
        machine?.dispose();
        machine = null;
        setHeld(null);
      };
      const start = () => {
        stop();
        machine = make();
        setHeld({ identity, machine });
        void machine.restore();
      };
      const follow = (status: AppStatus) => {
        if (status === 'active') {
          if (machine) void machine.restore();
          else start();
        } else if (inBackground === 'dispose') stop();
        else if (inBackground === 'pause') machine?.pause?.();
      };
      if (inBackground !== 'dispose' || appState.current() === 'active') start();
      const endFollowing = appState.subscribe(follow);
      return () => {
        endFollowing();
        stop();
      };
    }, [identity, inBackground]),
  );

  const machine = held !== null && held.identity === identity ? held.machine : null;
  return { state: useStore(machine?.store ?? idleStore), machine };
}
