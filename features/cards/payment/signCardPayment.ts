/*
 * Turns a payment the holder has confirmed into a signature kept on this device. It fetches the
 * order again, frees a nonce left over from an abandoned attempt, saves the payment data, and then
 * signs, with the last checks and the nonce reservation run from within signReservedPayment.
 * requireReady is repeated after the waits, since the wallet, the quote or the deadline may have
 * changed in the meantime.
 */
import type { Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { failingAs, openPaymentNode } from '@/wallet/order-payments/paymentNode';
import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import {
  checkReservedPaymentQuote,
  requireReservedPaymentQuote,
} from '@/wallet/order-payments/quoteReservedPayment';
import {
  RESERVED_PAYMENT,
  type ReservedPaymentOrder,
  type ReservedPaymentQuote,
} from '@/wallet/order-payments/reservedPayment';
import { signReservedPayment } from '@/wallet/order-payments/signedReservedPayments';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { fetchUCardOrder, lookupUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import type { UCardPaidOrder } from '../records/order';
import { canPayUCard, hasSameTerms } from '../records/orderRules';
import { openUCardStores } from '../requests/intentStores';
import { forgetUCardNonce, readUCardNonce, reserveUCardNonce } from '../requests/nonceReservation';
import type { CardPaymentPorts } from './cardPaymentPorts';
import { ucardPaymentIntent } from './paymentIntent';
import { CARD_PAYMENTS, hasSignedCardPayment } from './paymentPresence';

/** What the holder has agreed to. */
export interface ConfirmedCardPayment {
  /**
   * The order as it was confirmed; the one fetched before signing must have the same terms.
   */
  order: UCardPaidOrder;
  payment: ReservedPaymentOrder;
  quote: ReservedPaymentQuote;
  /** Until when the service takes it, on the monotonic clock. */
  expiresAt: number;
  authentication: PaymentAuthentication;
}

/** Signs and keeps the payment; nothing is sent yet. */
export async function signCardPayment(
  scope: UCardScope,
  confirmed: ConfirmedCardPayment,
  { onSignature }: CardPaymentPorts,
  turn: EvmSendTurn,
): Promise<Hex> {
  const { order, payment, quote, expiresAt, authentication } = confirmed;
  const { intent } = payment;
  const { requestId, chainId, from, data } = intent;
  // Throws unless the scope is current, the quote still fits the payment and the deadline lies
  // ahead. The exact moment of expiresAt already counts as too late.
  const requireReady = () => {
    scope.requireCurrent();
    requireReservedPaymentQuote(payment, scope.address, quote);
    if (clock.monotonicNow() >= expiresAt) throw new Error('BOX_PAYMENT_PREFLIGHT_EXPIRED');
  };
  requireReady();
  const latest = await fetchUCardOrder(scope, order.orderNo);
  requireReady();
  // Rebuilding the intent from the fetched order with the same data shows whether it would still
  // be this very payment; equal fingerprints mean equal order, payer, token, data and amount.
  const isUnchanged =
    canPayUCard(latest) &&
    hasSameTerms(latest, order) &&
    ucardPaymentIntent(latest, scope.address, data).fingerprint === intent.fingerprint;
  if (!isUnchanged) throw new Error('UCARD_NOT_PAYABLE');
  // Must come before the reservation below, which an abandoned one could block.
  await freeUnusedNonce(scope, confirmed);
  requireReady();

  // Saved before signing because resumeCardPayment needs the data to rebuild the intent. If the
  // app ends in between, data without a signature tells freeUnusedNonce that nothing was signed.
  await openUCardStores(scope).paid.saveData(requestId, data);
  requireReady();
  // From here until signing returns, a signature may or may not exist, so the state is neither
  // 'none' nor 'signed'.
  onSignature(requestId, 'unknown');
  // Stays undefined until the nonce is reserved, so a failure before that has nothing to give
  // back.
  let release: (() => Promise<void>) | undefined;
  const { txHash } = await signReservedPayment({
    scope,
    intent,
    namespace: CARD_PAYMENTS,
    payable: true,
    terms: quote.terms,
    authentication,
    turn,
    // No part of the scope: a payment that is signed and kept outlives its quote.
    requireReady,
    // The reservation comes last: if the quote, the node or the nonce check fails, no nonce has
    // been taken.
    checkBeforeSign: async () => {
      await checkReservedPaymentQuote({ ...scope, requireCurrent: requireReady }, payment, quote);
      const node = { chainId, requireCurrent: requireReady };
      const rpc = failingAs('BOX_PAYMENT_RPC_UNAVAILABLE');
      const { client } = await openPaymentNode(RESERVED_PAYMENT, node, rpc);
      requireReady();
      await requireEvmNonceClear(client, scope.address, quote.terms.nonce);
      requireReady();
      release = await reserveUCardNonce(chainId, from, requestId, quote.terms.nonce);
    },
    onUnsignedFailure: async () => release?.(),
  });
  onSignature(requestId, 'signed');
  return txHash;
}

/**
 * The app may have ended between taking a nonce and keeping the signature. Nothing was sent then, and
 * nothing will be: the nonce must not stay taken. The same goes for an order that has ended, or that
 * is bound to an earlier payment of this device.
 */
async function freeUnusedNonce(
  scope: UCardScope,
  { payment: { intent }, quote }: ConfirmedCardPayment,
): Promise<void> {
  const payer = { chainId: intent.chainId, address: intent.from };
  const reserved = await readUCardNonce(payer);
  scope.requireCurrent();
  // A reservation below the quoted nonce is left alone. With 7 quoted, a reserved 6 returns here,
  // while 7 or 8 is looked into.
  if (!reserved || reserved.nonce < quote.terms.nonce) return;
  // This may be another request than the one being paid, so its own data and order are examined.
  const { requestId } = reserved;
  const data = await openUCardStores(scope).paid.readData(requestId);
  scope.requireCurrent();
  // Missing data proves nothing either way, so that case goes on to ask the service.
  const isUnsigned = data !== null && !(await hasSignedCardPayment(scope, requestId));
  const isGivenUp = async () => {
    const order = await lookupUCardOrder(scope, requestId);
    // If 8 is reserved and the order's bound hash belongs to nonce 7, then 8 isn't needed any
    // more. Where no nonce is known for the hash, the reservation stays unless the order is
    // closed.
    const boundNonce = order?.txHash ? readPaymentNonce(order.txHash) : undefined;
    const isBoundToEarlier = boundNonce !== undefined && boundNonce < reserved.nonce;
    return order?.status === 'closed' || isBoundToEarlier;
  };
  // The service is asked only when the device's own records don't settle the matter.
  if (isUnsigned || (await isGivenUp())) await forgetUCardNonce(payer, requestId);
}
