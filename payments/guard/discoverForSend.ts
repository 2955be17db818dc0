import type { Network } from '@/config/network';
import { discoverPendingEvmTransactions } from '@/wallet/stuck-payments/discoverPendingEvmTransactions';
import { omitUnsentAttempts } from '@/wallet/stuck-payments/omitUnsentAttempts';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { settleMissedTxs } from './followReplacement';
import { loadPendingCandidateHashes, type PendingCandidates } from './loadPendingCandidateHashes';
import { SendRecoveryError } from './SendRecoveryError';
import type { SendRecoveryDiscovery } from './sendRecoveryPorts';

/** What a run found, for support: counts and kinds only. */
export interface SendRecoveryDiagnostics extends Pick<PendingCandidates, 'remoteFailures'> {
  network: Network;
  candidateCount: number;
  incompleteSources: PendingCandidates['incompleteReasons'];
  /** These two only after the node has answered. */
  missingHashCount?: number;
  unsupportedHashCount?: number;
}

/** Finds what is in the way of a new transaction; refuses to guess when a source is missing. */
export async function discoverForSend(
  scope: EvmRecoveryScope,
  report: (diagnostics: SendRecoveryDiagnostics) => void,
): Promise<SendRecoveryDiscovery> {
  const candidates = await loadPendingCandidateHashes(scope);
  scope.requireCurrent();
  const diagnostics: SendRecoveryDiagnostics = {
    network: scope.network,
    candidateCount: candidates.hashes.length,
    incompleteSources: candidates.incompleteReasons,
    remoteFailures: candidates.remoteFailures,
  };
  report(diagnostics);
  if (candidates.incomplete) throw new SendRecoveryError('RECOVERY_DISCOVERY_INCOMPLETE');

  const discovery = await discoverPendingEvmTransactions({
    ...scope,
    knownHashes: candidates.hashes,
  }).catch((error: unknown) => {
    scope.requireCurrent();
    throw isRecoveryFailure(error)
      ? error
      : new Error('RECOVERY_RPC_UNAVAILABLE', { cause: error });
  });
  scope.requireCurrent();
  report({
    ...diagnostics,
    missingHashCount: discovery.notFoundHashes.length,
    unsupportedHashCount: discovery.unsupportedHashes.length,
  });
  const { latestNonce } = discovery;
  settleMissedTxs(scope, candidates.attempts, latestNonce);
  // A used nonce is in nobody's way, and a node that has forgotten its winner can't name it.
  const attempts = candidates.attempts.filter(({ nonce }) => nonce >= latestNonce);
  return omitUnsentAttempts({ ...discovery, incomplete: false, attempts });
}

function isRecoveryFailure(error: unknown): boolean {
  return error instanceof Error && /^(RECOVERY|NONCE)_/.test(error.message);
}
