/*
 * Decides how a Stellar transaction ends and changes the ledger to match. A first pass looks for
 * reasons to refuse it outright, which leave the ledger untouched and the fee at zero. After that
 * the fee and the sequence number are spent, each operation yields a code, and payments enter the
 * history only if all codes are successes. Callers can therefore tell from a fee above zero that
 * the source account was charged.
 */
import { Keypair, type Operation, Transaction } from '@stellar/stellar-base';
import { BASE_FEE, type Ledger, spendable, toStroops } from './ledger';
import { readPayments } from './payments';

export interface Outcome {
  hash: string;
  resultCodes: { transaction: string; operations?: string[] };
  /** Charged for a payment that fails in the ledger too; 0 when it never got there. */
  fee: bigint;
}

/** Checks a transaction as the network would and moves the money. */
export function applyTransaction(
  ledger: Ledger,
  envelope: string,
  passphrase: string,
  now: number,
): Outcome {
  const transaction = new Transaction(envelope, passphrase);
  const hash = transaction.hash().toString('hex');
  const refusal = findRefusal(ledger, transaction, now);
  if (refusal) return { hash, resultCodes: { transaction: refusal }, fee: 0n };

  const source = ledger.openAccount(transaction.source);
  // The charge follows the number of operations, not the fee that was bid: two payments cost
  // 200,000 stroops even if the bid was higher.
  const fee = BASE_FEE * BigInt(transaction.operations.length);
  source.balance -= fee;
  // Using up the number here means that the same envelope is refused with tx_bad_seq if it is
  // applied again, so it can't pay twice.
  source.sequence += 1n;
  const operations = transaction.operations.map((operation) =>
    operation.type === 'payment' ? pay(ledger, transaction.source, operation) : 'op_not_supported',
  );
  const succeeded = operations.every((code) => code === 'op_success');
  if (succeeded) ledger.payments.push(...readPayments(transaction, hash, now));
  const resultCodes = succeeded
    ? { transaction: 'tx_success' }
    : { transaction: 'tx_failed', operations };
  return { hash, resultCodes, fee };
}

/** Why the network would not even charge the fee. */
function findRefusal(ledger: Ledger, transaction: Transaction, now: number): string | undefined {
  const source = ledger.accounts.get(transaction.source);
  const seconds = Math.floor(now / 1000);
  // Bounds are in seconds, and a maxTime of '0' means that the transaction never expires.
  const { minTime = '0', maxTime = '0' } = transaction.timeBounds ?? {};
  if (seconds < Number(minTime)) return 'tx_too_early';
  if (maxTime !== '0' && seconds > Number(maxTime)) return 'tx_too_late';
  if (!source) return 'tx_no_source_account';
  // The number must be exactly the next one: an account at 1,000,000 accepts only 1,000,001.
  if (BigInt(transaction.sequence) !== source.sequence + 1n) return 'tx_bad_seq';
  const signer = Keypair.fromPublicKey(transaction.source);
  const signed = transaction.signatures.some((signature) =>
    signer.verify(transaction.hash(), signature.signature()),
  );
  if (!signed) return 'tx_bad_auth';
  const fee = BASE_FEE * BigInt(transaction.operations.length);
  if (BigInt(transaction.fee) < fee) return 'tx_insufficient_fee';
  // The reserve can't pay the fee. With no trust lines, 10,050,000 stroops leave 50,000 to spend,
  // too little for one operation.
  return spendable(source) < fee ? 'tx_insufficient_balance' : undefined;
}

/**
 * Every check comes before the first change, so a payment that fails moves nothing itself. The fee
 * is already gone from the source's balance by now.
 */
function pay(ledger: Ledger, sourceAddress: string, payment: Operation.Payment): string {
  const source = ledger.openAccount(sourceAddress);
  const destination = ledger.accounts.get(payment.destination);
  const amount = toStroops(payment.amount);
  if (!destination) return 'op_no_destination';
  if (payment.asset.isNative()) {
    if (spendable(source) < amount) return 'op_underfunded';
    source.balance -= amount;
    destination.balance += amount;
    return 'op_success';
  }
  const asset = `${payment.asset.getCode()}:${payment.asset.getIssuer()}`;
  const held = source.trustLines.get(asset);
  const received = destination.trustLines.get(asset);
  // Compared with undefined because a trust line holding 0n is falsy too, yet it does exist and
  // may receive.
  if (held === undefined) return 'op_src_no_trust';
  if (received === undefined) return 'op_no_trust';
  if (held < amount) return 'op_underfunded';
  source.trustLines.set(asset, held - amount);
  destination.trustLines.set(asset, received + amount);
  return 'op_success';
}
