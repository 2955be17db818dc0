import type { PendingEvmDiscovery } from './discoverPendingEvmTransactions';
import type { EvmRecoveryAttempt } from './recoveryRecord';

type Found = Pick<PendingEvmDiscovery, 'items' | 'notFoundHashes'> & {
  attempts: EvmRecoveryAttempt[];
};

/**
 * Leaves out replacements that never arrived: the node doesn't know them, but holds another
 * transaction of their nonce. The app ended before it sent them, or the node refused them. Waiting
 * for one would bar the address for as long as its payment is stuck.
 */
export function omitUnsentAttempts<Discovery extends Found>(discovery: Discovery): Discovery {
  const { items, notFoundHashes, attempts } = discovery;
  const heldNonces = new Set(items.map(({ nonce }) => nonce));
  const unsent = new Set(
    attempts
      .filter(({ txHash, nonce }) => heldNonces.has(nonce) && notFoundHashes.includes(txHash))
      .map(({ txHash }) => txHash),
  );
  return {
    ...discovery,
    notFoundHashes: notFoundHashes.filter((hash) => !unsent.has(hash)),
    attempts: attempts.filter(({ txHash }) => !unsent.has(txHash)),
  };
}
