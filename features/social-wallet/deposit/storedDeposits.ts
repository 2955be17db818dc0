import type { Hex } from 'viem';
import { socialWalletDepositIntent } from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import { isSuperseded } from '@/wallet/evm/isSuperseded';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import {
  readSignedPayment,
  type SignedPayment,
  signedNonce,
  signedPaymentKey,
  storeSignedPayment,
} from '@/wallet/order-payments/signedPayments';
import { SOCIAL_WALLET_DEPOSIT, type SocialWalletDepositScope } from './depositQuote';

export interface DepositSignature {
  txHash: Hex;
  nonce: number;
}

/** One for all wallets and deposits: no two of them may take a nonce, sign or send at a time. */
export const inDepositTurn = createQueue();

/** Only for whoever has the turn. Fails for an item that isn't the deposit's own transfer. */
export async function readStoredDeposit(
  scope: SocialWalletDepositScope,
  record: SocialWalletDepositRecord,
): Promise<SignedPayment | null> {
  const intent = socialWalletDepositIntent(record, record.payer);
  scope.requireCurrent();
  const payment = await readSignedPayment(SOCIAL_WALLET_DEPOSIT, itemKey(scope, record), intent);
  scope.requireCurrent();
  return payment;
}

/** Resolves once the signed transfer can be read back. */
export async function storeDeposit(
  scope: SocialWalletDepositScope,
  record: SocialWalletDepositRecord,
  { rawTransaction, nonce }: { rawTransaction: Hex; nonce: number },
): Promise<DepositSignature> {
  const intent = socialWalletDepositIntent(record, scope.address);
  const key = itemKey(scope, record);
  const family = SOCIAL_WALLET_DEPOSIT;
  return { txHash: await storeSignedPayment(family, key, intent, rawTransaction, nonce), nonce };
}

/** What was signed for a deposit and may still be mined; null when there is nothing. */
export function readDepositSignature(
  scope: SocialWalletDepositScope,
  node: PaymentNode,
  record: SocialWalletDepositRecord,
): Promise<DepositSignature | null> {
  return inDepositTurn(async () => {
    const payment = await readStoredDeposit(scope, record);
    if (!payment) return null;
    const signature = describeSignature(payment);
    if (record.status !== 'created') return signature;
    const { txHash: hash, nonce } = signature;
    const isOver = await isSuperseded(node.client, { address: record.payer, hash, nonce });
    scope.requireCurrent();
    if (!isOver) return signature;
    // The service knows no transaction, and no node takes this one any more.
    await secureStore.remove(itemKey(scope, record));
    return null;
  });
}

export function describeSignature(payment: SignedPayment): DepositSignature {
  return { txHash: payment.txHash, nonce: signedNonce(payment) };
}

function itemKey(scope: SocialWalletDepositScope, { requestId }: SocialWalletDepositRecord) {
  return signedPaymentKey(SOCIAL_WALLET_DEPOSIT, 'social_wallet_deposit_v1_', scope, requestId);
}
