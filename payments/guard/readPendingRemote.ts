/*
 * Wraps a remote read in scope checks and repeats it at once, a single time, after a timeout, a
 * network error or an unavailable service. Other failures go straight to the caller, as does a
 * second one.
 */
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { type RemoteFailureKind, remoteFailure } from './remoteFailure';

const PASSING_FAILURES: ReadonlySet<RemoteFailureKind> = new Set([
  'timeout',
  'network',
  'service-unavailable',
]);

/** Reads a service's list, a second time where the first failure may have passed. */
export async function readPendingRemote<Result>(
  { requireCurrent }: Pick<EvmRecoveryScope, 'requireCurrent'>,
  read: () => Promise<Result>,
): Promise<Result> {
  const attempt = async () => {
    requireCurrent();
    const result = await read();
    requireCurrent();
    return result;
  };
  try {
    return await attempt();
  } catch (error) {
    // A stale scope ends the read with its own error, before any retry.
    requireCurrent();
    if (!PASSING_FAILURES.has(remoteFailure(error))) throw error;
    return attempt();
  }
}
