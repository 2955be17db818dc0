import { type Address, keccak256, stringToBytes } from 'viem';
import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { isGenuineStableToken } from '@/wallet/order-payments/isGenuineStableToken';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { buildPaymentData, PaymentKind } from '@/wallet/order-payments/paymentData';
import { paymentUnits } from '@/wallet/order-payments/paymentUnits';
import type { ReservedPaymentIntent } from '@/wallet/order-payments/reservedPayment';
import { ticketBoxTime } from '../shared/boxValues';
import { ticketRecord } from '../ticketValues';
import { type BoxPurchase, isUnsignedPurchase } from './boxPurchase';

const MAX_AMOUNT_LENGTH = 120;
const MAX_WINDOW_MS = 30 * 60_000;
/** The permit ends this long before the reservation does. */
const MARGIN_MS = 5_000;
const TICKETS_PER_UNIT = { BOX: 5, TICKET: 1 } as const;

export interface BoxPaymentIntent extends ReservedPaymentIntent {
  readonly orderNo: string;
  readonly receiver: Address;
  /** In base units. */
  readonly amount: bigint;
}

/** The service takes the payment for as long as this holds. */
export interface BoxPaymentPermit {
  /** Of the payment intent. */
  readonly fingerprint: string;
  /** This and the end are of the monotonic clock. */
  readonly requestedAt: number;
  readonly expiresAt: number;
  readonly reservationExpiresAt: string;
}

/** The one transaction that pays an order from this address. */
export function boxPaymentIntent(order: BoxPurchase, address: string): BoxPaymentIntent {
  const { orderNo, requestId, productType, quantity, ticketCount, ptsTotal } = order;
  const { paymentSnapshot: snapshot, receiverAddress: receiver } = order;
  const isOfCheckout =
    order.channel === 'app' &&
    order.paymentAsset === 'USDT' &&
    productType !== 'PREORDER' &&
    ticketCount === quantity * TICKETS_PER_UNIT[productType];
  if (!isOfCheckout || !snapshot || !requestId || !receiver) throw invalidIntent();

  const { payerAddress: from, tokenAddress: to, tokenDecimals: decimals } = snapshot;
  const chainId = Number(snapshot.chainId);
  const amount = paymentUnits(order.paymentAmount, decimals, MAX_AMOUNT_LENGTH);
  const isPayable =
    Number.isSafeInteger(chainId) &&
    parsePayableAddress(address) === from &&
    isGenuineStableToken({ chainId, symbol: 'USDT', address: to, decimals });
  if (!isPayable || amount === null) throw invalidIntent();

  const data = buildPaymentData({ kind: PaymentKind.Box, receiver, amount, reference: orderNo });
  const definition = [
    requestId,
    orderNo,
    chainId,
    from,
    to,
    data,
    decimals,
    productType,
    quantity,
    ticketCount,
    ptsTotal,
  ];
  const fingerprint = keccak256(stringToBytes(JSON.stringify(definition)));
  return { orderNo, requestId, chainId, from, to, receiver, data, amount, value: 0n, fingerprint };
}

export function boxPaymentNetwork({ paymentSnapshot }: BoxPurchase): Network {
  const network = networkIdToNetwork(Number(paymentSnapshot?.chainId));
  if (!network) throw invalidIntent();
  return network;
}

/**
 * `requestedAt` is the monotonic time right before the preflight request was sent. How long the
 * reservation lasts is measured on the service's clock alone: the device's may be wrong.
 */
export function boxPaymentPermit(
  order: BoxPurchase,
  address: string,
  preflight: unknown,
  requestedAt: number,
): BoxPaymentPermit {
  const intent = boxPaymentIntent(order, address);
  const answer = ticketRecord(preflight);
  const decimals = order.paymentSnapshot?.tokenDecimals ?? 0;
  const isSamePayment =
    isUnsignedPurchase(order) &&
    answer.allowed === true &&
    answer.chainId === String(intent.chainId) &&
    parsePayableAddress(answer.from) === intent.from &&
    parsePayableAddress(answer.tokenAddress) === intent.to &&
    parsePayableAddress(answer.receiver) === intent.receiver &&
    answer.decimals === decimals &&
    typeof answer.amount === 'string' &&
    paymentUnits(answer.amount, decimals, MAX_AMOUNT_LENGTH) === intent.amount;
  if (!isSamePayment) throw invalidIntent();

  const reservationExpiresAt = ticketBoxTime(answer.reservationExpiresAt);
  const window = Date.parse(reservationExpiresAt) - Date.parse(ticketBoxTime(answer.serverTime));
  if (window > MAX_WINDOW_MS) throw invalidIntent();
  const { fingerprint } = intent;
  const expiresAt = requestedAt + window - MARGIN_MS;
  const permit = Object.freeze({ fingerprint, requestedAt, expiresAt, reservationExpiresAt });
  requireBoxPaymentPermit(permit, intent);
  return permit;
}

export function requireBoxPaymentPermit(
  { fingerprint, requestedAt, expiresAt }: BoxPaymentPermit,
  intent: ReservedPaymentIntent,
): void {
  const now = clock.monotonicNow();
  const holds = fingerprint === intent.fingerprint && now >= requestedAt && now < expiresAt;
  if (!holds) throw new Error('BOX_PAYMENT_PREFLIGHT_EXPIRED');
}

function invalidIntent(): Error {
  return new Error('BOX_PAYMENT_INTENT_INVALID');
}
