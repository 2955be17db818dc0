import type { Hex } from 'viem';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { failingAs, openPaymentNode, type PaymentNode, readNextNonce } from './paymentNode';
import { type ReservedPaymentTerms, toUnsignedTransaction } from './paymentTransaction';
import {
  RESERVED_PAYMENT,
  type ReservedPaymentIntent,
  type ReservedPaymentScope,
} from './reservedPayment';
import {
  broadcastSignedPayment,
  readSignedPayment,
  type SignedPayment,
  signedNonce,
  signedPaymentKey,
  storeSignedPayment,
} from './signedPayments';
import { type PaymentAuthentication, unlockPaymentSigner } from './unlockPaymentSigner';

export interface ReservedPaymentRequest {
  scope: ReservedPaymentScope;
  intent: ReservedPaymentIntent;
  /** Keeps the payments of each product apart; part of the stored item's name. */
  namespace: string;
  /** Whether the caller's order may still be paid. */
  payable: boolean;
  /** Of the quote. */
  terms: ReservedPaymentTerms;
  authentication: PaymentAuthentication;
  /** The payer's. */
  turn: EvmSendTurn;
  /** Throws once the payment may no longer be signed; runs after each wait. */
  requireReady: () => void;
  /** Runs with the key open, right before the signature. */
  checkBeforeSign?: () => Promise<void>;
  /** Runs when nothing was signed after all. */
  onUnsignedFailure?: () => Promise<void>;
}

const rpc = failingAs('BOX_PAYMENT_NETWORK_UNAVAILABLE');

/** One for all products and wallets: two payments must never be signed, or sent, at a time. */
const inTurn = createQueue();

/** Whether the payment was signed before; its record isn't checked. */
export async function hasReservedPaymentSignature(
  scope: ReservedPaymentScope,
  requestId: string,
  namespace: string,
): Promise<boolean> {
  scope.requireCurrent();
  const key = itemKey(scope, requestId, namespace);
  return inTurn(async () => {
    scope.requireCurrent();
    const text = await secureStore.get(key);
    scope.requireCurrent();
    return text !== null;
  });
}

/** The payment that was signed before; null when there is none. */
export async function readSignedReservedPayment(
  scope: ReservedPaymentScope,
  intent: ReservedPaymentIntent,
  namespace: string,
): Promise<{ txHash: Hex } | null> {
  scope.requireCurrent();
  const key = itemKey(scope, intent.requestId, namespace);
  const payment = await inTurn(() => readCurrent(scope, key, intent));
  return payment && { txHash: payment.txHash };
}

/**
 * Signs a payment and stores it, but sends nothing: first the order's service must know the hash.
 * What was signed before comes back as it is, and no key is opened.
 */
export async function signReservedPayment(
  request: ReservedPaymentRequest,
): Promise<{ txHash: Hex }> {
  const { intent, payable, authentication, requireReady } = request;
  const scope = { ...request.scope };
  const terms = { ...request.terms };
  scope.requireCurrent();
  const key = itemKey(scope, intent.requestId, request.namespace);
  return inTurn(async () => {
    const earlier = await readCurrent(scope, key, intent);
    if (earlier) return { txHash: earlier.txHash };
    if (!payable) throw new Error('BOX_PAYMENT_ALREADY_SUBMITTED');

    const transaction = toUnsignedTransaction(RESERVED_PAYMENT, intent, terms);
    const requireSignable = () => {
      scope.requireCurrent();
      requireReady();
    };
    const signer = await unlockPaymentSigner(
      RESERVED_PAYMENT,
      scope,
      authentication,
      requireSignable,
    );
    requireSignable();
    let rawTransaction: Hex;
    try {
      await request.checkBeforeSign?.();
      requireSignable();
      rawTransaction = signer.sign(transaction, request.turn);
    } catch (cause) {
      await request.onUnsignedFailure?.();
      throw new Error('BOX_PAYMENT_SIGNING_FAILED', { cause });
    }
    // Once it is stored, the payment goes its way, whoever has left meanwhile.
    return { txHash: await storeSignedPayment(RESERVED_PAYMENT, key, intent, rawTransaction) };
  });
}

/** Sends the signed payment, if its hash is the one that the order's service has bound. */
export async function broadcastSignedReservedPayment(
  scope: ReservedPaymentScope,
  intent: ReservedPaymentIntent,
  namespace: string,
  boundHash: string,
  turn: EvmSendTurn,
  confirmOrder: () => Promise<void>,
): Promise<{ txHash: Hex }> {
  scope.requireCurrent();
  const key = itemKey(scope, intent.requestId, namespace);
  if (!boundHash) throw new Error('BOX_PAYMENT_NOT_BOUND');
  return inTurn(async () => {
    const payment = await readCurrent(scope, key, intent);
    if (payment?.txHash !== boundHash) throw new Error('BOX_PAYMENT_NOT_BOUND');
    const node = await connect(scope, intent);
    await broadcastSignedPayment(RESERVED_PAYMENT, node, intent, payment, turn, confirmOrder);
    return { txHash: payment.txHash };
  });
}

/**
 * Forgets a signed payment whose nonce another transaction has taken, so that its order can be paid
 * anew. Only for an order of which its service has just said that it knows no hash: nothing was sent
 * then. Gives whether it was forgotten.
 */
export async function dropOvertakenPayment(
  scope: ReservedPaymentScope,
  intent: ReservedPaymentIntent,
  namespace: string,
): Promise<boolean> {
  scope.requireCurrent();
  const key = itemKey(scope, intent.requestId, namespace);
  return inTurn(async () => {
    const payment = await readCurrent(scope, key, intent);
    if (!payment) return false;
    const next = await rpc(readNextNonce(await connect(scope, intent), intent, payment.txHash));
    scope.requireCurrent();
    if (next <= signedNonce(payment)) return false;
    await secureStore.remove(key);
    return true;
  });
}

function connect(
  { requireCurrent }: ReservedPaymentScope,
  { chainId }: ReservedPaymentIntent,
): Promise<PaymentNode> {
  return openPaymentNode(RESERVED_PAYMENT, { chainId, requireCurrent }, rpc);
}

async function readCurrent(
  scope: ReservedPaymentScope,
  key: string,
  intent: ReservedPaymentIntent,
): Promise<SignedPayment | null> {
  scope.requireCurrent();
  const payment = await readSignedPayment(RESERVED_PAYMENT, key, intent);
  scope.requireCurrent();
  return payment;
}

function itemKey(scope: ReservedPaymentScope, requestId: string, namespace: string): string {
  return signedPaymentKey(RESERVED_PAYMENT, `${namespace}_payment_v1_`, scope, requestId);
}
