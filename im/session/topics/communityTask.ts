import '@/ui/i18n/messages/communityErrors';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { type CommunityFailure, classifyCommunityFailure } from '../groups/communityFailure';
import { type CommunityFlight, CommunityOperationGate } from '../groups/communityOperationGate';
import { isReadingRefused } from './isReadingRefused';

interface CommunityTaskState {
  readonly busy: boolean;
  /** The text of what went wrong in the last run. */
  readonly error: MessageKey | null;
}

export type CommunityOperation<T> = (signal: AbortSignal) => Promise<T>;

/** Runs one operation at a time, for as long as `isWanted` holds and until it is closed. */
export interface CommunityTask {
  readonly getState: () => CommunityTaskState;
  readonly subscribe: (listener: () => void) => () => void;
  /** Undefined when it was not begun, failed, or came too late. A failure shows as `error`. */
  readonly run: <T>(operation: CommunityOperation<T>) => Promise<T | undefined>;
  readonly setError: (error: MessageKey | null) => void;
  readonly isCurrent: () => boolean;
  /** Gives the function that closes it, and ends what runs. */
  readonly open: () => () => void;
}

const ERROR_TEXTS: Readonly<Record<CommunityFailure, MessageKey>> = {
  englishRequired: 'community.englishRequired',
  recoveryUnavailable: 'community.recoveryUnavailable',
  unavailable: 'community.unavailable',
  conflict: 'community.conflict',
  rateLimited: 'community.rateLimited',
  invalidInput: 'community.invalidInput',
  requestFailed: 'community.requestFailed',
};

export function createCommunityTask(isWanted: () => boolean): CommunityTask {
  const store = createStore<CommunityTaskState>(() => ({ busy: false, error: null }));
  const gate = new CommunityOperationGate();
  let isOpen = false;
  let latest: CommunityFlight | undefined;

  const isCurrent = () => isOpen && isWanted();

  function fail(error: unknown): void {
    const kind = classifyCommunityFailure(error);
    if (kind === 'requestFailed') captureError(error, { feature: 'community', action: 'request' });
    // A lapsed login takes nothing away: what the user has typed stays for the next try.
    const isLoginOver = kind === 'unavailable' && !isReadingRefused(error);
    store.setState({ error: ERROR_TEXTS[isLoginOver ? 'requestFailed' : kind] });
  }

  return {
    getState: store.getState,
    subscribe: (listener) => store.subscribe(listener),
    isCurrent,
    setError: (error) => {
      if (isCurrent()) store.setState({ error });
    },
    run: async (operation) => {
      const flight = isCurrent() ? gate.begin(gate) : undefined;
      if (!flight) return undefined;
      latest = flight;
      const { signal } = flight.abort;
      const counts = () => !signal.aborted && isCurrent();
      store.setState({ busy: true, error: null });
      try {
        const result = await operation(signal);
        return counts() ? result : undefined;
      } catch (error) {
        if (counts()) fail(error);
        return undefined;
      } finally {
        gate.finish(flight);
        if (flight === latest) store.setState({ busy: false });
      }
    },
    open: () => {
      isOpen = true;
      return () => {
        isOpen = false;
        gate.cancel(gate);
      };
    },
  };
}
