import type { Hex } from 'viem';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import { type PaymentStanding, readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import {
  checkReservedPaymentQuote,
  quoteReservedPayment,
  requireReservedPaymentQuote,
} from '@/wallet/order-payments/quoteReservedPayment';
import type {
  ReservedPaymentOrder,
  ReservedPaymentQuote,
  ReservedPaymentScope,
} from '@/wallet/order-payments/reservedPayment';
import {
  broadcastSignedReservedPayment,
  dropOvertakenPayment,
  hasReservedPaymentSignature,
  readSignedReservedPayment,
  signReservedPayment,
} from '@/wallet/order-payments/signedReservedPayments';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { boxRequestId } from '../shared/boxValues';
import {
  type BoxPaymentPermit,
  boxPaymentIntent,
  boxPaymentNetwork,
  requireBoxPaymentPermit,
} from './boxPaymentIntent';
import { type BoxPurchase, isBoundPurchase, isUnsignedPurchase } from './boxPurchase';

const NAMESPACE = 'box';

interface BoxPaymentSigning {
  scope: ReservedPaymentScope;
  order: BoxPurchase;
  quote: ReservedPaymentQuote;
  permit: BoxPaymentPermit;
  authentication: PaymentAuthentication;
  turn: EvmSendTurn;
}

export async function quoteBoxPayment(
  scope: ReservedPaymentScope,
  order: BoxPurchase,
): Promise<ReservedPaymentQuote> {
  return quoteReservedPayment(scope, paymentOrder(order, scope.address));
}

export async function hasBoxPaymentSignature(
  scope: ReservedPaymentScope,
  requestId: string,
): Promise<boolean> {
  return hasReservedPaymentSignature(scope, boxRequestId(requestId), NAMESPACE);
}

export async function readSignedBoxPayment(
  scope: ReservedPaymentScope,
  order: BoxPurchase,
): Promise<{ txHash: Hex } | null> {
  return readSignedReservedPayment(scope, boxPaymentIntent(order, scope.address), NAMESPACE);
}

/** Of an order of which the sale knows no payment. */
export async function dropOvertakenBoxPayment(
  scope: ReservedPaymentScope,
  order: BoxPurchase,
): Promise<boolean> {
  return dropOvertakenPayment(scope, boxPaymentIntent(order, scope.address), NAMESPACE);
}

/** Of the payment that the sale waits for. Null when this device hasn't signed it. */
export async function readBoxPaymentStanding(
  scope: ReservedPaymentScope,
  order: BoxPurchase,
  signedHash: Hex | null,
): Promise<PaymentStanding | null> {
  const { txHash } = order;
  if (!txHash) return null;
  const payer = { ...scope, network: boxPaymentNetwork(order) };
  if (txHash === signedHash || readPaymentNonce(txHash) !== undefined) {
    return readPaymentStanding(payer, txHash);
  }
  if (!signedHash) return null;
  // Sped up or cancelled, the sale follows what took the payment's place. Both may have come to nothing.
  const nonce = readPaymentNonce(signedHash);
  const attempts = await listRecoveryAttempts(payer).catch(() => []);
  const isReplaced = attempts.some((each) => each.txHash === txHash && each.nonce === nonce);
  return isReplaced ? readPaymentStanding(payer, signedHash) : null;
}

/** Signs what was quoted, and only while quote and permit hold. */
export async function signBoxPayment(request: BoxPaymentSigning): Promise<{ txHash: Hex }> {
  const { scope, order, quote, permit, authentication, turn } = request;
  const payment = paymentOrder(order, scope.address);
  await checkReservedPaymentQuote(scope, payment, quote);
  return signReservedPayment({
    scope,
    intent: payment.intent,
    namespace: NAMESPACE,
    payable: isUnsignedPurchase(order),
    terms: quote.terms,
    authentication,
    turn,
    // No part of the scope: a payment that is signed and stored outlives its quote.
    requireReady: () => {
      requireReservedPaymentQuote(payment, scope.address, quote);
      requireBoxPaymentPermit(permit, payment.intent);
    },
  });
}

export async function broadcastSignedBoxPayment(
  scope: ReservedPaymentScope,
  order: BoxPurchase,
  turn: EvmSendTurn,
  confirmOrder: () => Promise<void>,
): Promise<void> {
  if (!isBoundPurchase(order)) throw new Error('BOX_PAYMENT_NOT_BOUND');
  const intent = boxPaymentIntent(order, scope.address);
  const boundHash = order.txHash ?? '';
  await broadcastSignedReservedPayment(scope, intent, NAMESPACE, boundHash, turn, confirmOrder);
}

function paymentOrder(order: BoxPurchase, address: string): ReservedPaymentOrder {
  return {
    intent: boxPaymentIntent(order, address),
    amount: order.paymentAmount,
    decimals: order.paymentSnapshot?.tokenDecimals ?? 0,
  };
}
