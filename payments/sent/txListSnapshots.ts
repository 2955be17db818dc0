import { clock } from '@/platform/clock/clock';
import type { TxRecord } from './txRecord';

/** One loaded page of an account's history. Times are in milliseconds. */
export interface TxListSnapshot {
  fetchedAt: number;
  /** The newest first. */
  items: readonly TxRecord[];
  hasMore: boolean;
  page: number;
  /** Why rows may be missing. */
  warning?: Error;
  /** Transactions have changed since. */
  invalidated?: boolean;
}

const HISTORY_SNAPSHOT_MAX_AGE_MS = 24 * 60 * 60 * 1000;
export const MAX_CACHED_TX_ROWS = 500;
const MAX_KEYS = 64;

export type TxListSnapshots = ReturnType<typeof createTxListSnapshots>;

export function createTxListSnapshots(freshMs: number) {
  const snapshots = new Map<string, TxListSnapshot>();

  function get(key: string, now = clock.now()): TxListSnapshot | null {
    const snapshot = snapshots.get(key);
    if (!snapshot) return null;
    if (now - snapshot.fetchedAt < HISTORY_SNAPSHOT_MAX_AGE_MS) return snapshot;
    snapshots.delete(key);
    return null;
  }

  return {
    /** However old or incomplete: better than an empty list while the page loads. */
    get,
    /** Only what spares a request. */
    getFresh(key: string, now = clock.now()): TxListSnapshot | null {
      const snapshot = get(key, now);
      if (!snapshot || snapshot.warning || snapshot.invalidated) return null;
      // A clock that was put right meanwhile may show less than it did then.
      return Math.abs(now - snapshot.fetchedAt) < freshMs ? snapshot : null;
    },
    set(key: string, snapshot: TxListSnapshot): void {
      if (!snapshots.has(key)) {
        for (const oldest of snapshots.keys()) {
          if (snapshots.size < MAX_KEYS) break;
          snapshots.delete(oldest);
        }
      }
      snapshots.set(key, { ...snapshot, items: snapshot.items.slice(0, MAX_CACHED_TX_ROWS) });
    },
    invalidate(): void {
      for (const [key, snapshot] of snapshots) {
        snapshots.set(key, { ...snapshot, invalidated: true });
      }
    },
    clear(): void {
      snapshots.clear();
    },
  };
}
