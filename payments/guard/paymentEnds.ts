import { eq } from 'drizzle-orm';
import type { Hex, TransactionReceipt } from 'viem';
import { TxStatus } from '@/config/network';
import { mergeConfirmationExt } from '@/payments/sent/mergeConfirmationExt';
import { fetchOpenTxs } from '@/payments/sent/openTxs';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import type { TxRecord } from '@/payments/sent/txRecord';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { txs } from '@/wallet/db/schema';
import { readReceipt } from '@/wallet/evm/confirmation';
import { hasSelfCancelShape } from '@/wallet/stuck-payments/pendingTransaction';
import { recoveryClient } from '@/wallet/stuck-payments/recoveryClient';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';

/** Payments that may still wait for a block, as far as this device knows. */
export async function fetchOpenPayments({ accountId, network, address }: EvmRecoveryScope) {
  const open = await fetchOpenTxs(accountId, network, address);
  // A swap is settled with the amounts that its receipt shows.
  return open.filter(({ ext }) => ext.source !== 'local_swap');
}

/** After a payment's end was written. */
export async function showEnds({ accountId, network }: EvmRecoveryScope): Promise<void> {
  invalidateTxListCaches();
  const { walletAccounts, tokens } = useWalletCacheStore.getState();
  const sender = walletAccounts.find(({ id }) => id === accountId);
  if (sender) await batchRefreshAccountBalances(sender, tokens, network);
}

/** The mined transaction of a nonce. */
interface Winner {
  receipt: TransactionReceipt;
  isCancel: boolean;
  /** In seconds. */
  minedAt: number;
}

/** The one of the transactions that a block holds. */
export async function findWinner(
  scope: EvmRecoveryScope,
  hashes: readonly Hex[],
): Promise<Winner | undefined> {
  // What a block holds is true whatever is selected by now.
  const { client, address } = await recoveryClient({ ...scope, requireCurrent: () => {} });
  const receipts = await Promise.all(hashes.map((hash) => readReceipt(client, hash)));
  const receipt = receipts.find((found) => found !== undefined);
  if (!receipt) return undefined;
  const [transaction, block] = await Promise.all([
    client.getTransaction({ hash: receipt.transactionHash }),
    client.getBlock({ blockNumber: receipt.blockNumber }),
  ]);
  const isCancel = hasSelfCancelShape(transaction, address);
  return { receipt, isCancel, minedAt: Number(block.timestamp) };
}

/** The winner's row goes on under its hash; the others failed. */
export async function writeEnds(
  rows: readonly TxRecord[],
  { receipt, isCancel, minedAt }: Winner,
  nonce: number,
): Promise<void> {
  const { transactionHash, blockNumber, gasUsed, effectiveGasPrice } = receipt;
  const own = rows.find(({ tx_hash }) => tx_hash.toLowerCase() === transactionHash);
  const heir = own ?? (isCancel ? undefined : rows[0]);
  for (const row of rows) {
    const ext = mergeConfirmationExt({ ...row.ext, nonce }, blockNumber);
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
