import { clock } from '@/platform/clock/clock';
import { getImConnectionRevision, isImConnected } from '../../transport/connectionStatus';

export type RefreshKind = 'conversations' | 'directories';
/** "interrupted" is neither: what was read may be wrong already. */
export type RefreshOutcome = 'done' | 'failed' | 'interrupted';
export type RefreshOutcomes = ReadonlyMap<RefreshKind, RefreshOutcome>;

interface Entry {
  doneAt?: number;
  failures: number;
  retryAt: number;
  /** In which the latest pass began. */
  connection?: number;
}

export const NATIVE_IM_INBOX_REFRESH_INTERVAL_MS = 30_000;
const FRESH_MS: Readonly<Record<RefreshKind, number>> = {
  conversations: NATIVE_IM_INBOX_REFRESH_INTERVAL_MS,
  directories: 60_000,
};
const FIRST_WAIT_MS = 30_000;
const MAX_FAILURES = 3;

/** What of one user's lists has to be loaded when nobody insists on it. */
export class RefreshAgenda {
  readonly #entries: Readonly<Record<RefreshKind, Entry>> = {
    conversations: { failures: 0, retryAt: 0 },
    directories: { failures: 0, retryAt: 0 },
  };

  isDue(kind: RefreshKind): boolean {
    const { retryAt, connection } = this.#entries[kind];
    // Nobody tells what happened while there was no connection.
    if (isImConnected() && connection !== getImConnectionRevision()) return true;
    return clock.now() >= retryAt && !this.isFresh(kind);
  }

  isFresh(kind: RefreshKind): boolean {
    const { doneAt } = this.#entries[kind];
    return doneAt !== undefined && clock.now() - doneAt < FRESH_MS[kind];
  }

  /** `connection` is the revision of the connection at the start of the pass. */
  record(outcomes: RefreshOutcomes, connection: number): void {
    for (const [kind, outcome] of outcomes) {
      const entry = this.#entries[kind];
      entry.connection = connection;
      if (outcome === 'done') entry.doneAt = clock.now();
      entry.failures = outcome === 'failed' ? Math.min(MAX_FAILURES, entry.failures + 1) : 0;
      entry.retryAt =
        outcome === 'failed' ? clock.now() + FIRST_WAIT_MS * 2 ** (entry.failures - 1) : 0;
    }
  }
}
