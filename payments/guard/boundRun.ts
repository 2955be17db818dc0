/*
 * Puts one deadline and one cancel signal around a series of awaited steps. The caller passes each
 * step to `bounded`, can hand on the returned scope to code that makes its own checks, and calls
 * `end` afterwards to release the timer and the listener.
 */
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { SendRecoveryError } from './SendRecoveryError';

interface RunBounds {
  scope: EvmRecoveryScope;
  limitMs: number;
  now: () => number;
  signal?: AbortSignal;
}

/** Ends every step of a run at its deadline or when it is cancelled, whatever the step waits for. */
export function boundRun({ scope, limitMs, now, signal }: RunBounds) {
  const deadline = now() + limitMs;
  let stop = (_code: string) => {};
  const stopped = new Promise<never>((_resolve, reject) => {
    stop = (code) => reject(new SendRecoveryError(code));
  });
  // Between two steps nobody listens.
  stopped.catch(() => {});
  const cancel = () => stop('RECOVERY_AUTH_CANCELLED');
  const timer = setTimeout(() => stop('RECOVERY_WAIT_TIMEOUT'), limitMs);
  signal?.addEventListener('abort', cancel);
  // A signal that was aborted earlier fires no new event, so the listener alone would miss it.
  if (signal?.aborted) cancel();

  const requireCurrent = () => {
    if (signal?.aborted) throw new SendRecoveryError('RECOVERY_AUTH_CANCELLED');
    if (now() >= deadline) throw new SendRecoveryError('RECOVERY_WAIT_TIMEOUT');
    scope.requireCurrent();
  };

  return {
    scope: { ...scope, requireCurrent },
    async bounded<Result>(step: () => Promise<Result>): Promise<Result> {
      requireCurrent();
      // A step that loses this race is not aborted: it runs on, and its result is dropped.
      const result = await Promise.race([step(), stopped]);
      requireCurrent();
      return result;
    },
    end: () => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', cancel);
    },
  };
}
