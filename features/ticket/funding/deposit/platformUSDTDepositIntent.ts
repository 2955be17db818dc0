/*
 * Turns a deposit record into the single transaction that may pay it, and a preflight answer about
 * that same payment into a short-lived permit. The intent is rebuilt from the record whenever it
 * is needed and carries a fingerprint of its terms. Permits store this fingerprint, so comparing
 * it with that of a fresh intent shows whether the payment is still the one that was agreed.
 */
import { type Address, keccak256, stringToBytes } from 'viem';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isGenuineStableToken } from '@/wallet/order-payments/isGenuineStableToken';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { buildPaymentData, PaymentKind } from '@/wallet/order-payments/paymentData';
import type { PaymentIntent } from '@/wallet/order-payments/paymentTransaction';
import { paymentUnits } from '@/wallet/order-payments/paymentUnits';
import { ticketRecord } from '../../ticketValues';
import type {
  PlatformUSDTFundingRecord,
  PlatformUSDTFundingToken,
} from './platformUSDTFundingRecords';

/**
 * Counted from before the request leaves, so a slow answer uses up part of it: a request sent at
 * 1,000 gives a permit that ends at 86,000, whenever the answer came.
 */
const PERMIT_LIFE_MS = 85_000;
const MAX_AMOUNT_LENGTH = 80;
/**
 * A submitted deposit still has an intent, so its payment can be rebuilt and compared. Any other
 * status, such as completed or cancelled, makes the intent throw.
 */
const PAYABLE = new Set(['awaiting_payment', 'preflight_ready', 'submitted']);

export interface PlatformUSDTDepositIntent extends PaymentIntent {
  readonly receiver: Address;
  /** In base units. */
  readonly amount: bigint;
}

/** The service takes the deposit for as long as this holds; times are of the monotonic clock. */
export interface PlatformUSDTDepositPermit {
  readonly fingerprint: string;
  readonly requestedAt: number;
  readonly expiresAt: number;
}

/** The one transaction that pays a deposit from this address. */
export function platformUSDTDepositIntent(
  record: PlatformUSDTFundingRecord,
  address: string,
): PlatformUSDTDepositIntent {
  const { transferNo, walletAddress: from, tokenAddress: to, receiverAddress: receiver } = record;
  const isPayable =
    record.direction === 'deposit' && PAYABLE.has(record.status) && isSameHex(from, address);
  const amount = paymentUnits(record.amount, record.tokenDecimals, MAX_AMOUNT_LENGTH);
  if (!isPayable || amount === null) throw invalidIntent();

  const chainId = requireDepositChain(record);
  const data = buildPaymentData({
    kind: PaymentKind.UsdtDeposit,
    receiver,
    amount,
    reference: transferNo,
  });
  // The order matters, since the hash is taken over the JSON text of this list. The status is left
  // out, so a record that moves from awaiting_payment to preflight_ready keeps its fingerprint.
  // The bigint amount is left out too, because JSON.stringify throws on one; the amount text and
  // the decimals stand for it.
  const definition = [
    transferNo,
    record.configurationVersion,
    chainId,
    from,
    to,
    receiver,
    data,
    record.tokenDecimals,
    record.amount,
  ];
  const fingerprint = keccak256(stringToBytes(JSON.stringify(definition)));
  return { chainId, from, to, receiver, data, amount, value: 0n, fingerprint };
}

/** The chain's id, once it is certain that the service means the USDT that the user knows. */
export function requireDepositChain(token: PlatformUSDTFundingToken): number {
  const chainId = Number(token.chainId);
  const { tokenAddress: address, tokenDecimals: decimals } = token;
  const isGenuine = isGenuineStableToken({ chainId, symbol: 'USDT', address, decimals });
  // A record's chain id may have up to 20 digits, and Number rounds those above 2^53 - 1, so an id
  // that could have been rounded is refused.
  if (!Number.isSafeInteger(chainId) || !isGenuine) throw invalidIntent();
  return chainId;
}

/** `requestedAt` is the monotonic time right before the preflight request was sent. */
export function platformUSDTDepositPermit(
  record: PlatformUSDTFundingRecord,
  address: string,
  preflight: unknown,
  requestedAt: number,
): PlatformUSDTDepositPermit {
  const intent = platformUSDTDepositIntent(record, address);
  const answer = ticketRecord(preflight);
  // Addresses are compared after parsing, so that their letter case does not matter, and amounts
  // in base units, so that "1.5" matches "1.500000000". The chain id has to be a text and the
  // decimals a number.
  const isSamePayment =
    answer.allowed === true &&
    answer.chainId === String(intent.chainId) &&
    parsePayableAddress(answer.from) === intent.from &&
    parsePayableAddress(answer.tokenAddress) === intent.to &&
    parsePayableAddress(answer.receiver) === intent.receiver &&
    answer.decimals === record.tokenDecimals &&
    typeof answer.amount === 'string' &&
    paymentUnits(answer.amount, record.tokenDecimals, MAX_AMOUNT_LENGTH) === intent.amount;
  if (!isSamePayment) throw invalidIntent();
  const { fingerprint } = intent;
  const expiresAt = requestedAt + PERMIT_LIFE_MS;
  const permit = Object.freeze({ fingerprint, requestedAt, expiresAt });
  // An answer that took the whole 85 seconds fails here instead of yielding a permit that has
  // already ended.
  requirePlatformUSDTDepositPermit(permit, intent);
  return permit;
}

export function requirePlatformUSDTDepositPermit(
  { fingerprint, requestedAt, expiresAt }: PlatformUSDTDepositPermit,
  intent: PlatformUSDTDepositIntent,
): void {
  const now = clock.monotonicNow();
  // The end is exclusive: a permit that expires at 86,000 holds at 85,999 and no longer at 86,000.
  const holds = fingerprint === intent.fingerprint && now >= requestedAt && now < expiresAt;
  if (!holds) throw new Error('TICKET_USDT_DEPOSIT_PREFLIGHT_EXPIRED');
}

function invalidIntent(): Error {
  return new Error('TICKET_USDT_DEPOSIT_INTENT_INVALID');
}
