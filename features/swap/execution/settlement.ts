/*
 * Works out how a sent transaction ended by asking three sources in a fixed order: its own
 * receipt, the recorded attempts to recover it, and finally whether its nonce is used up. The
 * first source with an answer decides, and null means that none had one. A settlement is returned
 * only after the scope was checked again following the read that gave it.
 */
import type { Hex, TransactionReceipt } from 'viem';
import type { EvmClient } from '@/wallet/evm/client';
import { readReceipt } from '@/wallet/evm/confirmation';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isSuperseded } from '@/wallet/evm/isSuperseded';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { readRecoveryOutcome } from '@/wallet/stuck-payments/readRecoveryOutcome';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { failure } from './swapJournal';
import { verifySwapReceipt } from './swapReceipt';

/** How a sent transaction ended. */
export type Settlement =
  | { kind: 'mined'; receipt: TransactionReceipt; hasSucceeded: boolean }
  | { kind: 'replaced'; txHash: Hex; hasSucceeded: boolean }
  /** Its nonce went to a transaction that this device doesn't know. */
  | { kind: 'superseded' };

interface SentTransaction {
  txHash: Hex;
  /** Unknown once the transaction itself is gone. */
  nonce: number | undefined;
}

/** Null while the transaction may still be in flight. */
export async function readSettlement(
  client: EvmClient,
  scope: EvmRecoveryScope,
  { txHash, nonce }: SentTransaction,
): Promise<Settlement | null> {
  const settled =
    (await readMined(client, scope, txHash)) ?? (await readReplacement(scope, txHash));
  // Without a nonce the last question can't be asked, so null then only means undecided.
  if (settled || nonce === undefined) return settled;
  // A replacement takes the same nonce, so asking this before the recovery records would report a
  // known replacement as superseded.
  const isOver = await isSuperseded(client, { address: scope.address, hash: txHash, nonce });
  scope.requireCurrent();
  return isOver ? { kind: 'superseded' } : null;
}

/** Sped up twice, a transaction is an original of the first attempt only, and a candidate of both. */
export function concernsTransaction(attempt: EvmRecoveryAttempt, txHash: string): boolean {
  const { originalTxHash, candidateHashes } = attempt;
  return [originalTxHash, ...candidateHashes].some((hash) => isSameHex(hash, txHash));
}

async function readMined(
  client: EvmClient,
  scope: EvmRecoveryScope,
  txHash: Hex,
): Promise<Settlement | null> {
  try {
    const receipt = await readReceipt(client, txHash);
    scope.requireCurrent();
    if (!receipt) return null;
    // A reverted transaction still counts as mined, with hasSucceeded false. A receipt of another
    // hash, or one without status or block, throws here and leaves as SWAP_RECEIPT_UNAVAILABLE.
    const hasSucceeded = verifySwapReceipt(txHash, receipt) === 'success';
    return { kind: 'mined', receipt, hasSucceeded };
  } catch (cause) {
    // Checked first, so that a stale scope is reported as such and not as a missing receipt.
    scope.requireCurrent();
    throw failure('SWAP_RECEIPT_UNAVAILABLE', cause);
  }
}

async function readReplacement(scope: EvmRecoveryScope, txHash: Hex): Promise<Settlement | null> {
  const attempts = await listRecoveryAttempts(scope);
  for (const attempt of attempts.filter((each) => concernsTransaction(each, txHash))) {
    const outcome = await readRecoveryOutcome(scope, attempt);
    scope.requireCurrent();
    // Other outcomes settle nothing, and the next attempt is tried. Of these three, only an
    // accelerated transaction did what the original was meant to do.
    if (outcome === 'accelerated' || outcome === 'cancelled' || outcome === 'failed') {
      const hasSucceeded = outcome === 'accelerated';
      return { kind: 'replaced', txHash: attempt.txHash, hasSucceeded };
    }
  }
  return null;
}
