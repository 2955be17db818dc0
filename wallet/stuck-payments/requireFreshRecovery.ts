/*
 * Compares what the node says now with a stuck transaction read earlier, and hands back the client
 * only when nothing has moved; quoting calls it both before and after pricing.
 */
import type { EvmClient } from '@/wallet/evm/client';
import { isUnchanged, type PendingEvmTransaction, parsePending } from './pendingTransaction';
import { readKnownHashes } from './readKnownHashes';
import { recoveryClient } from './recoveryClient';
import type { EvmRecoveryScope } from './recoveryScope';

/** Only a transaction at the account's next nonce, unmined and as it was quoted, can be replaced. */
export async function requireFreshRecovery(
  scope: EvmRecoveryScope,
  pending: PendingEvmTransaction,
): Promise<EvmClient> {
  const { client, chainId, address } = await recoveryClient(scope);
  const read = readKnownHashes(scope, client, chainId);
  const [{ transaction, receipt }, latestNonce] = await Promise.all([
    read(pending.hash),
    client.getTransactionCount({ address, blockTag: 'latest' }),
  ]);
  // Wallet, account or network may have changed while both reads were under way.
  scope.requireCurrent();
  // With a pending nonce of 7, a count of 8 means that the nonce is spent, and 6 that an earlier
  // transaction has to be mined first.
  if (receipt || latestNonce > pending.nonce) throw new Error('NONCE_ALREADY_CONFIRMED');
  if (latestNonce < pending.nonce) throw new Error('RECOVERY_NONCE_GAP');
  if (!transaction) throw new Error('RECOVERY_TRANSACTION_NOT_FOUND');
  if (!isUnchanged(parsePending(transaction, chainId, address), pending)) {
    throw new Error('RECOVERY_TRANSACTION_CHANGED');
  }
  return client;
}
