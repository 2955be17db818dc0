import type { Hex } from 'viem';
import type { UCardOrder, UCardOrderStatus, UCardPaidOrder } from './order';

/** Whether this device keeps a signed payment of an order; "unknown" while its store can't tell. */
export type UCardSignatureState = 'none' | 'signed' | 'unknown';

export type UCardOrderState = UCardOrderStatus | 'payment_expired';

/** `now` is the service's time in milliseconds; by default that of the order's own answer. */
export function canPayUCard(
  order: UCardOrder,
  now = Date.parse(order.serverTime),
): order is UCardPaidOrder {
  return (
    order.receiptType === 'paid_reservation' &&
    order.status === 'pending_payment' &&
    !order.txHash &&
    !order.paymentReview &&
    now < Date.parse(order.expiresAt)
  );
}

/** Parsed terms have one text for each meaning. */
export function hasSameTerms(order: UCardOrder, other: UCardOrder): boolean {
  return JSON.stringify(order.paymentSnapshot) === JSON.stringify(other.paymentSnapshot);
}

export function ucardOrderState(
  order: UCardOrder,
  now = Date.parse(order.serverTime),
): UCardOrderState {
  const isUnpaid = order.receiptType === 'paid_reservation' && order.status === 'pending_payment';
  return isUnpaid && now >= Date.parse(order.expiresAt) ? 'payment_expired' : order.status;
}

/** The transaction that a receipt shows. */
export function ucardReceiptTxHash(order: UCardOrder): Hex | null {
  if (order.receiptType === 'free_reservation') return null;
  return order.status === 'reserved' ? order.confirmedTxHash : order.txHash;
}

/** Whether the service has ended the order and knows of no payment for it. */
export function hasClosedUnpaid({ status, txHash, paymentReview }: UCardOrder): boolean {
  return status === 'closed' && !txHash && !paymentReview;
}

/** Whether an order may be left for another one: never while a payment of it could still go out. */
export function canStartAnotherUCard(
  { status, txHash, paymentReview }: UCardOrder,
  signatureState: UCardSignatureState,
): boolean {
  if (status === 'closed' && txHash && !paymentReview) return true;
  const isUnpaid = status === 'pending_payment' || status === 'closed';
  return !isUnpaid || (!txHash && !paymentReview && signatureState === 'none');
}
