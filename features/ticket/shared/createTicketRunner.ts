import { createStore, type StoreApi } from 'zustand/vanilla';
import { isAuthError } from '@/api/wallet-core/errors';
import type { TicketFundsScope } from '@/payments/funds/ticketFundsScope';
import type { Queue } from '@/platform/queue/createQueue';

type Scope = Pick<TicketFundsScope, 'requireCurrent'>;
export type TicketStage = 'storage' | 'request';

/** What one operation of a machine works with. Each of these throws once the operation is stale. */
export interface TicketSteps<State> {
  requireCurrent: () => void;
  publish: (state: State) => void;
  /** Work on the device's storage, or a request: where an operation fails tells what follows. */
  storage: <Result>(work: () => Result | Promise<Result>) => Promise<Result>;
  request: <Result>(work: () => Result | Promise<Result>) => Promise<Result>;
  /** For a failure that the operation itself deals with. */
  report: (error: unknown) => void;
}

interface TicketRunnerOptions<State> {
  initial: State;
  /** One queue for all machines that must not work at the same time. */
  inTurn: Queue;
  scopeForCurrent: () => Scope;
  onError: (error: unknown) => void;
  toFailed: (state: State, stage: TicketStage, error: unknown) => State;
}

export interface TicketRunner<State> {
  store: StoreApi<State>;
  /** Does nothing while an operation is running; never rejects. */
  run: (operation: (steps: TicketSteps<State>) => Promise<void>) => Promise<void>;
  isRunning: () => boolean;
  /** A look that nobody asked for: it shows nothing and bars no operation, and rejects if it fails. */
  lookQuietly: <Result>(look: (requireCurrent: () => void) => Promise<Result>) => Promise<Result>;
  /** What is running ends at its next step, and nothing is published any more. */
  dispose: () => void;
  isDisposed: () => boolean;
}

/**
 * The frame of every machine that carries a user's order to a known outcome: one operation at a
 * time, each under a scope of its own.
 */
export function createTicketRunner<State>(
  options: TicketRunnerOptions<State>,
): TicketRunner<State> {
  const { initial, inTurn, scopeForCurrent, onError, toFailed } = options;
  const store = createStore<State>(() => initial);
  let isRunning = false;
  let isDisposed = false;

  const openScope = () => {
    const scope = scopeForCurrent();
    return () => {
      if (isDisposed) throw new Error('Ticket operation disposed');
      scope.requireCurrent();
    };
  };

  const perform = async (operation: (steps: TicketSteps<State>) => Promise<void>) => {
    const requireCurrent = openScope();
    let stage: TicketStage = 'storage';
    const at =
      (next: TicketStage) =>
      async <Result>(work: () => Result | Promise<Result>) => {
        requireCurrent();
        stage = next;
        try {
          return await work();
        } finally {
          requireCurrent();
        }
      };
    const publish = (state: State) => {
      requireCurrent();
      store.setState(state, true);
    };
    const report = (error: unknown) => {
      requireCurrent();
      onError(error);
      // A refused token has just ended the scope.
      requireCurrent();
    };
    try {
      requireCurrent();
      await operation({
        requireCurrent,
        publish,
        storage: at('storage'),
        request: at('request'),
        report,
      });
    } catch (error) {
      try {
        report(error);
        publish(toFailed(store.getState(), stage, error));
      } catch {
        // Stale: nobody waits for the outcome.
      }
    }
  };

  return {
    store,
    run: async (operation) => {
      if (isRunning || isDisposed) return;
      isRunning = true;
      await inTurn(() => perform(operation));
      isRunning = false;
    },
    isRunning: () => isRunning,
    lookQuietly: async (look) => {
      const requireCurrent = openScope();
      try {
        return await look(requireCurrent);
      } catch (error) {
        requireCurrent();
        // Only a new session helps; all else was told when an operation failed.
        if (isAuthError(error)) onError(error);
        throw error;
      }
    },
    dispose: () => {
      isDisposed = true;
    },
    isDisposed: () => isDisposed,
  };
}
