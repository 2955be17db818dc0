import { getAddress, type Hex, type TransactionReceipt } from 'viem';
import { isSameText } from '@/wallet/cache/bscCoreMarket';
import type { EvmClient } from '@/wallet/evm/client';
import { readReceipt } from '@/wallet/evm/confirmation';
import { listRecoveryAttempts } from '@/wallet/recovery/listRecoveryAttempts';
import { readRecoveryOutcome } from '@/wallet/recovery/readRecoveryOutcome';
import type { EvmRecoveryAttempt } from '@/wallet/recovery/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/recovery/recoveryScope';
import { failure } from './swapJournal';
import { verifySwapReceipt } from './swapReceipt';

/** A count that old has reached all nodes, and no reorganisation takes it back. */
const SETTLED_DEPTH = 10n;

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
  if (settled || nonce === undefined) return settled;
  if (!(await isNonceLongUsed(client, scope, nonce))) return null;
  // It may have been mined since the first look.
  return (await readMined(client, scope, txHash)) ?? { kind: 'superseded' };
}

/** Sped up twice, a transaction is an original of the first attempt only, and a candidate of both. */
export function concernsTransaction(attempt: EvmRecoveryAttempt, txHash: string): boolean {
  const { originalTxHash, candidateHashes } = attempt;
  return [originalTxHash, ...candidateHashes].some((hash) => isSameText(hash, txHash));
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
    const hasSucceeded = verifySwapReceipt(txHash, receipt) === 'success';
    return { kind: 'mined', receipt, hasSucceeded };
  } catch (cause) {
    scope.requireCurrent();
    throw failure('SWAP_RECEIPT_UNAVAILABLE', cause);
  }
}

async function readReplacement(scope: EvmRecoveryScope, txHash: Hex): Promise<Settlement | null> {
  const attempts = await listRecoveryAttempts(scope);
  for (const attempt of attempts.filter((each) => concernsTransaction(each, txHash))) {
    const outcome = await readRecoveryOutcome(scope, attempt);
    scope.requireCurrent();
    if (outcome === 'accelerated' || outcome === 'cancelled' || outcome === 'failed') {
      const hasSucceeded = outcome === 'accelerated';
      return { kind: 'replaced', txHash: attempt.txHash, hasSucceeded };
    }
  }
  return null;
}

/** False also where the node can't tell: then the transaction stays open. */
async function isNonceLongUsed(
  client: EvmClient,
  scope: EvmRecoveryScope,
  nonce: number,
): Promise<boolean> {
  try {
    const latest = await client.getBlockNumber();
    const blockNumber = latest > SETTLED_DEPTH ? latest - SETTLED_DEPTH : 0n;
    const address = getAddress(scope.address);
    return (await client.getTransactionCount({ address, blockNumber })) > nonce;
  } catch {
    return false;
  } finally {
    scope.requireCurrent();
  }
}
