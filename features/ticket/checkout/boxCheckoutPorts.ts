import type { Hex } from 'viem';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import type { PaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import {
  broadcastSignedBoxPayment,
  dropOvertakenBoxPayment,
  hasBoxPaymentSignature,
  quoteBoxPayment,
  readBoxPaymentStanding,
  readSignedBoxPayment,
  signBoxPayment,
} from './boxPayment';
import { type BoxPaymentPermit, boxPaymentNetwork } from './boxPaymentIntent';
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
  /** Signing and sending happen in the payer's turn. */
  inSendTurn: <Result>(
    order: BoxPurchase,
    task: (turn: EvmSendTurn) => Promise<Result>,
  ) => Promise<Result>;
  sign: (
    confirmed: BoxCheckoutConfirmation,
    authentication: PaymentAuthentication,
    turn: EvmSendTurn,
  ) => Promise<{ txHash: Hex }>;
  bind: (order: BoxPurchase, txHash: Hex) => Promise<unknown>;
  /** `confirmOrder` runs right before. */
  broadcast: (
    order: BoxPurchase,
    turn: EvmSendTurn,
    confirmOrder: () => Promise<void>,
  ) => Promise<unknown>;
  /** What became of the payment that the sale waits for; null when this device hasn't signed it. */
  readStanding: (order: BoxPurchase, signedHash: Hex | null) => Promise<PaymentStanding | null>;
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
    inSendTurn: (order, task) =>
      withEvmSendLock({ address: scope.address, network: boxPaymentNetwork(order) }, task),
    sign: (confirmed, authentication, turn) =>
      signBoxPayment({ ...confirmed, scope, authentication, turn }),
    bind: (order, txHash) => bindBoxPayment(scope, order, txHash),
    broadcast: (order, turn, confirmOrder) =>
      broadcastSignedBoxPayment(scope, order, turn, confirmOrder),
    readStanding: (order, signedHash) => readBoxPaymentStanding(scope, order, signedHash),
  };
}
