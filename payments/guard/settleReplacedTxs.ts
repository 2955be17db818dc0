import type { Hex } from 'viem';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { fetchOpenPayments, findWinner, showEnds, writeEnds } from './paymentEnds';

/**
 * Writes into the history how payments ended that were cancelled or sped up; a faster one goes on
 * under its new hash. Gives whether none of them is left open.
 */
export async function settleReplacedTxs(
  scope: EvmRecoveryScope,
  attempts: readonly EvmRecoveryAttempt[],
): Promise<boolean> {
  if (attempts.length === 0) return true;
  const open = await fetchOpenPayments(scope);
  let settled = 0;
  let left = 0;
  for (const [nonce, hashes] of groupByNonce(attempts)) {
    const rows = open.filter(({ tx_hash }) => hashes.has(tx_hash.toLowerCase() as Hex));
    if (rows.length === 0) continue;
    const winner = await findWinner(scope, [...hashes]);
    if (winner) await writeEnds(rows, winner, nonce);
    if (winner) settled += 1;
    else left += 1;
  }
  if (settled > 0) await showEnds(scope);
  return left === 0;
}

function groupByNonce(attempts: readonly EvmRecoveryAttempt[]): Map<number, Set<Hex>> {
  const groups = new Map<number, Set<Hex>>();
  for (const { nonce, txHash, originalTxHash, candidateHashes } of attempts) {
    const hashes = groups.get(nonce) ?? [];
    groups.set(nonce, new Set([...hashes, txHash, originalTxHash, ...candidateHashes]));
  }
  return groups;
}
