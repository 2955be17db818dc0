/*
 * Takes one step of a swap from its checked terms to a broadcast, as a single task in the
 * journal's queue. It first derives the intent, then looks for an earlier transaction that is
 * unsettled or already did this step, and returns that outcome instead of signing. Otherwise it
 * runs the preflight and hands signing, storing and sending to the journalled broadcast. Scope and
 * expiry are checked again after waits, since both can change meanwhile.
 */
import type { Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import { sendSignedTransaction } from '@/wallet/evm/sendSignedTransaction';
import type { EvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { ConfirmedSwapAction } from '../rules/runConfirmedSwap';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { barrierResolved } from './barrier';
import { bitgetRead } from './bitgetRead';
import type { SwapIntent } from './journalRecords';
import { journalSwapBroadcast } from './journalSwapBroadcast';
import { outcome } from './outcome';
import { preflightBitgetPostUnlock } from './preflight';
import { checkedIntent } from './requireBitgetIntent';
import * as journal from './swapJournal';
import type { SwapOutcome } from './swapOutcome';
import type { SwapScope } from './swapScope';

export interface CheckedBroadcast {
  scope: SwapScope;
  client: EvmClient;
  instruction: BitgetSwapInstruction;
  action: ConfirmedSwapAction;
  /** In wei. */
  maximumFee: bigint;
  nonce: number;
  /** Of the terms that the user confirmed. */
  expectedFingerprint?: Hex;
  signer: EvmSigner;
  turn: EvmSendTurn;
  /** From here on, terms that run out end the swap. */
  onJournalStart: () => void;
}

/** The only way by which a swap's transactions are signed and sent. */
export function signAndBroadcastChecked(request: CheckedBroadcast): Promise<SwapOutcome> {
  // The lookup and the broadcast share one queued task. Split in two, a second request could slip
  // in between, find nothing pending and sign as well.
  return journal.serialize(async () => {
    const { scope, instruction, action, expectedFingerprint } = request;
    const intent = checkedIntent(scope, instruction, action);
    if (expectedFingerprint && intent.fingerprint !== expectedFingerprint) {
      throw new Error('SWAP_INTENT_INVALID');
    }
    // Terms expire at the very millisecond: with expiresAt 1000, a clock at 999 passes and one at
    // 1000 throws.
    const requireReady = () => {
      scope.requireCurrent();
      if (intent.expiresAt <= clock.now()) throw new Error('SWAP_QUOTE_EXPIRED');
    };
    requireReady();
    // When an earlier outcome is returned, onJournalStart was never called, which is how
    // submitSwapStep knows that nothing new was sent.
    return (await findUnsettled(scope, intent)) ?? (await broadcast(request, intent, requireReady));
  });
}

/** What stands in the way of a new transaction: one in flight, or this very step done before. */
async function findUnsettled(scope: SwapScope, intent: SwapIntent): Promise<SwapOutcome | null> {
  const barrier = await journal.barrier(scope);
  const previous = await journal.read(scope);
  // A barrier for the journal's own transaction is not judged here, because outcome() below
  // settles that transaction.
  const isOwn = previous?.txHash !== undefined && previous.txHash === barrier?.txHash;
  if (barrier && !isOwn && !(await barrierResolved(scope, barrier))) {
    return { status: 'unknown', requiresRequote: false };
  }
  if (!previous) return null;
  const result = await outcome(scope, previous);
  const isSameStep = previous.intent.fingerprint === intent.fingerprint;
  // An earlier transaction still in flight is returned whatever its step. Once settled, it blocks
  // only its own repetition: after a mined approval, the swap has another fingerprint, gets null
  // and may go ahead, while the same approval gets its old result.
  return !result.requiresRequote || isSameStep ? result : null;
}

async function broadcast(
  { scope, client, action, maximumFee, nonce, signer, turn, onJournalStart }: CheckedBroadcast,
  intent: SwapIntent,
  requireReady: () => void,
): Promise<SwapOutcome> {
  requireReady();
  const { gas, gasPrice } = await bitgetRead(
    'pre-sign',
    () => preflightBitgetPostUnlock(client, scope, intent, maximumFee, nonce),
    requireReady,
  );
  const sender = await createEvmClient(scope.network);
  requireReady();
  // Called after the last check of this function, because submitSwapStep turns an expiry into
  // SwapExpiredBeforeSigning only as long as this has not run.
  onJournalStart();

  const owner = journal.key(scope);
  const { chainId, to, data, value } = intent;
  // The steps are passed as functions, so their order is set by journalSwapBroadcast and not by
  // this list. The barrier stores the journal's key as its owner, through which readOwner finds
  // the signed record again.
  const sent = await journalSwapBroadcast(intent, {
    write: (record) => journal.save(owner, record),
    block: (txHash) =>
      journal.save(journal.barrierKey(scope), { version: 1, owner, txHash, stage: 'unknown' }),
    requireReady,
    requireNonce: () => requireEvmNonceClear(client, scope.address, nonce),
    sign: () =>
      signer.sign({ type: 'legacy', chainId, nonce, to, data, value, gas, gasPrice }, turn),
    send: (rawTransaction) => sendSignedTransaction(sender, rawTransaction, turn),
  });
  return { ...sent, action, requiresRequote: false };
}
