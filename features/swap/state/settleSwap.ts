import { devErrorBrief, devWarn } from '@/api/log/developmentLog';
import { TxStatus } from '@/config/network';
import {
  type LocalSwapConfirmation,
  updateLocalSwapConfirmationByHash,
} from '@/payments/sent/swapTxRecords';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import type { TxRecord } from '@/payments/sent/txRecord';
import { fetchByTxHash } from '@/payments/sent/txRecords';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { clearSettledSwapTransaction } from '../execution/clearSettledSwapTransaction';
import type { SwapExecutionReceipt, SwapOutcome } from '../execution/swapOutcome';
import type { SwapScope } from '../execution/swapScope';
import { extractActualSwapAmounts } from '../rules/extractActualSwapAmounts';
import { type ActiveSwap, describeSwap, type SwapPair } from './activeSwap';
import { awaitSentSwapRow, extractSwapMetaFromDbRow } from './sentSwapRow';

/**
 * Writes the end of a swap into the history, with the amounts that the chain shows, and forgets its
 * journal. Gives the swap for the screen to follow, when there is something new to tell.
 */
export async function settleSwap(
  scope: SwapScope,
  outcome: SwapOutcome,
  active: ActiveSwap | null,
): Promise<ActiveSwap | null> {
  const { txHash, action, status, requiresRequote } = outcome;
  if (!txHash || !requiresRequote) return null;
  const hashes = await listSwapHashes(scope, txHash);
  const isEnded = action === 'swap' && (status === 'confirmed' || status === 'failed');
  const followed = active && hashes.includes(active.hash.toLowerCase()) ? active : null;
  const settled = isEnded ? await settleRow(scope, { ...outcome, txHash }, hashes, followed) : null;
  for (const hash of hashes) {
    await clearSettledSwapTransaction(scope, hash).catch(() => undefined);
  }
  return settled;
}

/** All hashes that the swap went by: one that was sped up or cancelled ends under a new one. */
async function listSwapHashes(scope: SwapScope, txHash: string): Promise<readonly string[]> {
  const hash = txHash.toLowerCase();
  const attempts = await listRecoveryAttempts(scope).catch(() => []);
  const winner = attempts.find((attempt) => attempt.txHash === hash);
  const earlier = winner ? [winner.originalTxHash, ...winner.candidateHashes] : [];
  return [...new Set([hash, ...earlier])];
}

async function settleRow(
  scope: SwapScope,
  outcome: SwapOutcome & { txHash: string },
  hashes: readonly string[],
  followed: ActiveSwap | null,
): Promise<ActiveSwap | null> {
  const row = await findRow(hashes);
  const isOpen = row?.status === TxStatus.PENDING || row?.status === TxStatus.TIMEOUT;
  if (!followed && row && !isOpen) return null;

  const { txHash, status, receipt } = outcome;
  const pair = followed ?? (row && extractSwapMetaFromDbRow(row));
  const end = {
    txHash: row?.tx_hash ?? txHash,
    walletAccountId: scope.accountId,
    fee: readFee(receipt),
    blockNumber: receipt?.blockNumber,
    blockTimestamp: receipt?.blockTimestamp,
  };
  if (status === 'failed') {
    await updateRow({ ...end, status: TxStatus.FAILED });
    return followed ? { ...followed, hash: txHash } : pair && describeSwap(txHash, pair);
  }
  const confirmed = { ...end, status: TxStatus.SUCCESS, minedHash: txHash };
  if (!pair) {
    await updateRow(confirmed);
    return null;
  }
  const { paid, received } = readAmounts(scope, pair, receipt);
  const swap = describeSwap(txHash, pair, paid, received);
  await updateRow({
    ...confirmed,
    sourceAmount: swap.srcAmount,
    destinationAmount: swap.dstAmount,
    sourceUnits: paid.toString(),
    destinationUnits: received.toString(),
  });
  return swap;
}

async function findRow(hashes: readonly string[]): Promise<TxRecord | null> {
  for (const hash of hashes) {
    await awaitSentSwapRow(hash);
    const row = await fetchByTxHash(hash).catch(() => null);
    if (row) return row;
  }
  return null;
}

function readAmounts(
  { address }: SwapScope,
  { details }: SwapPair,
  receipt: SwapExecutionReceipt | undefined,
): { paid: bigint; received: bigint } {
  const { srcToken, dstToken, srcAmountUnits, quotedDstUnits } = details;
  if (!receipt) return { paid: srcAmountUnits, received: quotedDstUnits };
  const { gasUsed, effectiveGasPrice, nativeBalanceBefore, nativeBalanceAfter } = receipt;
  const { srcAmountUnits: paid, dstAmountUnits: received } = extractActualSwapAmounts({
    ownerAddress: address,
    srcToken,
    dstToken,
    quotedSrcUnits: srcAmountUnits,
    quotedDstUnits,
    txValue: BigInt(receipt.txValue),
    receipt: {
      gasUsed: toBigInt(gasUsed),
      effectiveGasPrice: toBigInt(effectiveGasPrice),
      logs: receipt.logs,
    },
    nativeBalanceBefore: toBigInt(nativeBalanceBefore) ?? null,
    nativeBalanceAfter: toBigInt(nativeBalanceAfter) ?? null,
  });
  return { paid, received };
}

function readFee(receipt: SwapExecutionReceipt | undefined): bigint | undefined {
  const gasUsed = toBigInt(receipt?.gasUsed);
  const price = toBigInt(receipt?.effectiveGasPrice);
  return gasUsed === undefined || price === undefined ? undefined : gasUsed * price;
}

function toBigInt(text: string | undefined): bigint | undefined {
  return text === undefined ? undefined : BigInt(text);
}

/** The history must not keep a swap from being over. */
async function updateRow(update: LocalSwapConfirmation): Promise<void> {
  try {
    await updateLocalSwapConfirmationByHash(update);
    invalidateTxListCaches({ discardSnapshots: true });
  } catch (error) {
    const label = update.status === TxStatus.FAILED ? '[swap.tx-db.fail]' : '[swap.tx-db.confirm]';
    devWarn(label, devErrorBrief(error));
  }
}
