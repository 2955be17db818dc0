import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import type { ClientEventQueueScope, ClientEventRecord } from './clientEvent';
import { findOldestItem, readItem, removeItem, storeEvent } from './storedEvents';

export type DropReason = 'legacy_unattributed' | 'queue_capacity' | 'rejected';

interface QueueOptions {
  getScope(): ClientEventQueueScope | null;
  /** One request; the server counts a repeated event once, by its id. */
  submit(batch: { events: readonly ClientEventRecord[] }): Promise<unknown>;
  onError(error: unknown): void;
  onDrop(reason: DropReason, count: number): void;
}

const FIRST_RETRY_MS = 2000;
const LONGEST_RETRY_MS = 5 * 60_000;
/** Refusals that are not about the events themselves: the same batch may be welcome later. */
const PASSING_REFUSALS: readonly unknown[] = [
  WalletCoreErrorCode.OperationPermission,
  WalletCoreErrorCode.OperationFrequent,
  WalletCoreErrorCode.AccountDisabled,
  403,
  404,
  408,
];

/** Keeps events over restarts and sends them to the account and environment they belong to. */
export function createPersistentEventQueue({ getScope, submit, onError, onDrop }: QueueOptions) {
  let running: Promise<void> | null = null;
  let sentItem: number | null = null;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let failures = 0;
  let isPaused = false;

  /** Throws when the event can't be stored. */
  function enqueue(event: ClientEventRecord, scope: ClientEventQueueScope): void {
    const dropped = storeEvent(event, scope, sentItem);
    if (dropped > 0) onDrop('queue_capacity', dropped);
  }

  /** Sends all that waits. After a failure the next attempt has its time, whoever asks earlier. */
  async function flush(): Promise<void> {
    if (isPaused || retry !== undefined) return;
    running ??= sendAll().finally(() => {
      running = null;
    });
    await running;
  }

  async function sendAll(): Promise<void> {
    try {
      while (!isPaused && (await sendOldest()));
      failures = 0;
    } catch (error) {
      onError(error);
      const delay = Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * 2 ** failures);
      failures += 1;
      retry = setTimeout(() => {
        retry = undefined;
        void flush();
      }, delay);
    }
  }

  /** False when nothing waits. */
  async function sendOldest(): Promise<boolean> {
    const scope = getScope();
    const item = scope === null ? undefined : findOldestItem(scope);
    if (!item) return false;
    const events = readItem(item.id);
    sentItem = item.id;
    try {
      if (events.length > 0) await submit({ events });
    } catch (error) {
      if (!isRefusal(error)) throw error;
      onDrop('rejected', events.length);
    } finally {
      sentItem = null;
    }
    removeItem(item.id);
    return true;
  }

  return {
    enqueue,
    flush,
    pause: () => {
      isPaused = true;
    },
    resume: () => {
      isPaused = false;
    },
  };
}

/** The server read the batch and wants none of it: sending it again would block all that follow. */
const isRefusal = (error: unknown) =>
  isServiceRefusal(error) && !PASSING_REFUSALS.includes(error.code);
