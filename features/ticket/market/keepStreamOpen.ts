import { clock } from '@/platform/clock/clock';

const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 30_000;
/** Keeps the phones of all users from coming back at the same instant. */
const JITTER_MS = 500;
/** A server may well end a connection that has served this long. */
const FULL_LIFE_MS = 50_000;

interface StreamOptions {
  /** Reads one connection to its end, which is always a failure. */
  connect: (signal: AbortSignal, onUpdate: () => void) => Promise<never>;
  /** Tells whether to connect again. */
  onFailure: (error: Error, isGraceful: boolean) => boolean;
}

/** One connection after the other, until the function that it gives is called. */
export function keepStreamOpen({ connect, onFailure }: StreamOptions): () => void {
  const ending = new AbortController();
  let delay = FIRST_DELAY_MS;
  let waiting: ReturnType<typeof setTimeout> | undefined;

  const open = async () => {
    const openedAt = clock.monotonicNow();
    let hasUpdate = false;
    try {
      await connect(ending.signal, () => {
        hasUpdate = true;
        delay = FIRST_DELAY_MS;
      });
    } catch (failure) {
      if (ending.signal.aborted) return;
      const error =
        failure instanceof Error
          ? failure
          : new Error('Ticket streaming failed', { cause: failure });
      const isGraceful =
        error.message === 'Ticket stream closed' &&
        hasUpdate &&
        clock.monotonicNow() - openedAt >= FULL_LIFE_MS;
      if (!onFailure(error, isGraceful)) return;
      const jitter = Math.floor(Math.random() * JITTER_MS);
      waiting = setTimeout(() => void open(), (isGraceful ? 0 : delay) + jitter);
      delay = Math.min(delay * 2, LONGEST_DELAY_MS);
    }
  };
  void open();
  return () => {
    ending.abort();
    clearTimeout(waiting);
  };
}
