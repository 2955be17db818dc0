/*
 * Decides which sheet about a card's looks is open, from a little state of its own and the
 * controller's order, config and review. Instead of flags it stores the order number that a sheet
 * was opened for, so a change of order makes the sheet stale by comparison. Stale sheets are
 * cleared during the render, and the same pass moves the appearance sheet on to the order's
 * preview once a design is settled. The editor and finish sheets aren't stored at all but derived
 * from the rest.
 */
import { useState } from 'react';
import type { UCardController } from '../controller/ucardController';
import { canDesignFreely } from '../receipt/cardLook';
import { supportsUCardCustomization } from '../records/cardValues';
import type { UCardDesignReview } from '../records/design';

/**
 * A draft has no order yet, so it survives a change of order; a preview of an order doesn't.
 */
type Preview = { kind: 'draft' } | { kind: 'order'; orderNo: string };

interface CancelTarget {
  orderNo: string;
  /**
   * Taken when the sheet opens, so that a cancellation applies to the revision the user saw and
   * not to a later one.
   */
  revision: string | undefined;
}

/** Which sheet about a card's looks is open; each belongs to the order that it was opened for. */
export function useDesignSheets(controller: UCardController) {
  const { order, config, designReview: review } = controller;
  const [preview, setPreview] = useState<Preview | null>(null);
  const [appearanceOf, setAppearanceOf] = useState<string | null>(null);
  const [cancelOf, setCancelOf] = useState<CancelTarget | null>(null);

  const orderNo = order?.orderNo ?? null;
  // React allows setting state during a render of the same component and renders again before
  // showing anything. The condition is false on that second pass, which keeps it from looping.
  if (appearanceOf && appearanceOf !== orderNo) setAppearanceOf(null);
  if (preview?.kind === 'order' && preview.orderNo !== orderNo) setPreview(null);
  if (cancelOf && cancelOf.orderNo !== orderNo) setCancelOf(null);

  const isCustomizable = order !== null && supportsUCardCustomization(order.cardType);
  // With no order both sides are null and equal, so `isCustomizable`, which requires an order,
  // keeps the sheet closed.
  const isAppearanceOpen = isCustomizable && appearanceOf === orderNo;
  const isReviewed =
    isCustomizable && config?.cardDesignReviewSupported === true && order.status === 'reserved';
  // Either the order already carries a design or one is waiting for review; in both cases there is
  // nothing to edit.
  const isSettled = Boolean(order?.design) || review?.status === 'pending';
  if (isAppearanceOpen && orderNo && isSettled) {
    setAppearanceOf(null);
    setPreview({ kind: 'order', orderNo });
  } else if (isAppearanceOpen && isOutOfReach(controller)) {
    setAppearanceOf(null);
  }

  // With a review in force its state decides; otherwise the order's own flag does, and undefined
  // counts as no.
  const canEdit = isReviewed ? canDesignFreely(review, config) : order?.designEditable === true;
  const isEditorOpen = isAppearanceOpen && !isSettled && canEdit;
  const isCancelOpen = isCustomizable && cancelOf?.orderNo === orderNo;
  return {
    preview,
    openDraftPreview: () => setPreview({ kind: 'draft' }),
    openOrderPreview: (shown: string) => setPreview({ kind: 'order', orderNo: shown }),
    closePreview: () => setPreview(null),

    isReviewed,
    isAppearanceOpen,
    isEditorOpen,
    /** Only the finish can be changed. */
    isFinishSheetOpen:
      isAppearanceOpen &&
      !isSettled &&
      !canEdit &&
      review?.status !== 'cancelled' &&
      (!isReviewed || review !== null),
    openAppearance: () => setAppearanceOf(orderNo),
    closeAppearance: () => setAppearanceOf(null),

    isCancelOpen,
    /** Null once the review has moved on. */
    reviewToCancel: isCancelOpen ? matchReview(review, cancelOf) : null,
    openCancel: () => orderNo && setCancelOf({ orderNo, revision: review?.revision }),
    closeCancel: () => setCancelOf(null),
    /** Withdraws the design; with another submission left, the editor opens. */
    cancelDesign: async () => {
      // Without a revision there is nothing definite to cancel, so the call isn't made.
      if (!cancelOf?.revision) return;
      const cancelled = await controller.cancelDesignReview(cancelOf.orderNo, cancelOf.revision);
      // A falsy answer leaves the sheet open for another try.
      if (!cancelled) return;
      setCancelOf(null);
      if (cancelled.resubmissionsRemaining > 0) setAppearanceOf(cancelOf.orderNo);
    },
  };
}

export type DesignSheets = ReturnType<typeof useDesignSheets>;

/** The editor closes for reviews that can't be edited; a failed look at a held one doesn't count. */
function isOutOfReach(controller: UCardController): boolean {
  const { designReview: review, designReviewFailed, designReviewError } = controller;
  // The two failures and a cancelled review with 0 submissions left close the editor; with 1 left
  // it stays open.
  return (
    designReviewFailed ||
    designReviewError === 'UCARD_DESIGN_RESUBMIT_LIMIT' ||
    (review?.status === 'cancelled' && review.resubmissionsRemaining === 0)
  );
}

function matchReview(
  review: UCardDesignReview | null,
  target: CancelTarget,
): UCardDesignReview | null {
  return review?.status === 'pending' && review.revision === target.revision ? review : null;
}
