import type { Hex } from 'viem';
import { socialWalletDepositIntent } from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { RedPacketApiError } from '@/im/requests/money/moneyRequest';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import { broadcastSignedPayment } from '@/wallet/order-payments/signedPayments';
import { SOCIAL_WALLET_DEPOSIT, type SocialWalletDepositScope } from './depositQuote';
import {
  type DepositSignature,
  describeSignature,
  inDepositTurn,
  readStoredDeposit,
} from './storedDeposits';

/** Signed out, timed out, too many requests. */
const UNHEARD = new Set([401, 408, 429]);

/** What the service wouldn't take the last time, while the app runs. */
const refusedHashes = new Set<string>();

/** Hands the signed bytes to the service. Gives the record that names them. */
export function bindSocialWalletDepositSignature(
  scope: SocialWalletDepositScope,
  record: SocialWalletDepositRecord,
  bind: (rawTransaction: Hex) => Promise<SocialWalletDepositRecord>,
): Promise<SocialWalletDepositRecord> {
  const { fingerprint } = socialWalletDepositIntent(record, scope.address);
  return inDepositTurn(async () => {
    const payment = await readStoredDeposit(scope, record);
    if (!payment) throw new Error('SOCIAL_WALLET_DEPOSIT_SIGNATURE_MISSING');
    const { txHash, rawTransaction } = payment;
    // An earlier refusal says nothing about this attempt, whose answer may get lost.
    refusedHashes.delete(txHash);
    const bound = await bind(rawTransaction).catch((error) => {
      if (!isRefusal(error)) throw error;
      refusedHashes.add(txHash);
      throw new RedPacketApiError('SOCIAL_WALLET_DEPOSIT_REFUSED', error.status);
    });
    scope.requireCurrent();
    const isSame = socialWalletDepositIntent(bound, scope.address).fingerprint === fingerprint;
    if (!isSame || !isBoundTo(bound, describeSignature(payment))) throw notBound();
    return bound;
  });
}

export function isBindRefused({ txHash }: DepositSignature): boolean {
  return refusedHashes.has(txHash);
}

/** Sends the signed bytes, if they are what the service waits for. The node's word is the last one. */
export function broadcastSocialWalletDeposit(
  scope: SocialWalletDepositScope,
  node: PaymentNode,
  record: SocialWalletDepositRecord,
  turn: EvmSendTurn,
  confirmOrder: () => Promise<void>,
): Promise<DepositSignature> {
  return inDepositTurn(async () => {
    const payment = await readStoredDeposit(scope, record);
    if (!payment || !isBoundTo(record, describeSignature(payment))) throw notBound();
    const intent = socialWalletDepositIntent(record, record.payer);
    await broadcastSignedPayment(SOCIAL_WALLET_DEPOSIT, node, intent, payment, turn, confirmOrder);
    return describeSignature(payment);
  });
}

/** Whether the service waits for this very transaction. */
export function isBoundTo(
  { status, txHash, nonce }: SocialWalletDepositRecord,
  signature: DepositSignature,
): boolean {
  return (
    status === 'submitted' &&
    txHash?.toLowerCase() === signature.txHash &&
    nonce === signature.nonce
  );
}

/** The service has looked at the bytes and said no, rather than being busy or out of reach. */
function isRefusal(error: unknown): error is RedPacketApiError {
  return error instanceof RedPacketApiError && error.status < 500 && !UNHEARD.has(error.status);
}

export function notBound(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_NOT_BOUND');
}
