/*
 * Replaces a waiting EVM transaction with the one that a quote describes. The whole run happens
 * inside the journal: the quote is checked, tracking is resolved, a record with the signed bytes
 * is found or made, and only then does sending begin. That record carries the state between the
 * steps, its stage moving from signed, through registered where a service takes it, to unknown and
 * then submitted. It outlives a failed send, so a second call with the same quote object picks it
 * up instead of signing again.
 */
import { type Hex, keccak256, type TransactionSerializable } from 'viem';
import { sendSignedTransaction } from '@/wallet/evm/sendSignedTransaction';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { PaymentKind, recoveryPaymentProduct } from '@/wallet/order-payments/paymentData';
import {
  type PaymentAuthentication,
  unlockPaymentSigner,
} from '@/wallet/order-payments/unlockPaymentSigner';
import {
  registerRecoveryPayment,
  resolveFundingRecoveryTracking,
  resolveGiftRecoveryTracking,
} from './paidOrderTracking';
import { requireRecoveryFeeBudget } from './recoveryFees';
import { inJournal, MAX_RECORDS, readSaved, saveRecord } from './recoveryJournal';
import { encode } from './recoveryJson';
import { type EvmRecoveryQuote, requireIssuedRecoveryQuote } from './recoveryQuote';
import {
  type EvmRecoveryAttempt,
  type EvmRecoveryRecord,
  rebuildRequest,
  savedTerms,
  toAttempt,
} from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';
import { applyRecoveryFeeBaselines } from './recoveryTerms';
import { recoveryTransaction } from './recoveryTransaction';
import { requireFreshRecovery } from './requireFreshRecovery';

export interface EvmRecoveryRequest {
  scope: EvmRecoveryScope;
  /** From `quoteEvmRecovery`, for this very scope. */
  quote: EvmRecoveryQuote;
  /**
   * Used only when a new signature is needed; a retry that finds its record doesn't unlock the
   * signer.
   */
  authentication: PaymentAuthentication;
  turn: EvmSendTurn;
}

/**
 * At most one of the two is true when they come from resolveTracking.
 */
type Tracking = Pick<EvmRecoveryRecord, 'giftTracked' | 'fundingTracked'>;

/** What was signed for a quote: trying it again sends the same bytes. */
const signedHashes = new WeakMap<EvmRecoveryQuote, Hex>();

/** Signs a quoted replacement, stores it, tells the order's service, and sends it: in this order. */
export function signAndBroadcastEvmRecovery(
  request: EvmRecoveryRequest,
): Promise<EvmRecoveryAttempt> {
  const { scope, quote } = request;
  // The copy keeps later changes to the caller's scope object out of the awaited steps. The quote
  // is passed on as it is, since signedHashes finds it by object identity.
  const own = { ...scope, funding: scope.funding && { ...scope.funding } };
  return inJournal(async () => {
    const record = await prepareRecord({ ...request, scope: own });
    // Remembered before anything is sent, so that after a failure from here on the next try has a
    // hash to look up.
    signedHashes.set(quote, record.txHash);
    scope.requireCurrent();
    return toAttempt(await broadcast({ ...request, scope: own }, record));
  });
}

/** The quote's signed record: the one of an earlier try, else a new one. */
async function prepareRecord(request: EvmRecoveryRequest): Promise<EvmRecoveryRecord> {
  const { scope, quote } = request;
  await requireUsable(scope, quote);
  const records = await readSaved(scope);
  const sameNonce = records.filter(({ nonce }) => nonce === quote.nonce);
  const tracking = await resolveTracking(scope, quote, sameNonce);
  // A quote that hasn't been signed has no hash in the map, so no record matches.
  const signed = records.find(({ txHash }) => txHash === signedHashes.get(quote));
  if (!signed) {
    // The limit stops new records only; a retry still goes ahead with a full journal.
    if (records.length >= MAX_RECORDS) throw new Error('RECOVERY_STORAGE_FULL');
    return signRecord(request, sameNonce, tracking);
  }
  // Only a flag that turns from false to true causes a write. The signed bytes and their hash stay
  // the same.
  const isNewlyTracked =
    (tracking.fundingTracked && !signed.fundingTracked) ||
    (tracking.giftTracked && !signed.giftTracked);
  if (!isNewlyTracked) return signed;
  const updated = { ...signed, ...tracking };
  await saveRecord(scope, updated);
  return updated;
}

async function signRecord(
  { scope, quote, authentication, turn }: EvmRecoveryRequest,
  sameNonce: readonly EvmRecoveryRecord[],
  tracking: Tracking,
): Promise<EvmRecoveryRecord> {
  const { original, action, gas, terms } = quote;
  const required = applyRecoveryFeeBaselines(terms, sameNonce.map(savedTerms));
  // If the saved terms for this nonce would change the quoted ones, the quote is refused before
  // the signer is unlocked.
  if (encode(required) !== encode(terms)) throw new Error('RECOVERY_QUOTE_STALE');

  const signer = await unlockPaymentSigner('RECOVERY', scope, authentication, scope.requireCurrent);
  await requireUsable(scope, quote);
  const request = recoveryTransaction(original, action, gas, terms);
  await requireRecoveryFeeBudget(scope, request);
  // Checked again because the steps above were awaited; from here to the signature nothing else
  // is.
  await requireUsable(scope, quote);
  const rawTransaction = signer.sign(request as TransactionSerializable, turn);
  // At most one transaction per nonce can be mined, so the record keeps the hashes of the known
  // rivals, each once. Candidates [A] and a saved record B that replaced A give [A, B]; the new
  // hash goes into txHash alone.
  const candidateHashes = new Set([
    ...original.candidateHashes,
    ...sameNonce.flatMap((record) => [
      record.txHash,
      record.originalTxHash,
      ...record.original.candidateHashes,
    ]),
  ]);
  const record: EvmRecoveryRecord = {
    version: 1,
    stage: 'signed',
    rawTransaction,
    fundingTracked: tracking.fundingTracked,
    giftTracked: tracking.giftTracked,
    txHash: keccak256(rawTransaction),
    original: { ...original, candidateHashes: [...candidateHashes] },
    originalTxHash: original.hash,
    nonce: original.nonce,
    action,
  };
  // Saved before the bytes are handed on: if this fails, nothing is sent.
  await saveRecord(scope, record);
  return record;
}

/**
 * A gift match ends the search, and funding is resolved only without one. Flags of earlier records
 * with the same nonce count, so a replacement of a replacement stays tracked.
 */
async function resolveTracking(
  scope: EvmRecoveryScope,
  { original }: EvmRecoveryQuote,
  sameNonce: readonly EvmRecoveryRecord[],
): Promise<Tracking> {
  const isGift = sameNonce.some(({ giftTracked }) => giftTracked);
  const giftTracked = await resolveGiftRecoveryTracking(scope, original, isGift);
  if (giftTracked) return { giftTracked, fundingTracked: false };
  const fundingTracked = await resolveFundingRecoveryTracking(scope, original, {
    fundingTracked:
      recoveryPaymentProduct(original.input) === PaymentKind.UsdtDeposit ||
      sameNonce.some((record) => record.fundingTracked),
    locallyUntracked: sameNonce.some(
      (record) => record.txHash === original.hash && !record.fundingTracked,
    ),
  });
  return { giftTracked, fundingTracked };
}

async function broadcast(
  { scope, quote, turn }: EvmRecoveryRequest,
  record: EvmRecoveryRecord,
): Promise<EvmRecoveryRecord> {
  // Rebuilt from the record, so the check covers the fees that were signed, on a retry too.
  const requireBalance = () => requireRecoveryFeeBudget(scope, rebuildRequest(record));
  await requireBalance();
  await requireFreshRecovery(scope, record.original);
  if (await registerRecoveryPayment(scope, record)) {
    await saveRecord(scope, { ...record, stage: 'registered' });
  }
  // Registering is awaited, so the quote, the balance and the waiting transaction are checked once
  // more before the send.
  requireIssuedRecoveryQuote(scope, quote);
  await requireBalance();
  const client = await requireFreshRecovery(scope, record.original);

  // Written before the send: if the app stops in the middle, the journal already says that the
  // bytes may be out.
  await saveRecord(scope, { ...record, stage: 'unknown' });
  const outcome = await sendSignedTransaction(client, record.rawTransaction, turn).catch(
    (cause) => {
      throw new Error('RECOVERY_BROADCAST_UNKNOWN', { cause });
    },
  );
  // A throw here or below leaves the stage at unknown, even where the node took the transaction.
  scope.requireCurrent();
  if (outcome !== 'sent') throw new Error('RECOVERY_BROADCAST_UNKNOWN');
  const submitted: EvmRecoveryRecord = { ...record, stage: 'submitted' };
  await saveRecord(scope, submitted);
  return submitted;
}

/** The quote still holds, and its transaction still waits as it did. */
async function requireUsable(scope: EvmRecoveryScope, quote: EvmRecoveryQuote): Promise<void> {
  requireIssuedRecoveryQuote(scope, quote);
  await requireFreshRecovery(scope, quote.original);
}
