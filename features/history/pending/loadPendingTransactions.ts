import { settleMissedTxs } from '@/payments/guard/followReplacement';
import {
  loadPendingCandidateHashes,
  type PendingCandidates,
} from '@/payments/guard/loadPendingCandidateHashes';
import {
  discoverPendingEvmTransactions,
  type PendingEvmDiscovery,
} from '@/wallet/stuck-payments/discoverPendingEvmTransactions';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';

export type PendingRecoveryData = PendingEvmDiscovery &
  Pick<PendingCandidates, 'incomplete' | 'attempts'>;

/** Everything of the account that no block holds yet, as far as the sources answer. */
export async function loadPendingTransactions(
  scope: EvmRecoveryScope,
): Promise<PendingRecoveryData> {
  const { hashes, incomplete, attempts } = await loadPendingCandidateHashes(scope);
  const discovery = await discoverPendingEvmTransactions({ ...scope, knownHashes: hashes });
  scope.requireCurrent();
  settleMissedTxs(scope, attempts, discovery.latestNonce);
  return { ...omitReplaced(discovery, attempts), incomplete, attempts };
}

/** Nodes drop a transaction for its replacement: that one isn't lost. */
function omitReplaced(
  discovery: PendingEvmDiscovery,
  attempts: readonly EvmRecoveryAttempt[],
): PendingEvmDiscovery {
  const heldNonces = new Set(discovery.items.map(({ nonce }) => nonce));
  const replaced = new Set(
    attempts
      .filter(({ nonce }) => heldNonces.has(nonce))
      .flatMap(({ txHash, originalTxHash, candidateHashes }) => [
        txHash,
        originalTxHash,
        ...candidateHashes,
      ]),
  );
  const notFoundHashes = discovery.notFoundHashes.filter((hash) => !replaced.has(hash));
  return { ...discovery, notFoundHashes };
}
