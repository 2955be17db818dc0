import type { Hex, TransactionSerializable } from 'viem';
import { socialWalletDepositIntent } from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { clock } from '@/platform/clock/clock';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { EvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import { toUnsignedTransaction } from '@/wallet/order-payments/paymentTransaction';
import {
  type PaymentAuthentication,
  unlockPaymentSigner,
} from '@/wallet/order-payments/unlockPaymentSigner';
import { isBiometricRefusal } from '@/wallet/signing/authenticationFailures';
import { releaseDepositNonce, reserveDepositNonce } from './depositNonces';
import {
  checkSocialWalletDepositFunds,
  requireSocialWalletDepositQuote,
  SOCIAL_WALLET_DEPOSIT,
  type SocialWalletDepositQuote,
  type SocialWalletDepositScope,
} from './depositQuote';
import {
  type DepositSignature,
  describeSignature,
  inDepositTurn,
  readStoredDeposit,
  storeDeposit,
} from './storedDeposits';

interface SigningRequest {
  scope: SocialWalletDepositScope;
  node: PaymentNode;
  record: SocialWalletDepositRecord;
  quote: SocialWalletDepositQuote;
  authentication: PaymentAuthentication;
  turn: EvmSendTurn;
}

/** Whether a deposit without a transaction may still get one. */
export function isDepositOpen({ status, expiresAt }: SocialWalletDepositRecord): boolean {
  return status === 'created' && Date.parse(expiresAt) > clock.now();
}

/**
 * Signs a deposit and stores it, but sends nothing: first the service must know the bytes. What was
 * signed before comes back as it is, and no key is opened.
 */
export async function signSocialWalletDeposit({
  scope,
  node,
  record,
  quote,
  authentication,
  turn,
}: SigningRequest): Promise<DepositSignature> {
  const intent = socialWalletDepositIntent(record, scope.address);
  const requireReady = () => {
    scope.requireCurrent();
    requireSocialWalletDepositQuote(intent, quote);
    if (!isDepositOpen(record)) throw new Error('SOCIAL_WALLET_DEPOSIT_ALREADY_SUBMITTED');
  };
  return inDepositTurn(async () => {
    const earlier = await readStoredDeposit(scope, record);
    if (earlier) return describeSignature(earlier);
    requireReady();
    const signer = await unlockSigner(scope, authentication, requireReady);
    requireReady();
    const unsigned = toUnsignedTransaction(SOCIAL_WALLET_DEPOSIT, intent, quote.terms);
    const { nonce } = quote.terms;
    let rawTransaction: Hex;
    try {
      await reserveDepositNonce(intent, nonce, requireReady);
      // Both in one request: nothing else stands between the last look at the chain and the signature.
      await Promise.all([
        requireEvmNonceClear(node.client, intent.from, nonce),
        checkSocialWalletDepositFunds(node, intent, quote.terms),
      ]);
      requireReady();
      rawTransaction = sign(signer, unsigned, turn);
    } catch (error) {
      await releaseDepositNonce(intent, nonce);
      scope.requireCurrent();
      throw error;
    }
    // Once it is stored, the payment goes its way, whoever has left meanwhile.
    return storeDeposit(scope, record, { rawTransaction, nonce });
  });
}

/** The prompt falls back to the PIN on the wallet's own words alone. */
async function unlockSigner(
  scope: SocialWalletDepositScope,
  authentication: PaymentAuthentication,
  requireReady: () => void,
): Promise<EvmSigner> {
  try {
    return await unlockPaymentSigner(SOCIAL_WALLET_DEPOSIT, scope, authentication, requireReady);
  } catch (error) {
    const cause = error instanceof Error ? error.cause : undefined;
    throw isBiometricRefusal(cause) ? cause : error;
  }
}

function sign(signer: EvmSigner, transaction: TransactionSerializable, turn: EvmSendTurn): Hex {
  try {
    return signer.sign(transaction, turn);
  } catch (cause) {
    throw new Error('SOCIAL_WALLET_DEPOSIT_SIGNING_FAILED', { cause });
  }
}
