import type { Hex, TransactionSerializable } from 'viem';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { EvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import {
  type ReservedPaymentTerms,
  toUnsignedTransaction,
} from '@/wallet/order-payments/paymentTransaction';
import {
  broadcastSignedPayment,
  readSignedPayment,
  type SignedPayment,
  signedNonce,
  signedPaymentKey,
  storeSignedPayment,
} from '@/wallet/order-payments/signedPayments';
import {
  type PaymentAuthentication,
  unlockPaymentSigner,
} from '@/wallet/order-payments/unlockPaymentSigner';
import { releaseDepositNonce, reserveDepositNonce } from './depositNonces';
import { inDepositTurn } from './inDepositTurn';
import {
  type PlatformUSDTDepositIntent,
  type PlatformUSDTDepositPermit,
  platformUSDTDepositIntent,
  requirePlatformUSDTDepositPermit,
} from './platformUSDTDepositIntent';
import { checkPlatformUSDTDepositFunds, USDT_DEPOSIT } from './platformUSDTDepositQuote';
import {
  fetchPlatformUSDTFundingRecord,
  type PlatformUSDTFundingScope,
} from './platformUSDTFundingClient';
import type { PlatformUSDTFundingRecord } from './platformUSDTFundingRecords';

interface SigningRequest {
  scope: PlatformUSDTFundingScope;
  node: PaymentNode;
  record: PlatformUSDTFundingRecord;
  /** Of the quote. */
  terms: ReservedPaymentTerms;
  permit: PlatformUSDTDepositPermit;
  authentication: PaymentAuthentication;
  turn: EvmSendTurn;
}

/**
 * Signs a deposit and stores it, but sends nothing: first the service must bind the hash. What was
 * signed before comes back as it is, and no key is opened, unless no node would take it any more.
 */
export async function signPlatformUSDTDeposit(request: SigningRequest): Promise<{ txHash: Hex }> {
  const scope = { ...request.scope };
  const record = { ...request.record };
  const terms = { ...request.terms };
  const intent = platformUSDTDepositIntent(record, scope.address);
  return inDepositTurn(async () => {
    const earlier = await readStored(scope, record, intent);
    const isLost = earlier !== null && (await isOvertaken(scope, record, earlier, terms));
    if (earlier && !isLost) return { txHash: earlier.txHash };
    if (record.txHash || record.status === 'submitted') {
      throw new Error('TICKET_USDT_DEPOSIT_ALREADY_SUBMITTED');
    }
    // Once it is stored, the deposit goes its way, whoever has left meanwhile.
    return { txHash: await signNewDeposit({ ...request, scope, record, terms }, intent) };
  });
}

/**
 * Sends the signed deposit, if its hash is the one that the service has bound. `confirmRecord` runs
 * right before.
 */
export async function broadcastPlatformUSDTDeposit(
  scope: PlatformUSDTFundingScope,
  node: PaymentNode,
  record: PlatformUSDTFundingRecord,
  turn: EvmSendTurn,
  confirmRecord: () => Promise<void>,
): Promise<{ txHash: Hex }> {
  const { status, txHash } = record;
  scope.requireCurrent();
  if (status !== 'submitted' || !txHash) throw notBound();
  const intent = platformUSDTDepositIntent(record, scope.address);
  return inDepositTurn(async () => {
    const payment = await readStored(scope, record, intent);
    if (payment?.txHash !== txHash) throw notBound();
    await broadcastSignedPayment(USDT_DEPOSIT, node, intent, payment, turn, confirmRecord);
    return { txHash };
  });
}

/**
 * Whether another transaction has taken the nonce of a deposit that was never sent. `terms` tell the
 * next one that is free.
 */
async function isOvertaken(
  scope: PlatformUSDTFundingScope,
  { transferNo }: PlatformUSDTFundingRecord,
  earlier: SignedPayment,
  terms: ReservedPaymentTerms,
): Promise<boolean> {
  if (signedNonce(earlier) >= terms.nonce) return false;
  // Once the service knows the hash, it may have been this very deposit.
  const { txHash } = await fetchPlatformUSDTFundingRecord(scope, transferNo);
  scope.requireCurrent();
  return txHash === null;
}

async function signNewDeposit(
  { scope, node, record, terms, permit, authentication, turn }: SigningRequest,
  intent: PlatformUSDTDepositIntent,
): Promise<Hex> {
  const { transferNo } = record;
  const requireReady = () => {
    scope.requireCurrent();
    requirePlatformUSDTDepositPermit(permit, intent);
  };
  const signer = await unlockPaymentSigner(USDT_DEPOSIT, scope, authentication, requireReady);
  requireReady();
  const unsigned = toUnsignedTransaction(USDT_DEPOSIT, intent, terms);

  const nonce = await reserveDepositNonce(intent, transferNo, terms.nonce, scope.requireCurrent);
  try {
    requireReady();
    // Both in one request: nothing else stands between the last look at the chain and the signature.
    await Promise.all([
      requireEvmNonceClear(node.client, intent.from, nonce),
      checkPlatformUSDTDepositFunds(node, intent, terms),
    ]);
    requireReady();
    const signed = signDeposit(signer, { ...unsigned, nonce }, turn);
    return await storeSignedPayment(USDT_DEPOSIT, itemKey(scope, record), intent, signed);
  } catch (error) {
    await releaseDepositNonce(intent, transferNo, nonce);
    scope.requireCurrent();
    throw error;
  }
}

function signDeposit(
  signer: EvmSigner,
  transaction: TransactionSerializable,
  turn: EvmSendTurn,
): Hex {
  try {
    return signer.sign(transaction, turn);
  } catch (cause) {
    throw new Error('TICKET_USDT_DEPOSIT_SIGNING_FAILED', { cause });
  }
}

async function readStored(
  scope: PlatformUSDTFundingScope,
  record: PlatformUSDTFundingRecord,
  intent: PlatformUSDTDepositIntent,
): Promise<SignedPayment | null> {
  scope.requireCurrent();
  const payment = await readSignedPayment(USDT_DEPOSIT, itemKey(scope, record), intent);
  scope.requireCurrent();
  return payment;
}

function itemKey(scope: PlatformUSDTFundingScope, { transferNo }: PlatformUSDTFundingRecord) {
  return signedPaymentKey(USDT_DEPOSIT, 'ticket_usdt_deposit_v1_', scope, transferNo);
}

function notBound(): Error {
  return new Error('TICKET_USDT_DEPOSIT_NOT_BOUND');
}
