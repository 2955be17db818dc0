import {
  type Hex,
  keccak256,
  parseTransaction,
  recoverTransactionAddress,
  stringToBytes,
  type TransactionSerialized,
} from 'viem';
import { isRecord } from '@/api/isRecord';
import { secureStore } from '@/platform/secure-store/secureStore';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isTransactionKnown } from '@/wallet/evm/isTransactionKnown';
import { sendSignedTransaction } from '@/wallet/evm/sendSignedTransaction';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { recoveryIntentFingerprint } from '@/wallet/stuck-payments/recoveryTransaction';
import { paymentError } from './paymentError';
import { type PaymentNode, readNextNonce } from './paymentNode';
import { keepPaymentNonce, keepPaymentTransfer } from './paymentNonces';
import { notePaymentTaken } from './paymentStanding';
import type { PaymentIntent } from './paymentTransaction';

/** Whose payment it is: the order's service, the user there, and the account that pays. */
export interface SignedPaymentOwner {
  baseUrl: string;
  /** A number and its text are different users. */
  userId: number | string;
  walletId: string;
  accountId: string;
}

/**
 * What is stored before anything is sent: whoever comes back after an interruption sends these very
 * bytes. Nothing else is signed for the order, unless they were never sent and no node would take
 * them any more.
 */
export interface SignedPayment {
  version: 1;
  /** Only some products store it; the transaction names it, too. */
  nonce?: number;
  /** Of the intent. */
  fingerprint: Hex;
  rawTransaction: Hex;
  txHash: Hex;
}

const USER_NAME = /^[A-Za-z\d][\w.:-]{0,127}$/;

/** Where a payment is stored: one item for each `id` of an owner. */
export function signedPaymentKey(
  family: string,
  prefix: string,
  { baseUrl, userId, walletId, accountId }: SignedPaymentOwner,
  id: string,
): string {
  const url = URL.canParse(baseUrl) ? new URL(baseUrl) : null;
  const isValid =
    url !== null &&
    /^https?:$/.test(url.protocol) &&
    url.username + url.password === '' &&
    !/[?#]/.test(baseUrl) &&
    (typeof userId === 'string'
      ? USER_NAME.test(userId)
      : Number.isSafeInteger(userId) && userId > 0) &&
    walletId !== '' &&
    accountId !== '';
  if (!isValid) throw paymentError(family, 'SCOPE_INVALID');
  const owner = JSON.stringify([url.href.replace(/\/+$/, ''), userId, id]);
  return prefix + keccak256(stringToBytes(owner)).slice(2);
}

/** Lets only the very payment through that the intent describes, signed by its payer. */
export async function readSignedPayment(
  family: string,
  key: string,
  intent: PaymentIntent,
): Promise<SignedPayment | null> {
  const text = await secureStore.get(key);
  if (text === null) return null;
  try {
    const payment = parseSignedPayment(text, intent);
    if (!(await isPaymentOf(intent, payment))) throw new Error('Invalid saved transaction');
    return payment;
  } catch (cause) {
    throw paymentError(family, 'STORAGE_INVALID', cause);
  }
}

/**
 * Resolves with the transaction's hash once the payment can be read back. `nonce` is given where the
 * stored item names it.
 */
export async function storeSignedPayment(
  family: string,
  key: string,
  intent: PaymentIntent,
  rawTransaction: Hex,
  nonce?: number,
): Promise<Hex> {
  const txHash = keccak256(rawTransaction);
  const { fingerprint, to, value, data } = intent;
  const payment: SignedPayment = { version: 1, nonce, fingerprint, rawTransaction, txHash };
  keepPaymentTransfer(txHash, recoveryIntentFingerprint({ to, value, input: data }));
  keepPaymentNonce(txHash, signedNonce(payment));
  await secureStore.set(key, JSON.stringify(payment));
  const stored = await readSignedPayment(family, key, intent);
  if (stored?.rawTransaction !== rawTransaction) throw paymentError(family, 'PERSIST_FAILED');
  return txHash;
}

/** The payer's transaction count that the payment uses up. */
export function signedNonce({ rawTransaction }: SignedPayment): number {
  return parseTransaction(rawTransaction).nonce ?? 0;
}

/**
 * Sends the stored bytes, as often as it takes. Only when the node has them it is certain that the
 * payment is on its way; whether the app still shows it plays no part in that. `confirmOrder` runs
 * right before, and throws for an order that must no longer be paid.
 */
export async function broadcastSignedPayment(
  family: string,
  node: PaymentNode,
  intent: PaymentIntent,
  payment: SignedPayment,
  turn: EvmSendTurn,
  confirmOrder: () => Promise<void>,
): Promise<void> {
  const fail = (cause?: unknown) => {
    throw paymentError(family, 'BROADCAST_UNKNOWN', cause);
  };
  await requirePlace(node, intent, payment).catch(fail);
  await confirmOrder();
  node.requireCurrent();
  const outcome = await sendSignedTransaction(node.client, payment.rawTransaction, turn).catch(
    fail,
  );
  if (outcome !== 'sent') fail();
  notePaymentTaken(payment.txHash);
}

/** Nodes drop what else waits at the payment's nonce for one that pays them more. */
async function requirePlace(
  node: PaymentNode,
  intent: PaymentIntent,
  payment: SignedPayment,
): Promise<void> {
  const [next, isWaiting] = await Promise.all([
    readNextNonce(node, intent, payment.txHash),
    isTransactionKnown(node.client, payment.txHash),
  ]);
  if (next > signedNonce(payment) && !isWaiting) throw new Error('RECOVERY_NONCE_BLOCKED');
}

function parseSignedPayment(text: string, { fingerprint }: PaymentIntent): SignedPayment {
  const payment: unknown = JSON.parse(text);
  if (isRecord(payment) && payment.version === 1 && payment.fingerprint === fingerprint) {
    const { rawTransaction, txHash, nonce } = payment;
    if (isHex(rawTransaction) && keccak256(rawTransaction) === txHash) {
      const parsed: SignedPayment = { version: 1, fingerprint, rawTransaction, txHash };
      if (nonce === undefined || nonce === signedNonce(parsed)) return parsed;
    }
  }
  throw new Error('Invalid saved payment');
}

async function isPaymentOf(intent: PaymentIntent, { rawTransaction }: SignedPayment) {
  const { chainId, to, data = '0x', value = 0n } = parseTransaction(rawTransaction);
  const serializedTransaction = rawTransaction as TransactionSerialized;
  return (
    chainId === intent.chainId &&
    isSameHex(to, intent.to) &&
    data === intent.data &&
    value === intent.value &&
    (await recoverTransactionAddress({ serializedTransaction })) === intent.from
  );
}

function isHex(value: unknown): value is Hex {
  return typeof value === 'string' && /^0x[\da-f]+$/i.test(value);
}
