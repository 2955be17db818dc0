import { type Hex, keccak256 } from 'viem';
import type { BroadcastOutcome } from '@/wallet/evm/sendSignedTransaction';
import type { SignedRecord, SwapIntent, SwapJournalRecord } from './journalRecords';

export interface BroadcastSteps {
  /** Saves the scope's journal. */
  write: (record: SwapJournalRecord) => Promise<void>;
  /** Saves the barrier for this transaction. */
  block: (txHash: Hex) => Promise<void>;
  /** Throws once the scope is stale or the terms have run out. */
  requireReady: () => void;
  requireNonce: () => Promise<unknown>;
  sign: () => Hex;
  send: (rawTransaction: Hex) => Promise<BroadcastOutcome>;
}

/**
 * What a node says of a transaction that it will not take. Any other refusal may hide that the
 * transaction is on its way.
 */
const FINAL_REFUSALS: readonly [RegExp, string][] = [
  [/insufficient funds/i, 'SWAP_GAS_INSUFFICIENT'],
  [/replacement transaction underpriced/i, 'RECOVERY_NONCE_BLOCKED'],
  [/underpriced|intrinsic gas/i, 'SWAP_FEE_CHANGED'],
];

/**
 * Journal, barrier, send, in this order: wherever the app ends, the next start knows what may have
 * left the device.
 */
export async function journalSwapBroadcast(
  intent: SwapIntent,
  { write, block, requireReady, requireNonce, sign, send }: BroadcastSteps,
): Promise<{ status: 'pending' | 'unknown'; txHash: Hex }> {
  const journalled = { ...intent, value: intent.value.toString() };
  await write({ version: 1, stage: 'signing', intent: journalled });
  requireReady();
  const rawTransaction = sign();
  const txHash = keccak256(rawTransaction);
  const signed = {
    version: 1,
    stage: 'signed',
    intent: journalled,
    rawTransaction,
    txHash,
  } as const;
  await write(signed);
  await requireNonce();
  requireReady();

  await block(txHash);
  await write({ ...signed, stage: 'unknown' });
  // From here on nothing may end the broadcast: a transaction that never leaves would bar the next.
  if ((await sendOrTakeBack(signed, write, send)) === 'unknown')
    return { status: 'unknown', txHash };
  // The chain tells the same as this record, only later.
  await write({ ...signed, stage: 'submitted' }).catch(() => undefined);
  return { status: 'pending', txHash };
}

async function sendOrTakeBack(
  signed: SignedRecord,
  write: BroadcastSteps['write'],
  send: BroadcastSteps['send'],
): Promise<BroadcastOutcome> {
  try {
    return await send(signed.rawTransaction);
  } catch (error) {
    const reason = error instanceof Error ? error.message : '';
    const refusal = FINAL_REFUSALS.find(([pattern]) => pattern.test(reason));
    if (!refusal) return 'unknown';
    await write(signed);
    throw new Error(refusal[1], { cause: error });
  }
}
