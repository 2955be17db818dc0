import { supportsUCardCustomization } from '../records/cardValues';
import type { UCardDesign, UCardDesignReview } from '../records/design';
import type { UCardState } from './ucardState';

/** The current order's number when its design is, or will be, reviewed. */
export function reviewOrderNo({ config, order }: UCardState): string | null {
  const hasReview =
    config?.cardDesignReviewSupported &&
    order?.status === 'reserved' &&
    supportsUCardCustomization(order.cardType) &&
    !order.design;
  return hasReview ? order.orderNo : null;
}

/** The review of the current order, as it was read last. */
export function heldReview(state: UCardState): UCardDesignReview | null {
  const { review } = state;
  return review && review.orderNo === reviewOrderNo(state) ? review.value : null;
}

export function isReviewRefreshing(state: UCardState): boolean {
  const { review, reviewVersion } = state;
  const orderNo = reviewOrderNo(state);
  return orderNo !== null && (review?.orderNo !== orderNo || review.version !== reviewVersion);
}

/** The design whose pictures the service keeps, and where. */
export interface ShownDesign {
  orderNo: string;
  /** Of the review, unless the design is confirmed. */
  revision?: string;
  /** Of these very pictures: they never change. */
  key: string;
  design: UCardDesign | UCardDesignReview;
}

export function shownDesign(state: UCardState): ShownDesign | null {
  const { order } = state;
  if (!order) return null;
  const { orderNo, design: confirmed } = order;
  const review = heldReview(state);
  const isShown = review?.status === 'pending' || review?.status === 'cancelled';
  const design = confirmed ?? (isShown ? review : null);
  if (!design?.hasBackground && !design?.hasSignature) return null;
  const revision = confirmed ? undefined : review?.revision;
  const key = JSON.stringify([orderNo, revision ?? confirmed?.confirmedAt]);
  return { orderNo, revision, key, design };
}
