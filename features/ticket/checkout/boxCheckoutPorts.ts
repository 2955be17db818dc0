import type { Hex } from 'viem';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import {
  broadcastSignedBoxPayment,
  dropOvertakenBoxPayment,
  hasBoxPaymentSignature,
  quoteBoxPayment,
  readSignedBoxPayment,
  signBoxPayment,
} from './boxPayment';
import type { BoxPaymentPermit } from './boxPaymentIntent';
import type { BoxPurchase } from './boxPurchase';
import type { BoxCheckoutIntent } from './boxSale';
import {
  type BoxCheckoutScope,
  bindBoxPayment,
  createBoxCheckout,
  lookupBoxCheckout,
  preflightBoxPayment,
  releaseBoxCheckout,
} from './boxSaleClient';

/** What the buyer has agreed to by confirming. */
export interface BoxCheckoutConfirmation {
  order: BoxPurchase;
  quote: ReservedPaymentQuote;
  permit: BoxPaymentPermit;
}

/** What a purchase needs of the sale, the chain and the signed payments on this device. */
export interface BoxCheckoutPorts {
  lookup: (intent: BoxCheckoutIntent) => Promise<BoxPurchase | null>;
  create: (intent: BoxCheckoutIntent) => Promise<unknown>;
  release: (order: BoxPurchase) => Promise<unknown>;
  quote: (order: BoxPurchase) => Promise<ReservedPaymentQuote>;
  preflight: (order: BoxPurchase) => Promise<BoxPaymentPermit>;
  hasSignature: (intent: BoxCheckoutIntent) => Promise<boolean>;
  readSigned: (order: BoxPurchase) => Promise<{ txHash: Hex } | null>;
  /** Forgets a signed payment that no node would take any more. Gives whether it was one. */
  dropOvertaken: (order: BoxPurchase) => Promise<boolean>;
  sign: (
    confirmed: BoxCheckoutConfirmation,
    authentication: PaymentAuthentication,
  ) => Promise<unknown>;
  bind: (order: BoxPurchase, txHash: Hex) => Promise<unknown>;
  broadcast: (order: BoxPurchase) => Promise<unknown>;
}

/** The ports of one operation: each of them fails once its scope is stale. */
export function boxCheckoutPorts(scope: BoxCheckoutScope): BoxCheckoutPorts {
  return {
    lookup: (intent) => lookupBoxCheckout(scope, intent),
    create: (intent) => createBoxCheckout(scope, intent),
    release: (order) => releaseBoxCheckout(scope, order),
    quote: (order) => quoteBoxPayment(scope, order),
    preflight: (order) => preflightBoxPayment(scope, order),
    hasSignature: ({ requestId }) => hasBoxPaymentSignature(scope, requestId),
    readSigned: (order) => readSignedBoxPayment(scope, order),
    dropOvertaken: (order) => dropOvertakenBoxPayment(scope, order),
    sign: (confirmed, authentication) => signBoxPayment({ ...confirmed, scope, authentication }),
    bind: (order, txHash) => bindBoxPayment(scope, order, txHash),
    broadcast: (order) => broadcastSignedBoxPayment(scope, order),
  };
}
