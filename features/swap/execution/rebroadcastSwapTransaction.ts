/*
 * Shows and repeats a transaction that was journalled as sent. Both entry points run inside the
 * journal's queue. A resend first asks for the current outcome and returns it if the swap is
 * settled; otherwise it checks the barrier, the expiry, the nonce and the balance before it sends
 * the stored bytes. Nothing is signed again, so the hash stays the same throughout.
 */
import { getAddress } from 'viem';
import { clock } from '@/platform/clock/clock';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import type { EvmClient } from '@/wallet/evm/client';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isTransactionKnown } from '@/wallet/evm/isTransactionKnown';
import { readEvmNonces } from '@/wallet/evm/readEvmNonces';
import { sendSignedTransaction } from '@/wallet/evm/sendSignedTransaction';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { barrierResolved } from './barrier';
import { bitgetCalldataHeader } from './bitgetRouter';
import type { SignedRecord } from './journalRecords';
import { outcome } from './outcome';
import { readSignedTransaction } from './signedTransaction';
import { swapClient } from './swapClient';
import * as journal from './swapJournal';
import type { SwapOutcome } from './swapOutcome';
import type { SwapRebroadcastReview } from './swapRebroadcastReview';
import type { SwapScope } from './swapScope';

export interface RebroadcastArgs {
  /** The one that the user saw. */
  expectedTxHash: string;
  /** Terms that have run out don't keep a signed transaction from being mined anyway. */
  allowExpired?: boolean;
}

/** Null when no sent transaction is journalled. */
export function getSwapRebroadcastReview(scope: SwapScope): Promise<SwapRebroadcastReview | null> {
  return journal.serialize(async () => {
    const record = await journal.read(scope);
    // A missing record has no stage either, so it fails both comparisons and gives null as well.
    if (record?.stage !== 'unknown' && record?.stage !== 'submitted') return null;
    const { txHash, intent } = record;
    const { action, chainId, from: walletAddress, expiresAt } = intent;
    const review = { txHash, action, chainId, walletAddress, expiresAt };
    // An approval buys nothing, so it has no minimum to show. For a swap the minimum and the token
    // come from the calldata that was signed, not from a quote.
    if (action !== 'swap') return { ...review, minDstAmount: null };
    const { minimum, destination } = bitgetCalldataHeader(intent.data);
    return { ...review, minDstAmount: minimum.toString(), dstTokenAddress: destination };
  });
}

/**
 * Sends the journalled transaction once more, byte for byte: whatever became of the first sending,
 * only one of the two can be mined. Null when there is none.
 */
export function rebroadcastSwapTransaction(
  scope: SwapScope,
  { expectedTxHash, allowExpired = false }: RebroadcastArgs,
  turn: EvmSendTurn,
): Promise<SwapOutcome | null> {
  return journal.serialize(async () => {
    scope.requireCurrent();
    const record = await journal.read(scope);
    if (!record) return null;
    // The journal may have moved on to another transaction while the user looked at the old one.
    if (!isSameHex(record.txHash, expectedTxHash)) throw new Error('SWAP_SCOPE_CHANGED');
    const current = await outcome(scope, record);
    // Whatever asks for a new quote is finished and must not be sent again. The second test tells
    // the compiler that the record below has signed bytes.
    if (current.requiresRequote || record.txHash === undefined) return current;

    const barrier = await journal.barrier(scope);
    // The barrier of this very transaction doesn't stand in its way. Another one's does, unless it
    // turns out to be resolved.
    const isOther = barrier !== null && barrier.txHash !== record.txHash;
    if (isOther && !(await barrierResolved(scope, barrier))) {
      throw new Error('SWAP_UNRESOLVED_TRANSACTION');
    }
    // Terms count as run out from the very millisecond of their expiry.
    if (record.intent.expiresAt <= clock.now() && !allowExpired) {
      throw new Error('SWAP_QUOTE_EXPIRED');
    }
    const client = await swapClient(scope);
    await requireMinable(client, scope, record);
    return resend(client, scope, record, turn);
  });
}

/** The nonce must still be free, and the fee affordable. */
async function requireMinable(
  client: EvmClient,
  scope: SwapScope,
  { txHash, rawTransaction }: SignedRecord,
): Promise<void> {
  const { fields } = await readSignedTransaction(rawTransaction);
  const { type, nonce, gas, gasPrice, to, data, value = 0n } = fields;
  if (type !== 'legacy' || !gas || !gasPrice) throw new Error('SWAP_STORAGE_INVALID');
  const address = getAddress(scope.address);
  const [{ mined, next }, isWaiting, balance, additionalFee] = await Promise.all([
    readEvmNonces(client, address, txHash),
    isTransactionKnown(client, txHash),
    client.getBalance({ address }),
    estimateEvmAdditionalFee({
      network: scope.network,
      account: address,
      to: to ?? undefined,
      data,
      value,
      gas,
      gasLimitIsFinal: true,
    }),
  ]);
  scope.requireCurrent();
  // With nonce 7 the mined count must be exactly 7: at 8 the place is used up, at 6 an earlier
  // transaction is still missing.
  if (mined !== nonce) throw new Error('RECOVERY_NONCE_CHANGED');
  // Nodes drop a payment that waits at this nonce for a swap that pays them more.
  if (next > nonce && !isWaiting) throw new Error('RECOVERY_NONCE_BLOCKED');
  // For 100,000 gas at 5, a value of 1,000,000 and an additional fee of 20,000, the balance must
  // reach 1,520,000.
  if (balance < gas * gasPrice + value + additionalFee) throw new Error('SWAP_GAS_INSUFFICIENT');
}

async function resend(
  client: EvmClient,
  scope: SwapScope,
  record: SignedRecord,
  turn: EvmSendTurn,
): Promise<SwapOutcome> {
  const { txHash, rawTransaction, intent } = record;
  const owner = journal.key(scope);
  // Barrier and journal are saved before the send, and a failed save stops it. If the app ends in
  // between, both already say that the transaction may be on its way.
  await journal.save(journal.barrierKey(scope), { version: 1, owner, txHash, stage: 'unknown' });
  await journal.save(owner, { ...record, stage: 'unknown' });
  scope.requireCurrent();
  // A refusal proves nothing: the transaction was sent before.
  const sent = await sendSignedTransaction(client, rawTransaction, turn).catch(
    () => 'unknown' as const,
  );
  if (sent === 'sent') {
    // A failed save is harmless for the result: the record stays at 'unknown', which is followed
    // on the chain in the same way as 'submitted'.
    await journal.save(owner, { ...record, stage: 'submitted' }).catch(() => undefined);
  }
  // A scope that changed during the send gets an error instead of an outcome, but the journal
  // already holds what was sent.
  scope.requireCurrent();
  const status = sent === 'sent' ? 'pending' : 'unknown';
  return { status, txHash, action: intent.action, requiresRequote: false };
}
