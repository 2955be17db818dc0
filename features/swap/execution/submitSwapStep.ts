import type { Hex } from 'viem';
import type { SubmittedTransaction } from '../rules/runConfirmedSwap';
import { SwapExpiredBeforeSigning } from '../rules/SwapExpiredBeforeSigning';
import { type CheckedBroadcast, signAndBroadcastChecked } from './signAndBroadcastChecked';
import type { SwapOutcome } from './swapOutcome';

/** The nonce is given for a transaction that has just been sent, not for an earlier one. */
export type SwapRecordListener = (record: SwapOutcome, nonce?: number) => void;

/** Signs and sends one step of a confirmed swap. */
export async function submitSwapStep(
  broadcast: Omit<CheckedBroadcast, 'onJournalStart'>,
  onRecord: SwapRecordListener,
): Promise<SubmittedTransaction> {
  let hasStarted = false;
  const onJournalStart = () => {
    hasStarted = true;
  };
  let record: SwapOutcome;
  try {
    record = await signAndBroadcastChecked({ ...broadcast, onJournalStart });
  } catch (error) {
    const isExpiry = error instanceof Error && error.message === 'SWAP_QUOTE_EXPIRED';
    throw isExpiry && !hasStarted ? new SwapExpiredBeforeSigning() : error;
  }
  onRecord(record, hasStarted ? broadcast.nonce : undefined);
  const { txHash, status } = record;
  if (!hasStarted || !txHash) throw new Error('SWAP_UNRESOLVED_TRANSACTION');
  return { hash: txHash as Hex, status: status === 'pending' ? 'submitted' : 'unknown' };
}
