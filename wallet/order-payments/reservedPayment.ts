import type { PaymentIntent, ReservedPaymentTerms } from './paymentTransaction';
import type { SignedPaymentOwner } from './signedPayments';

/** The first words of the codes that reserved payments fail with, whatever they pay. */
export const RESERVED_PAYMENT = 'BOX_PAYMENT';

export interface ReservedPaymentIntent extends PaymentIntent {
  /** The caller's own id of the payment. */
  readonly requestId: string;
}

/** A payment that a service has reserved something for. */
export interface ReservedPaymentOrder {
  readonly intent: ReservedPaymentIntent;
  /** In whole tokens, as the order states it. */
  readonly amount: string;
  readonly decimals: number;
  /** The token's symbol in messages; "USDT" where left out. */
  readonly assetSymbol?: string;
}

/** Who pays, for as long as nothing about that has changed. */
export interface ReservedPaymentScope extends SignedPaymentOwner {
  /** In any letter case. */
  address: string;
  /** Throws the caller's own code once the scope is stale. */
  requireCurrent: () => void;
}

export interface ReservedPaymentQuote {
  /** Of the intent. */
  readonly fingerprint: string;
  /** What will be signed. */
  readonly terms: ReservedPaymentTerms;
  readonly feeWei: bigint;
  /** This and the balances are decimal texts. */
  readonly estimatedFee: string;
  readonly nativeSymbol: string;
  readonly networkName: string;
  readonly tokenBalance: string;
  readonly nativeBalance: string;
  /** On the monotonic clock. */
  readonly expiresAt: number;
}
