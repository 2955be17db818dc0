import { captureError } from '@/api/log/captureError';
import { imRequestRetryAfter } from '@/im/requests/requestRecovery';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import type { NativeImState } from '../nativeImState';

export interface PreparationPorts {
  readonly readState: () => NativeImState;
  /** Whether the same user still messages, and the list still stands. */
  readonly isCurrent: () => boolean;
}

/** How many of the list's first chats are prepared. */
export const PREPARED_CHATS = 3;
/** After a failure that names no time itself. */
const COOL_DOWN_MS = 30_000;

export const isAppInFront = () => appState.current() === 'active';

export function isAppUnlocked(): boolean {
  const { hasHydrated, isLocked } = useAppLockStore.getState();
  return hasHydrated && !isLocked;
}

export function firstGroupIds({ conversations }: NativeImState): readonly string[] {
  return conversations
    .filter(({ kind }) => kind === 'group')
    .slice(0, PREPARED_CHATS)
    .map(({ targetId }) => targetId);
}

/**
 * What a job asks the service for, one at a time, and how long it waits after a failure. It outlasts the job,
 * so that the next one neither hurries nor asks twice.
 */
export class PreparationQueue {
  #running: Promise<unknown> | undefined;
  #coolDown = { generation: 0, until: 0 };

  async settled(): Promise<void> {
    while (this.#running) await this.#running.catch(() => undefined);
  }

  async run<Result>(request: Promise<Result>): Promise<Result> {
    const running = request.finally(() => {
      if (this.#running === running) this.#running = undefined;
    });
    this.#running = running;
    return running;
  }

  coolDown(generation: number, error: unknown): void {
    const wait = imRequestRetryAfter(error) || COOL_DOWN_MS;
    this.#coolDown = { generation, until: clock.now() + wait };
  }

  mustWait(generation: number): boolean {
    return this.#coolDown.generation === generation && clock.now() < this.#coolDown.until;
  }
}

/**
 * Runs a batch when there is time for it, and again each time the app's state changes. Gives the function
 * that ends this; a batch that runs looks for itself whether it may go on.
 */
export function runInIdleTime(
  runBatch: () => Promise<void>,
  canStart: () => boolean,
  timeout?: number,
): () => void {
  let isRunning = false;
  let cancel = () => {};
  const run = async () => {
    if (isRunning) return;
    isRunning = true;
    try {
      await runBatch();
    } catch (error) {
      captureError(error, { operation: 'native_im_group_access_preparation' });
    }
    isRunning = false;
  };
  const schedule = () => {
    cancel();
    if (canStart()) cancel = scheduleIdleWork(() => void run(), timeout);
  };
  schedule();
  const unsubscribe = appState.subscribe(schedule);
  return () => {
    cancel();
    unsubscribe();
  };
}
