/*
 * Turns the stored state into what the screen is shown. The state's own fields pass through, and
 * those that follow from others are worked out anew on each call, so they can't fall out of step.
 * Nothing is stored or changed here.
 */
import { hasClosedUnpaid } from '../records/orderRules';
import { heldReview, isReviewRefreshing, reviewOrderNo, shownDesign } from './designState';
import type { UCardView } from './ucardController';
import type { UCardState } from './ucardState';

/**
 * One shared object, so that views without pictures keep the same `designMedia` from call to call.
 */
const NO_MEDIA = {};

export function toUCardView(state: UCardState): UCardView {
  const { kept, networkChange, media, order, orders, standing } = state;
  // The paid request wins when both kinds are kept.
  const keptId = kept.paid ?? kept.free;
  const orderNo = reviewOrderNo(state);
  const designReview = heldReview(state);
  const isRefreshing = isReviewRefreshing(state);
  return {
    ...state,
    pendingRequest: keptId !== null || networkChange !== null,
    pendingFreeRequest: kept.free !== null && kept.paid === null,
    isRequestUnfinished:
      keptId !== null && ![order, ...orders].some((known) => known?.requestId === keptId),
    signatureState: readSignatureState(state),
    paymentStanding:
      standing && standing.txHash === order?.txHash && order.status === 'payment_submitted'
        ? standing.value
        : 'sent',
    designReview,
    designReviewRefreshing: isRefreshing,
    designReviewFailed: orderNo !== null && !isRefreshing && !designReview,
    designReviewError:
      orderNo !== null && state.reviewError?.orderNo === orderNo ? state.reviewError.reason : null,
    designMedia: media && media.key === shownDesign(state)?.key ? media.assets : NO_MEDIA,
  };
}

function readSignatureState({
  order,
  signature,
  unsentRequest,
}: UCardState): UCardView['signatureState'] {
  if (order?.receiptType !== 'paid_reservation') return 'none';
  // What the service has refused for good was never sent: it holds nothing up.
  if (order.requestId === unsentRequest && hasClosedUnpaid(order)) return 'none';
  // A signature read for another order says nothing of this one: until its own read lands, the
  // answer is "unknown" and not "none".
  return signature?.requestId === order.requestId ? signature.state : 'unknown';
}
