/*
 * Works out what a journalled swap or approval has come to. Records that never reached the send
 * fail at once; for the others the signed bytes give the nonce, and the hash and nonce together
 * let the chain tell whether the transaction was mined, replaced or superseded. Without a
 * settlement the outcome stays open and the barrier stays in place. With one the barrier is
 * resolved first, and a settled swap then gets its amounts where a receipt can be read.
 */
import type { Hex, TransactionReceipt } from 'viem';
import { clock } from '@/platform/clock/clock';
import type { EvmClient } from '@/wallet/evm/client';
import { readReceipt } from '@/wallet/evm/confirmation';
import { resolveBarrierOf } from './barrier';
import type { SignedRecord, SwapJournalRecord } from './journalRecords';
import { readSettlement, type Settlement } from './settlement';
import { readSignedTransaction } from './signedTransaction';
import { swapClient } from './swapClient';
import type { SwapExecutionReceipt, SwapOutcome } from './swapOutcome';
import { buildSwapExecutionReceipt, verifySwapReceipt } from './swapReceipt';
import type { SwapScope } from './swapScope';

/** Some nodes forget old transactions: without a receipt, such a swap may still have succeeded. */
const REMEMBERED_MS = 24 * 60 * 60 * 1000;

/** What became of a journalled transaction. A settled one bars nothing from here on. */
export async function outcome(scope: SwapScope, record: SwapJournalRecord): Promise<SwapOutcome> {
  const { action } = record.intent;
  // A record still at 'signing' has no hash. The signed bytes are saved before the send, so
  // nothing has left the device.
  if (record.txHash === undefined) return { status: 'failed', action, requiresRequote: true };
  const { txHash, stage } = record;
  // The stage becomes 'unknown' before the send, so 'signed' means that no node was asked or that
  // one refused for good. The barrier is saved just before that change and may already exist.
  if (stage === 'signing' || stage === 'signed') {
    await resolveBarrierOf(scope, txHash);
    return { status: 'failed', action, txHash, requiresRequote: true };
  }

  const client = await swapClient(scope);
  const { nonce } = (await readSignedTransaction(record.rawTransaction)).fields;
  const settlement = await readSettlement(client, scope, { txHash, nonce });
  if (!settlement) {
    const status = stage === 'submitted' ? 'pending' : 'unknown';
    return { status, action, txHash, requiresRequote: false };
  }
  // The journal is replaced or deleted next: a barrier without it would stay.
  await resolveBarrierOf(scope, txHash);
  if (settlement.kind === 'superseded') {
    // With terms that ran out on Monday at 12:00, a superseded swap counts as failed up to Tuesday
    // at 12:00 and as unknown after that.
    const isForgotten = clock.now() > record.intent.expiresAt + REMEMBERED_MS;
    return { status: isForgotten ? 'unknown' : 'failed', action, txHash, requiresRequote: true };
  }
  const settled = {
    status: settlement.hasSucceeded ? 'confirmed' : 'failed',
    action,
    txHash: settlement.kind === 'replaced' ? settlement.txHash : txHash,
    requiresRequote: true,
  } as const;
  // A replacement that failed has no swap amounts to tell, so it gets no summary. The journalled
  // transaction itself is summarised even when it failed.
  const isMined = settlement.kind === 'mined' || settlement.hasSucceeded;
  if (action !== 'swap' || !isMined) return settled;
  const receipt = await summarise(client, scope, record, settlement);
  return receipt ? { ...settled, receipt } : settled;
}

async function summarise(
  client: EvmClient,
  scope: SwapScope,
  record: SignedRecord,
  settlement: Exclude<Settlement, { kind: 'superseded' }>,
): Promise<SwapExecutionReceipt | undefined> {
  const receipt =
    settlement.kind === 'mined' ? settlement.receipt : await readSuccess(client, settlement.txHash);
  scope.requireCurrent();
  return receipt && buildSwapExecutionReceipt(client, scope, record, receipt);
}

/** A replacement is known to have won; its receipt only tells the amounts. */
async function readSuccess(
  client: EvmClient,
  txHash: Hex,
): Promise<TransactionReceipt | undefined> {
  try {
    const receipt = await readReceipt(client, txHash);
    return receipt && verifySwapReceipt(txHash, receipt) === 'success' ? receipt : undefined;
  } catch {
    // A receipt that can't be read costs the summary alone: the status was already settled without
    // it.
    return undefined;
  }
}
