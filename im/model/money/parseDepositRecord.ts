/*
 * Turns a reply into a deposit record in three passes: the shape of each field, then how status,
 * times and receipt fit together, then whether the transaction is the transfer that the fields
 * describe. The last pass is left to socialWalletDepositIntent. The order matters, as the later
 * passes read fields whose types the first has settled.
 */
import { isOneOf } from '../fieldChecks';
import { hasShape, isBetween, isText, type RecordShape } from '../recordShape';
import { depositInvalid, socialWalletDepositIntent } from './depositIntent';
import { DEPOSIT_STATUSES, type SocialWalletDepositRecord } from './depositRecord';
import { isSocialWalletAsset, requireSocialWalletExecutionPolicy } from './socialWalletPolicy';

const HASH = /^0x[\da-f]{64}$/i;
/**
 * A zone is required because Date.parse would read a time without one as local to the device.
 */
const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(?:\.\d{1,9})?(?:Z|[+-]\d\d:\d\d)$/;
const MAX_TIME_LENGTH = 40;

const matches = (pattern: RegExp) => (value: unknown) =>
  typeof value === 'string' && pattern.test(value);
const isTextUpTo = (length: number) => (value: unknown) =>
  typeof value === 'string' && value.length <= length;
const isNullOr = (test: (value: unknown) => boolean) => (value: unknown) =>
  value === null || test(value);
const isPolicyChain = (value: unknown) => value === requireSocialWalletExecutionPolicy().chainId;
/**
 * The pattern alone lets month 13 through; Date.parse makes NaN of it.
 */
const isTime = (value: unknown) =>
  matches(TIME)(value) && isTextUpTo(MAX_TIME_LENGTH)(value) && !Number.isNaN(timeOf(value));

/**
 * Call data may have up to 68 bytes, as many as a token transfer takes: 4 for the selector and 32
 * each for receiver and amount.
 */
const TRANSACTION: RecordShape<SocialWalletDepositRecord['transaction']> = {
  chainId: isPolicyChain,
  to: isText,
  value: isTextUpTo(78),
  data: matches(/^0x(?:[\da-f]{2}){0,68}$/),
};

const RECORD: RecordShape<SocialWalletDepositRecord> = {
  id: isBetween(1),
  requestId: matches(/^[A-Za-z\d][\w.:-]{0,95}$/),
  payer: isText,
  asset: isSocialWalletAsset,
  amount: isTextUpTo(80),
  amountAtomic: isTextUpTo(78),
  chainId: isPolicyChain,
  tokenAddress: isText,
  recipient: isText,
  reference: matches(/^[\da-f]{32}$/),
  status: (value) => isOneOf(value, DEPOSIT_STATUSES),
  txHash: isNullOr(matches(HASH)),
  nonce: isNullOr(isBetween(0)),
  createdAt: isTime,
  expiresAt: isTime,
  updatedAt: isTime,
  receiptBlock: isBetween(0),
  receiptBlockHash: (value) => value === '' || matches(HASH)(value),
  logIndex: isBetween(0),
  transaction: (value) => hasShape(value, TRANSACTION),
};

/** Rejects every record whose transfer isn't the one that it says. */
export function parseSocialWalletDepositRecord(reply: unknown): SocialWalletDepositRecord {
  if (!hasShape(reply, RECORD) || !isConsistent(reply)) throw depositInvalid();
  // pick copies one level, so the transaction needs a pick of its own.
  const record = {
    ...pick(reply, RECORD),
    transaction: pick(reply.transaction, TRANSACTION),
  };
  // Called for its errors alone. The payer is compared with itself here, so this says nothing of
  // whose account it is.
  socialWalletDepositIntent(record, record.payer);
  return record;
}

/**
 * A hash without a nonce, or the reverse, is neither bound nor unbound and fits no status. The
 * comparison is with null because 0 is a valid nonce.
 */
function isConsistent(record: SocialWalletDepositRecord): boolean {
  const { status, txHash, nonce, receiptBlock, receiptBlockHash } = record;
  const created = timeOf(record.createdAt);
  const isBound = txHash !== null && nonce !== null;
  const isUnbound = txHash === null && nonce === null;
  return (
    timeOf(record.expiresAt) > created &&
    timeOf(record.updatedAt) >= created &&
    (status === 'created' ? isUnbound : isBound) &&
    (status !== 'credited' || (receiptBlock > 0 && receiptBlockHash !== ''))
  );
}

/** Without what the service may have added. */
function pick<T extends object>(record: T, shape: RecordShape<T>): T {
  const names = Object.keys(shape) as (keyof T)[];
  return Object.fromEntries(names.map((name) => [name, record[name]])) as T;
}

function timeOf(text: unknown): number {
  return Date.parse(String(text));
}
