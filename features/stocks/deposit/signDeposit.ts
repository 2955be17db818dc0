/*
 * Signs the transfer for a confirmed stock deposit and returns its hash. The draft, payment and
 * quote come in together, and the signing request carries two checks built from them: a
 * synchronous one on scope, quote and expiry, and a slower one that asks the service and a node
 * again. The draft is saved after authentication and before signing. An expired or changed deposit
 * ends in an error, not a hash.
 */
import type { Hex } from 'viem';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import {
  checkReservedPaymentQuote,
  requireReservedPaymentQuote,
} from '@/wallet/order-payments/quoteReservedPayment';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import { signAsPayer } from '@/wallet/order-payments/signAsPayer';
import { signReservedPayment } from '@/wallet/order-payments/signedReservedPayments';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import type { DepositDraft, DepositPayment } from './depositRecords';
import type { DepositScope, DepositSession } from './prepareDeposit';
import { requireSameDeposit } from './readDepositPayment';
import { depositSigningNamespace, isDepositOpen, openDepositNode } from './sendDeposit';

export interface QuotedDeposit {
  draft: DepositDraft;
  payment: DepositPayment;
  quote: ReservedPaymentQuote;
}

/** Signs and keeps the transfer that the user has confirmed; nothing is sent yet. */
export async function signDeposit(
  scope: DepositScope,
  session: DepositSession,
  { draft, payment, quote }: QuotedDeposit,
  authenticate: WalletAuthorization['authenticate'],
  turn: EvmSendTurn,
  requireNoNews: () => Promise<void>,
): Promise<Hex> {
  const { order, network } = payment;
  // Synchronous, so it can be repeated cheaply after each wait; the deposit may run out while
  // other checks are under way.
  const requireReady = () => {
    scope.requireCurrent();
    requireReservedPaymentQuote(order, scope.address, quote);
    if (!isDepositOpen(payment)) throw new Error('PELVASTRA_DEPOSIT_EXPIRED');
  };
  const checkBeforeSign = async () => {
    // The owner may have heard of an earlier deposit while the passcode was asked for.
    await requireNoNews();
    const latest = await session.query(draft, true);
    requireSameDeposit(latest, payment);
    // The same deposit can still have moved on. One that is "CREATED" without a hash but has a new
    // expireTime counts as a conflict, since the user confirmed the old terms.
    const isUnsent =
      latest.status === 'CREATED' && !latest.txHash && latest.expireTime === payment.expireTime;
    if (!isUnsent) throw new Error('PELVASTRA_DEPOSIT_CONFLICT');
    // Overriding requireCurrent makes the helper's own checks cover quote and expiry too, not just
    // the scope.
    await checkReservedPaymentQuote({ ...scope, requireCurrent: requireReady }, order, quote);
    const client = await openDepositNode({ requireCurrent: requireReady }, network);
    await requireEvmNonceClear(client, scope.address, quote.terms.nonce);
    requireReady();
  };
  return signAsPayer(authenticate, async (authentication) => {
    // Must come before signing: if saving fails, no signed transfer exists without its draft.
    await session.saveDraft(draft);
    const request = {
      scope,
      intent: order.intent,
      namespace: depositSigningNamespace,
      payable: true,
      terms: quote.terms,
      authentication,
      turn,
      requireReady,
      checkBeforeSign,
    };
    // Only a wrong passcode gets another message; other errors pass through unchanged.
    const { txHash } = await signReservedPayment(request).catch((error) => {
      throw isWrongPassword(error) ? new Error('WALLET_OWNERSHIP_INVALID_CREDENTIAL') : error;
    });
    return txHash;
  });
}

/** The dialog for older wallets stays open for another try when it hears the wallet's own word. */
function isWrongPassword(error: unknown): boolean {
  return error instanceof Error && error.message === 'BOX_PAYMENT_INVALID_CREDENTIAL';
}
