import type { Hex } from 'viem';
import type { PaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import { type BoxPurchase, isTerminalPurchase, isUnsignedPurchase } from './boxPurchase';
import type { BoxCheckoutIntent } from './boxSale';

export interface BoxCheckoutState {
  phase:
    | 'loading'
    /** Nothing is being bought: the buyer may choose. */
    | 'idle'
    /** The order isn't paid yet, or the service has made none. */
    | 'order'
    | 'working'
    /** Quote and permit wait for the buyer's word. */
    | 'confirm'
    /** The service knows the payment, and hasn't finished the order. */
    | 'pending'
    | 'done'
    /** The last step has failed; `error` says with what. */
    | 'unknown';
  intent: BoxCheckoutIntent | null;
  order: BoxPurchase | null;
  quote: ReservedPaymentQuote | null;
  /** Of the payment that is signed and stored on this device. */
  signedHash: Hex | null;
  /** The service won't take the signed payment any more, so it was never sent and never will be. */
  bindRefused: boolean;
  /**
   * Of the payment that the service waits for, if this device has signed it. It may have been
   * forgotten here since: a slow service can hear of it later than that.
   */
  standing: PaymentStanding | null;
  /** The last attempt to send it came to nothing that is known. */
  sendFailed: boolean;
  error: string | null;
}

export const initialBoxCheckout: BoxCheckoutState = {
  phase: 'loading',
  intent: null,
  order: null,
  quote: null,
  signedHash: null,
  bindRefused: false,
  standing: null,
  sendFailed: false,
  error: null,
};

/** Where a purchase stands while nothing is being done about it. */
export function restingPhase({ intent, order }: BoxCheckoutState): BoxCheckoutState['phase'] {
  if (!intent) return 'idle';
  if (!order || isUnsignedPurchase(order)) return 'order';
  return isTerminalPurchase(order) ? 'done' : 'pending';
}

/** A kept purchase couldn't be read: it may have been paid meanwhile. */
export function isReadFailed({ phase, intent, order }: BoxCheckoutState): boolean {
  return phase === 'unknown' && intent !== null && order === null;
}

/** The payment on this device was sped up or cancelled: the service follows the one that took its place. */
export function isPaymentReplaced({ order, signedHash, standing }: BoxCheckoutState): boolean {
  const isOther = Boolean(signedHash && order?.txHash && order.txHash !== signedHash);
  return isOther && standing !== 'overtaken';
}
