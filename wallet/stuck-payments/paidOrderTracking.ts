import { networkToNetworkId } from '@/config/networkFamilies';
import { PaymentKind, recoveryPaymentProduct } from '@/wallet/order-payments/paymentData';
import {
  fetchPendingFundingHashes,
  fetchPendingGiftHashes,
  type PaidOrderPendingList,
  registerFundingReplacement,
  registerGiftReplacement,
  toPaidOrderScope,
} from './paidOrders';
import { hasSelfCancelShape, type PendingEvmTransaction } from './pendingTransaction';
import type { EvmRecoveryRecord } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';

/** Whether the stuck transaction pays a box order, whose service must learn of a replacement. */
export async function resolveGiftRecoveryTracking(
  scope: EvmRecoveryScope,
  stuck: PendingEvmTransaction,
  isTrackedLocally: boolean,
): Promise<boolean> {
  const kind = recoveryPaymentProduct(stuck.input);
  const paidOrderScope = toPaidOrderScope(scope);
  if (kind === PaymentKind.Box || isTrackedLocally) {
    if (!paidOrderScope) throw loginRequired();
    return true;
  }
  if (!paidOrderScope || kind !== null) return false;
  const list = ofChain(await fetchPendingGiftHashes(paidOrderScope), scope);
  if (isListed(list, stuck)) return true;
  if (list.hasMore) throw new Error('RECOVERY_GIFT_RESPONSE_INCOMPLETE');
  return false;
}

interface FundingMarks {
  /** The transaction names itself a deposit, or an earlier replacement of its nonce was one. */
  fundingTracked: boolean;
  /** The transaction is a replacement of our own that was no deposit. */
  locallyUntracked: boolean;
}

/** Whether the stuck transaction pays a USDT deposit, whose service must learn of a replacement. */
export async function resolveFundingRecoveryTracking(
  scope: EvmRecoveryScope,
  stuck: PendingEvmTransaction,
  { fundingTracked, locallyUntracked }: FundingMarks,
): Promise<boolean> {
  scope.requireCurrent();
  const paidOrderScope = toPaidOrderScope(scope);
  if (!paidOrderScope?.accessToken) {
    // A cancel doesn't show what it cancelled: only the service knows.
    const mayBeTracked = hasSelfCancelShape(stuck, scope.address) && !locallyUntracked;
    if (fundingTracked || mayBeTracked) throw loginRequired();
    return false;
  }
  const list = ofChain(await fetchPendingFundingHashes(paidOrderScope), scope);
  if (
    list.replacements.some(({ txHash, nonce }) => txHash === stuck.hash && nonce !== stuck.nonce)
  ) {
    throw new Error('RECOVERY_FUNDING_RESPONSE_INVALID');
  }
  if (fundingTracked || isListed(list, stuck)) return true;
  if (list.hasMore) throw new Error('RECOVERY_FUNDING_RESPONSE_INCOMPLETE');
  return false;
}

/**
 * Tells the order's service of a signed replacement, before it is sent. False when it replaces no
 * order's payment.
 */
export async function registerRecoveryPayment(
  scope: EvmRecoveryScope,
  record: EvmRecoveryRecord,
): Promise<boolean> {
  const { originalTxHash, rawTransaction, action } = record;
  const kind = recoveryPaymentProduct(record.original.input);
  const isGift = kind === PaymentKind.Box || record.giftTracked;
  const isFunding = kind === PaymentKind.UsdtDeposit || record.fundingTracked;
  const isOther = kind !== null && kind !== PaymentKind.Box && kind !== PaymentKind.UsdtDeposit;
  if (isOther && action === 'accelerate') throw new Error('RECOVERY_PAYMENT_UNSUPPORTED');
  if (!isGift && !isFunding) return false;

  const paidOrderScope = toPaidOrderScope(scope);
  if (!paidOrderScope) throw loginRequired();
  const register = isGift ? registerGiftReplacement : registerFundingReplacement;
  const { txHash } = await register(paidOrderScope, { originalTxHash, rawTransaction, action });
  if (txHash !== record.txHash) {
    throw new Error(isGift ? 'RECOVERY_GIFT_HASH_MISMATCH' : 'RECOVERY_FUNDING_HASH_MISMATCH');
  }
  return true;
}

/** The services list the address's payments on all chains. */
function ofChain(list: PaidOrderPendingList, { network }: EvmRecoveryScope): PaidOrderPendingList {
  const isOfChain = ({ chainId }: { chainId: number }) => chainId === networkToNetworkId(network);
  return {
    items: list.items.filter(isOfChain),
    replacements: list.replacements.filter(isOfChain),
    hasMore: list.hasMore,
  };
}

function isListed(
  { items, replacements }: PaidOrderPendingList,
  stuck: PendingEvmTransaction,
): boolean {
  return (
    items.some(({ txHash }) => txHash === stuck.hash) ||
    replacements.some(({ nonce }) => nonce === stuck.nonce)
  );
}

function loginRequired(): Error {
  return new Error('RECOVERY_FUNDING_LOGIN_REQUIRED');
}
