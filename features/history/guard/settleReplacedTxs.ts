/*
 * Settles open history rows whose payment was replaced by another transaction with the same nonce.
 * Attempts are grouped by nonce, the chain is asked which hash of a group was mined, and the rows
 * of that group are then written to match. Caches and balances are refreshed once after all
 * groups, and only if something was settled. A group without a receipt stays open and makes the
 * result false.
 */
import { eq } from 'drizzle-orm';
import type { Hex, TransactionReceipt } from 'viem';
import { TxStatus } from '@/config/network';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { txs } from '@/wallet/db/schema';
import { hasSelfCancelShape } from '@/wallet/recovery/pendingTransaction';
import { recoveryClient } from '@/wallet/recovery/recoveryClient';
import type { EvmRecoveryAttempt } from '@/wallet/recovery/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/recovery/recoveryScope';
import { mergeConfirmationExt } from '../records/mergeConfirmationExt';
import { fetchOpenTxs } from '../records/openTxs';
import { invalidateTxListCaches } from '../txListInvalidation';
import type { TxRecord } from '../txRecord';

/**
 * Writes into the history how payments ended that were cancelled or sped up; a faster one goes on
 * under its new hash. Gives whether none of them is left open.
 */
export async function settleReplacedTxs(
  scope: EvmRecoveryScope,
  attempts: readonly EvmRecoveryAttempt[],
): Promise<boolean> {
  if (attempts.length === 0) return true;
  const { accountId, network, address } = scope;
  const open = (await fetchOpenTxs(accountId, network, address)).filter(
    // A swap is settled with the amounts that its receipt shows.
    ({ ext }) => ext.source !== 'local_swap',
  );
  // Both count nonces with open rows, not the rows themselves.
  let settled = 0;
  let left = 0;
  for (const [nonce, hashes] of groupByNonce(attempts)) {
    // Only the hash of the row is lower-cased here, so the hashes of the attempts have to come in
    // lower case to match.
    const rows = open.filter(({ tx_hash }) => hashes.has(tx_hash.toLowerCase() as Hex));
    // With no open row there is nothing to write, and the nonce does not count as left open.
    if (rows.length === 0) continue;
    const winner = await findWinner(scope, [...hashes]);
    if (winner) await writeEnds(rows, winner, nonce);
    if (winner) settled += 1;
    else left += 1;
  }
  if (settled > 0) {
    invalidateTxListCaches();
    const { walletAccounts, tokens } = useWalletCacheStore.getState();
    const sender = walletAccounts.find(({ id }) => id === accountId);
    // The account may no longer be in the store; the history is written all the same.
    if (sender) await batchRefreshAccountBalances(sender, tokens, network);
  }
  return left === 0;
}

/**
 * Gathers every hash known for a nonce, without repeats. Two attempts on nonce 7, one replacing A
 * by B and one replacing B by C, give 7 → {A, B, C}.
 */
function groupByNonce(attempts: readonly EvmRecoveryAttempt[]): Map<number, Set<Hex>> {
  const groups = new Map<number, Set<Hex>>();
  for (const { nonce, txHash, originalTxHash, candidateHashes } of attempts) {
    const hashes = groups.get(nonce) ?? [];
    groups.set(nonce, new Set([...hashes, txHash, originalTxHash, ...candidateHashes]));
  }
  return groups;
}

interface Winner {
  receipt: TransactionReceipt;
  isCancel: boolean;
  /** In seconds. */
  minedAt: number;
}

async function findWinner(
  scope: EvmRecoveryScope,
  hashes: readonly Hex[],
): Promise<Winner | undefined> {
  // What a block holds is true whatever is selected by now.
  const { client, address } = await recoveryClient({ ...scope, requireCurrent: () => {} });
  // A lookup that fails is treated like a missing receipt: it rules out that hash for now, and
  // without any receipt the nonce is left open.
  const receipts = await Promise.all(
    hashes.map((hash) => client.getTransactionReceipt({ hash }).catch(() => undefined)),
  );
  // A chain accepts one transaction per sender and nonce, so at most one of these hashes can have
  // a receipt.
  const receipt = receipts.find((found) => found !== undefined);
  if (!receipt) return undefined;
  const [transaction, block] = await Promise.all([
    client.getTransaction({ hash: receipt.transactionHash }),
    client.getBlock({ blockNumber: receipt.blockNumber }),
  ]);
  // Judged by the mined transaction itself, not by what the attempt was meant to be.
  const isCancel = hasSelfCancelShape(transaction, address);
  return { receipt, isCancel, minedAt: Number(block.timestamp) };
}

async function writeEnds(
  rows: readonly TxRecord[],
  { receipt, isCancel, minedAt }: Winner,
  nonce: number,
): Promise<void> {
  const { transactionHash, blockNumber, gasUsed, effectiveGasPrice } = receipt;
  const own = rows.find(({ tx_hash }) => tx_hash.toLowerCase() === transactionHash);
  // The row that goes on with the mined transaction. If A was sped up as B and only A has a row,
  // that row takes over hash B. If B was a cancellation without a row of its own, nobody inherits
  // and A is written as failed.
  const heir = own ?? (isCancel ? undefined : rows[0]);
  for (const row of rows) {
    const ext = mergeConfirmationExt({ ...row.ext, nonce }, blockNumber);
    // The fee is in the chain's smallest unit: 21000 gas at 3000000000 gives "63000000000000". The
    // other rows keep their hash and merely end as failed.
    const end =
      row === heir
        ? {
            tx_hash: transactionHash,
            status: receipt.status === 'success' ? TxStatus.SUCCESS : TxStatus.FAILED,
            fee: (gasUsed * effectiveGasPrice).toString(),
          }
        : { status: TxStatus.FAILED };
    await db
      .update(txs)
      .set({ ...end, block_timestamp: minedAt, ext })
      .where(eq(txs.id, row.id));
  }
}
