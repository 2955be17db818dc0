import type { UCardConfig } from '../records/config';
import type { UCardOrder } from '../records/order';
import type {
  UCardFreeRequest,
  UCardNetworkRequest,
  UCardPaymentSelection,
} from '../records/requests';

export function matchesUCardAgreement(
  { agreementRef, locale }: Pick<UCardFreeRequest, 'agreementRef' | 'locale'>,
  { agreement }: UCardOrder,
): boolean {
  return agreement.ref === agreementRef && agreement.locale === locale;
}

/** Whether the order is to be paid as selected; a selection without an option means USDT. */
export function matchesUCardPaymentSelection(
  { chainId, paymentOptionId }: UCardPaymentSelection,
  { paymentSnapshot: snapshot }: UCardOrder,
): boolean {
  if (snapshot?.chainId !== chainId) return false;
  return paymentOptionId ? snapshot.paymentOptionId === paymentOptionId : snapshot.asset === 'USDT';
}

/**
 * Whether the order's terms are those on offer. The receiver counts only for an order that was just
 * made: that of an earlier one may have been changed since.
 */
export function matchesUCardPaymentConfig(
  selection: UCardPaymentSelection,
  order: UCardOrder,
  config: UCardConfig | null,
  comparesReceiver = true,
): boolean {
  const { paymentSnapshot: snapshot } = order;
  if (!snapshot || !matchesUCardPaymentSelection(selection, order)) return false;
  const { chainId, paymentOptionId } = selection;
  const offered = paymentOptionId
    ? config?.paymentOptions.find((option) => option.id === paymentOptionId)
    : config?.chains.find((chain) => chain.chainId === chainId);
  if (!offered) return !comparesReceiver || !paymentOptionId;
  return (
    offered.chainId === snapshot.chainId &&
    (!('asset' in offered) || offered.asset === snapshot.asset) &&
    offered.tokenAddress === snapshot.tokenAddress &&
    (!comparesReceiver || offered.receiverAddress === snapshot.receiverAddress) &&
    offered.tokenDecimals === snapshot.tokenDecimals
  );
}

/** The next order must be the replaced one but for the way it is paid. */
export function validUCardNetworkChange(
  replaced: UCardOrder,
  request: UCardNetworkRequest,
  next: UCardOrder,
): boolean {
  return (
    replaced.receiptType === 'paid_reservation' &&
    next.receiptType === 'paid_reservation' &&
    request.orderNo === replaced.orderNo &&
    next.orderNo !== replaced.orderNo &&
    next.requestId === request.requestId &&
    matchesUCardPaymentSelection(request, next) &&
    next.paymentSnapshot.payerAddress === replaced.paymentSnapshot.payerAddress &&
    next.amount === replaced.amount &&
    next.cardType === replaced.cardType &&
    next.customName === replaced.customName &&
    next.agreement.ref === replaced.agreement.ref &&
    next.agreement.locale === replaced.agreement.locale &&
    next.expiresAt === replaced.expiresAt
  );
}
