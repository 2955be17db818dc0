import type { UCardController } from '../controller/ucardController';
import {
  supportsUCardCustomization,
  UCARD_STANDARD_FINISH,
  type UCardFinish,
} from '../records/cardValues';
import { canEditUCardDesignReview, type UCardDesignReview } from '../records/design';
import type { UCardOrder } from '../records/order';

type Surroundings = Pick<
  UCardController,
  'config' | 'designReview' | 'designReviewError' | 'designReviewFailed'
>;

/** What can be done about an order's looks; null is nothing. */
export type DesignAction = 'locked' | 'cancelAndEdit' | 'edit' | 'changeFinish' | null;

export interface CardLook {
  finish: UCardFinish | null;
  nickname: string | undefined;
  /** Of a custom design that the maker looks at before it is printed. */
  review: UCardDesignReview | null;
  reviewStatus: UCardDesignReview['status'] | null;
  action: DesignAction;
  /** The review that the action depends on hasn't arrived. */
  isWaiting: boolean;
  /** The review may have moved on, or couldn't be read. */
  canRefresh: boolean;
  /** The holder has no change left until the limits are renewed. */
  spent: 'cancelLimit' | 'resubmitLimit' | null;
}

export function readCardLook(
  order: UCardOrder,
  { config, designReview, designReviewError, designReviewFailed }: Surroundings,
): CardLook {
  const isCustomizable = supportsUCardCustomization(order.cardType);
  const held = isCustomizable ? designReview : null;
  const confirmed = order.design;
  const isShown = held?.status === 'pending' || held?.status === 'cancelled';
  const design = confirmed ?? (isShown ? held : null);
  const isReviewed =
    isCustomizable && config?.cardDesignReviewSupported === true && order.status === 'reserved';
  const review = isReviewed ? held : null;
  const spent = readSpent(held, designReviewError);
  return {
    finish: design?.cardFinish ?? (isCustomizable ? order.cardFinish : UCARD_STANDARD_FINISH),
    nickname: design?.nickname || undefined,
    review,
    reviewStatus: isReviewed ? (confirmed ? 'confirmed' : (review?.status ?? null)) : null,
    action: isCustomizable ? readAction() : null,
    isWaiting: isReviewed && !review,
    canRefresh: isReviewed && !confirmed && (designReviewFailed || isShown),
    spent: isReviewed && !confirmed ? spent : null,
  };

  function readAction(): DesignAction {
    if (confirmed) return 'locked';
    if (!isReviewed) return order.designEditable ? 'edit' : 'changeFinish';
    if (review?.status === 'pending') return 'cancelAndEdit';
    if (spent === 'resubmitLimit') return null;
    return canDesignFreely(held, config) ? 'edit' : 'changeFinish';
  }
}

/** Whether the holder may send in a design of their own, not only another finish. */
export function canDesignFreely(
  review: UCardDesignReview | null,
  config: UCardController['config'],
): boolean {
  return (
    canEditUCardDesignReview(review) &&
    (review?.eligibleForCustomDesign === true || config?.cardDesignSignatureSupported === true)
  );
}

function readSpent(review: UCardDesignReview | null, error: string | null): CardLook['spent'] {
  if (review?.status === 'pending') {
    const isSpent = review.cancellationsRemaining === 0 || error === 'UCARD_DESIGN_CANCEL_LIMIT';
    return isSpent ? 'cancelLimit' : null;
  }
  if (review?.status === 'cancelled') {
    const isSpent = review.resubmissionsRemaining === 0 || error === 'UCARD_DESIGN_RESUBMIT_LIMIT';
    return isSpent ? 'resubmitLimit' : null;
  }
  return null;
}
