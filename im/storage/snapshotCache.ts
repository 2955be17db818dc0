/*
 * Saves, reads and repairs the messaging state of accounts, sending each scope to the sharded or
 * the single-record layout by the prefix of its key. A save only puts its snapshot in `pending`
 * and makes sure that a writer is queued; the writer goes on until nothing newer waits. Reads and
 * repairs go through the same queue and deal with a waiting snapshot first, so they never fall
 * behind a save. The layouts are told which scopes are waiting, being written or being read, so
 * that pruning leaves them alone.
 */
import { captureError } from '@/api/log/captureError';
import {
  NATIVE_IM_INITIAL_HISTORY_LIMIT,
  NativeImMessageCapacityError,
} from '@/im/model/messageBudget';
import { isBundledRetiredImCacheScope, retiredImUserIds } from '@/im/model/retiredUsers';
import { createQueue } from '@/platform/queue/createQueue';
import { recordStore } from '@/platform/record-store/recordStore';
import type { RecordStore } from '@/platform/record-store/types';
import '@/ui/i18n/messages/messageCache';
import { t } from '@/ui/i18n/t';
import { nativeImCacheKey, SHARDED_KEYS } from './snapshot/cacheKeys';
import { removeRetiredUsersFromCache } from './snapshot/removeRetiredUsers';
import { restoreSnapshot } from './snapshot/restoreSnapshot';
import { createShardedLayout } from './snapshot/shardedLayout';
import { createSingleKeyLayout } from './snapshot/singleKeyLayout';
import type {
  CacheLayout,
  ImAccountScope,
  NativeImCacheSnapshot,
  StoredSnapshot,
} from './snapshot/types';

interface PendingSave {
  readonly scope: ImAccountScope;
  readonly snapshot: NativeImCacheSnapshot;
}

export type SnapshotCache = ReturnType<typeof createSnapshotCache>;

/** Keeps each account's messaging state on this device: a new start begins with it, unsent messages included. */
export function createSnapshotCache(store: RecordStore) {
  // Shared by all scopes, because a write in one can prune another.
  const inTurn = createQueue();
  /** Only the latest snapshot of a scope is ever written. One that fails stays for the next try. */
  const pending = new Map<string, PendingSave>();
  // At most one writer per scope; further saves get its promise.
  const writers = new Map<string, Promise<void>>();
  // A count, since several reads of a scope can overlap.
  const readers = new Map<string, number>();
  const isInUse = (key: string) => pending.has(key) || writers.has(key) || readers.has(key);
  const sharded = createShardedLayout(store, isInUse);
  const singleKey = createSingleKeyLayout(store, isInUse);
  const layoutOf = (key: string): CacheLayout =>
    key.startsWith(SHARDED_KEYS) ? sharded : singleKey;

  /** Never fails: what can't be written now is tried again later. */
  function save(scope: ImAccountScope, snapshot: NativeImCacheSnapshot): Promise<void> {
    const key = nativeImCacheKey(scope);
    // Set before the writer is looked up: one already running finds this snapshot in its next
    // round.
    pending.set(key, { scope, snapshot });
    const writer = writers.get(key) ?? inTurn(() => writeAllPending(key));
    writers.set(key, writer);
    return writer;
  }

  function retry(scope: ImAccountScope): void {
    const key = nativeImCacheKey(scope);
    const failed = pending.get(key);
    if (failed && !writers.has(key)) void save(failed.scope, failed.snapshot);
  }

  async function writeAllPending(key: string): Promise<void> {
    // Looks again after each write: if B is saved while A is being written, B follows in the next
    // round.
    for (let next = pending.get(key); next; next = pending.get(key)) {
      try {
        await writePending(key, next);
      } catch (error) {
        captureError(error, { operation: 'native_im_cache_write' });
        // With nothing newer it stops and leaves the snapshot for a retry; a newer one is tried at
        // once.
        if (pending.get(key) === next) break;
      }
    }
    // Nothing is awaited between the last look at `pending` and this line, so no save can join a
    // writer that has stopped looking.
    writers.delete(key);
  }

  async function writePending(key: string, next: PendingSave): Promise<void> {
    if (isBundledRetiredImCacheScope(next.scope)) await layoutOf(key).remove(key);
    else await layoutOf(key).write(key, next.snapshot);
    // A snapshot saved during the write is another object and must stay.
    if (pending.get(key) === next) pending.delete(key);
  }

  /** Null when nothing is stored. */
  function read(scope: ImAccountScope): Promise<NativeImCacheSnapshot | null> {
    return asReader(scope, async (key) => {
      const unsaved = pending.get(key);
      // If this fails, the read fails too and the snapshot stays pending.
      if (unsaved) await writePending(key, unsaved);
      const layout = layoutOf(key);
      if (isBundledRetiredImCacheScope(scope)) {
        await layout.remove(key);
        return null;
      }
      const stored = await layout.read(key);
      if (!stored) return null;
      const snapshot = restore(key, stored);
      const visible = removeRetiredUsersFromCache(snapshot, retiredImUserIds());
      // The same object back means that nothing was removed and nothing needs writing.
      if (visible !== snapshot) await layout.write(key, visible);
      return visible;
    });
  }

  /** After a read has found damage: keeps what can still be read, so that the scope works again. */
  function repair(scope: ImAccountScope): Promise<NativeImCacheSnapshot> {
    return asReader(scope, async (key) => {
      const layout = layoutOf(key);
      const unsaved = pending.get(key);
      // A snapshot still in memory is whole, so the damaged records aren't even read.
      const salvaged = unsaved?.snapshot ?? restore(key, await layout.salvage(key));
      const snapshot = removeRetiredUsersFromCache(salvaged, retiredImUserIds());
      await layout.replace(key, snapshot);
      if (unsaved && pending.get(key) === unsaved) pending.delete(key);
      return snapshot;
    });
  }

  async function asReader<T>(scope: ImAccountScope, work: (key: string) => Promise<T>): Promise<T> {
    const key = nativeImCacheKey(scope);
    // Counted before its turn comes, so that pruning by an earlier task spares the scope.
    readers.set(key, (readers.get(key) ?? 0) + 1);
    try {
      return await inTurn(() => work(key));
    } catch (error) {
      // Only the message changes, to a translated one; the reason is kept for the caller.
      if (!(error instanceof NativeImMessageCapacityError)) throw error;
      throw new NativeImMessageCapacityError(
        error.reason,
        t('social.messageCacheRecoveryRequired'),
      );
    } finally {
      // Runs after a failure too. The key has to go at 0, as `isInUse` asks only whether it is
      // there.
      const left = (readers.get(key) ?? 1) - 1;
      if (left > 0) readers.set(key, left);
      else readers.delete(key);
    }
  }

  return { save, retry, read, repair };
}

function restore(key: string, stored: StoredSnapshot): NativeImCacheSnapshot {
  const window = key.startsWith(SHARDED_KEYS) ? NATIVE_IM_INITIAL_HISTORY_LIMIT : undefined;
  return restoreSnapshot(key, stored, window);
}

/**
 * One instance for the whole app: the queue and the waiting snapshots live inside it, and a second
 * one on the same store would know nothing of them.
 */
export const {
  save: saveNativeImCache,
  retry: retryNativeImCacheWrite,
  read: readNativeImCache,
  repair: repairNativeImCache,
} = createSnapshotCache(recordStore);
