/*
 * Takes an order from review to sending. Opening a review stores the order with the draft and
 * agreement of that moment; a change in either, or a placement that turns busy or inactive, closes
 * it. Confirming then submits a new order or retries the pending request, which the placement
 * keeps.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { TicketOrderDraft, TicketOrderParameters } from '../../shared/orderDraft';
import { estimateReviewed, isOrderAllowed, type TicketOrderConditions } from '../orderRules';
import { useTicketOrderPlacement } from '../useTicketOrderPlacement';
import { useOrderAnnouncement } from './useOrderAnnouncement';

interface TicketOrderEntryInput {
  funds: TicketFunds;
  draft: TicketOrderDraft;
  conditions: TicketOrderConditions;
  tradingEnabled: boolean;
  onRefreshAgreement?: () => void;
  onConfirmed: () => void;
}

interface Review {
  isOpen: boolean;
  order: TicketOrderParameters;
  /** Of a pending request that is to be sent again. */
  requestId: string | null;
  /** The review is about these, and ends with them. */
  draft: TicketOrderDraft;
  agreementRef: string | undefined;
}

/** Brings what the user typed and reviewed to the market. */
export function useTicketOrderEntry(input: TicketOrderEntryInput) {
  const { funds, draft, conditions, tradingEnabled, onRefreshAgreement, onConfirmed } = input;
  const agreementRef = conditions.agreement?.ref;
  // Shared by the placement and the confirm button, so both judge an order by the same rule.
  const canSubmit = (order: TicketOrderParameters) =>
    tradingEnabled && isOrderAllowed(order, conditions);
  const placement = useTicketOrderPlacement({ funds, canSubmit, onConfirmed });
  useOrderAnnouncement(placement);
  const { active, busy, canRetry, phase, intent } = placement;
  const enabled = active && phase === 'ready' && tradingEnabled;

  const [review, setReview] = useState<Review | null>(null);
  // Only the flag changes, so the order and its estimate remain readable after closing.
  const close = () => setReview((last) => last && { ...last, isOpen: false });
  // Drafts are compared by identity: a caller that built an equal draft on each render would see
  // the review close at once.
  const isOutdated =
    !active || busy || review?.draft !== draft || review.agreementRef !== agreementRef;
  // Setting state while rendering makes React render again before an outdated review is shown; the
  // isOpen test ends the loop.
  if (review?.isOpen && isOutdated) close();

  const canConfirm =
    review?.isOpen &&
    canSubmit(review.order) &&
    (review.requestId === null ? enabled : canRetry && intent?.requestId === review.requestId);

  const refreshAgreement = useEffectEvent(() => onRefreshAgreement?.());
  // The effect depends on the id, so one unknown request refreshes the agreement once, and another
  // id does so again.
  const unknownRequest = phase === 'unknown' ? intent?.requestId : undefined;
  useEffect(() => {
    // Whether the request can be sent again depends on the agreement in force.
    if (unknownRequest) refreshAgreement();
  }, [unknownRequest]);

  const open = (order: TicketOrderParameters, requestId: string | null) =>
    setReview({ isOpen: true, order, requestId, draft, agreementRef });
  return {
    placement,
    enabled,
    agreementChanged:
      intent !== null &&
      !intent.closing &&
      agreementRef !== undefined &&
      agreementRef !== intent.agreementRef,
    reviewOrder: (order: TicketOrderParameters) => open(order, null),
    reviewRetry: () => {
      if (canRetry && intent) open(intent, intent.requestId);
    },
    review: {
      isOpen: review?.isOpen ?? false,
      order: review?.order ?? null,
      estimate: review && estimateReviewed(review.order, conditions),
      disabled: !canConfirm,
      onClose: close,
      // Closing comes first, so the review goes even if the order may no longer be sent. The
      // checks below still use the values of this render, which close() doesn't alter.
      onConfirm: () => {
        close();
        if (!canConfirm) return;
        if (review.requestId === null) placement.submit(review.order);
        else placement.retry(review.requestId);
      },
    },
  };
}
