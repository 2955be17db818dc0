/*
 * Derives the single transaction that may pay a card order, and checks a preflight response
 * against the order the app already holds. The validator first compares the orders, then the
 * transaction's fields, and leaves its data to ucardPaymentIntent, which rebuilds the expected
 * data from the order's own terms. Any mismatch ends in invalid(), so an intent comes back only
 * when everything agrees.
 */
import { type Hex, keccak256, stringToBytes } from 'viem';
import { buildPaymentData, PaymentKind } from '@/wallet/order-payments/paymentData';
import { paymentUnits } from '@/wallet/order-payments/paymentUnits';
import type { ReservedPaymentIntent } from '@/wallet/order-payments/reservedPayment';
import type { UCardPreflight } from '../api/orderRequests';
import { address } from '../records/address';
import type { UCardOrder } from '../records/order';
import { invalid } from '../records/values';

const MAX_AMOUNT_LENGTH = 100;
const MAX_WINDOW_MS = 900_000;
/** The app stops signing this long before the service stops waiting. */
const MARGIN_MS = 5_000;
const MAX_PREFLIGHT_LIFE_MS = 90_000;

export type UCardPaymentIntent = ReservedPaymentIntent;

/** The one transaction that pays the order from this address; `data` must be what it would carry. */
export function ucardPaymentIntent(
  order: UCardOrder,
  payer: string,
  data: string,
): UCardPaymentIntent {
  if (order.receiptType !== 'paid_reservation') invalid();
  const { orderNo, requestId, amount, paymentSnapshot: snapshot } = order;
  const { tokenAddress: to, payerAddress: from, reference } = snapshot;
  // The amount and the reference each stand in two places of the order, and both must agree before
  // either is used.
  const isOfOrder = address(payer) === from && amount === snapshot.amount && reference === orderNo;
  const units = paymentUnits(snapshot.amount, snapshot.tokenDecimals, MAX_AMOUNT_LENGTH);
  if (!isOfOrder || units === null) invalid();

  const expected = buildPaymentData({
    kind: PaymentKind.Card,
    receiver: snapshot.receiverAddress,
    amount: units,
    reference: orderNo,
  });
  // Only the given data is lowercased, so hex in another letter case still matches; a single extra
  // byte does not.
  if (data.toLowerCase() !== expected) invalid();
  const chainId = Number(snapshot.chainId);
  // The order of this list is part of the fingerprint. signCardPayment compares fingerprints to
  // see whether a freshly fetched order still means the same payment.
  const definition = [orderNo, requestId, chainId, from, to, data, reference, amount];
  const fingerprint = keccak256(stringToBytes(JSON.stringify(definition)));
  return { requestId, chainId, from, to, data: data as Hex, value: 0n, fingerprint };
}

/**
 * Lets only that payment pass which pays the held order. `expiresAt` is on the monotonic clock: the
 * device's own may be wrong.
 */
export function validateUCardPreflight(
  order: UCardOrder,
  { order: asked, transaction, startedAt }: UCardPreflight,
  payer: string,
): { intent: UCardPaymentIntent; expiresAt: number } {
  const { paymentSnapshot: snapshot } = asked;
  // Comparing the JSON text covers all the terms at once, but it also makes the order of the keys
  // count.
  const isSameOrder =
    snapshot !== null &&
    JSON.stringify(snapshot) === JSON.stringify(order.paymentSnapshot) &&
    asked.orderNo === order.orderNo &&
    asked.requestId === order.requestId &&
    asked.status === 'pending_payment' &&
    !asked.txHash;
  if (!isSameOrder) invalid();
  const isItsPayment =
    transaction.chainId === snapshot.chainId &&
    address(transaction.from) === address(payer) &&
    address(transaction.to) === snapshot.tokenAddress &&
    transaction.value === '0x0';
  if (!isItsPayment) invalid();

  const intent = ucardPaymentIntent(asked, payer, transaction.data);
  // Both times come from the service, so their difference holds even if the device's clock is off.
  const window = Date.parse(asked.expiresAt) - Date.parse(asked.serverTime);
  // Put as a negated range so that an unreadable date, which gives NaN, is refused too; `window <=
  // MARGIN_MS` would let NaN through.
  if (!(window > MARGIN_MS && window <= MAX_WINDOW_MS)) invalid();
  // A window of 60,000 ms ends 55,000 after startedAt; one of 900,000 is cut to 90,000.
  return { intent, expiresAt: startedAt + Math.min(window - MARGIN_MS, MAX_PREFLIGHT_LIFE_MS) };
}
