/*
 * Changes the looks of a reserved card: a design is submitted or confirmed, its review cancelled,
 * or the finish replaced. Each action hands its work and a failure handler to the core's run and
 * narrows the scope it gets to the order on the screen. Whether a design goes to review or is
 * confirmed at once depends on the config. Answers are put in the shared store, where the design
 * reads notice them; raising reviewVersion is how an action asks those reads for a fresh review.
 */
import { captureError } from '@/api/log/captureError';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import {
  cancelUCardDesignReview,
  confirmUCardDesign,
  submitUCardDesignReview,
  type UCardDesignInput,
  updateUCardAppearance,
} from '../api/designRequests';
import { fetchUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import { supportsUCardCustomization } from '../records/cardValues';
import { canEditUCardDesignReview, type UCardDesignReview } from '../records/design';
import { ucardDisplayFailureReason, ucardFailureReason } from '../records/failures';
import type { UCardOrder } from '../records/order';
import { invalid } from '../records/values';
import type { UCardCore } from './createUCardCore';
import { heldReview, isReviewRefreshing, reviewOrderNo } from './designState';
import type { DesignReads } from './followDesign';
import type { UCardActions } from './ucardController';

type DesignActions = Pick<
  UCardActions,
  'cancelDesignReview' | 'confirmDesign' | 'updateAppearance'
>;

/** What the holder does about the looks of a reserved card. */
export function createDesignActions(core: UCardCore, reads: DesignReads): DesignActions {
  const { store, run, showOrder } = core;
  const renewIfRefused = (failure: unknown) => {
    if (isAuthError(failure)) renewRefusedSession(core.ports().funds);
  };
  // The review is stamped with the present version and so counts as up to date: at version 4 it is
  // stored with 4, and no read follows.
  const showReview = (orderNo: string, value: UCardDesignReview) =>
    store.setState(({ reviewVersion: version }) => ({ review: { orderNo, version, value } }));
  // Going from 4 to 5 leaves the held review at 4, which marks it as refreshing until a read
  // stores its result under 5. The old value stays in the store meanwhile.
  const readReviewAnew = () =>
    store.setState(({ reviewVersion }) => ({ reviewVersion: reviewVersion + 1 }));

  /** The order must also stay the one on the screen. */
  const forOrder = (scope: UCardScope, { orderNo }: UCardOrder): UCardScope => ({
    ...scope,
    requireCurrent: () => {
      scope.requireCurrent();
      if (store.getState().order?.orderNo !== orderNo) throw new Error('UCARD_SCOPE_CHANGED');
    },
  });

  const showConfirmed = async (scope: UCardScope, { orderNo }: UCardOrder) => {
    const order = await fetchUCardOrder(scope, orderNo);
    // An answer for another order, or one without a design, is not shown: the review was said to
    // be confirmed or the design locked, so a design must be there.
    if (order.orderNo !== orderNo || !order.design) invalid();
    showOrder(order);
  };

  const confirmAtOnce = async (scope: UCardScope, order: UCardOrder, design: UCardDesignInput) => {
    try {
      showOrder(await confirmUCardDesign(scope, order, design));
    } catch (failure) {
      scope.requireCurrent();
      // Locked means that the order already has a design, so the order is read again to show it.
      if (ucardFailureReason(failure) === 'UCARD_DESIGN_LOCKED') {
        // A failed reload is reported but does not replace the first failure, unless the scope has
        // ended, in which case that error goes up instead.
        await showConfirmed(scope, order).catch((error) => {
          scope.requireCurrent();
          captureError(error, { module: 'ucard', action: 'reconcileDesignLock' });
          renewIfRefused(error);
        });
      }
      // Thrown even when the reload worked, because the design that is now shown need not be the
      // one the holder just sent.
      throw failure;
    }
  };

  const submitForReview = async (
    scope: UCardScope,
    order: UCardOrder,
    design: UCardDesignInput,
  ) => {
    const held = heldReview(store.getState());
    const isFollowUp = held?.status === 'rejected' || held?.status === 'cancelled';
    // A read that is still under way could otherwise put an older review over the answer to this
    // submission.
    reads.abortReview();
    try {
      // The revision is sent along only when a rejected or cancelled review is being followed up;
      // for any other status it stays undefined.
      const revision = isFollowUp ? held.revision : undefined;
      const review = await submitUCardDesignReview(scope, order, design, revision);
      if (review.status === 'confirmed') await showConfirmed(scope, order);
      else if (review.status === 'pending') showReview(order.orderNo, review);
      else invalid();
    } catch (failure) {
      scope.requireCurrent();
      // A submission stopped on its way leaves the held review as it was. After any other failure
      // it is unclear what the service has taken in, so the review is read again.
      if (!designIngressFailure(failure)) readReviewAnew();
      throw failure;
    }
  };

  // Gives null while the network is being changed, a quote is there or the credential is being
  // asked for, as the order must not change under a payment.
  const requireIdle = () => {
    const { networkChange, quote, credentialOpen, order } = store.getState();
    return networkChange || quote || credentialOpen ? null : order;
  };

  return {
    cancelDesignReview: async (orderNo, revision) => {
      if (!reviewOrderNo(store.getState())) return null;
      store.setState({ reviewError: null });
      const cancelled = await run(
        async (openScope) => {
          const state = store.getState();
          const review = heldReview(state);
          const { order } = state;
          // The caller names the order and revision that the holder saw. If a read has since
          // brought another revision, or one is still due, the cancellation is refused rather than
          // applied to something unseen.
          const isAsShown =
            order?.orderNo === orderNo &&
            !isReviewRefreshing(state) &&
            review?.status === 'pending' &&
            review.revision === revision;
          if (!isAsShown) throw new Error('UCARD_DESIGN_REVIEW_CHANGED');
          if (review.cancellationsRemaining === 0) throw new Error('UCARD_DESIGN_CANCEL_LIMIT');
          const scope = forOrder(openScope, order);
          reads.abortReview();
          store.setState({ designSaving: true });
          const answer = await cancelUCardDesignReview(scope, order, revision);
          showReview(orderNo, answer);
          return answer;
        },
        (failure) => {
          // The holder may have moved to another order meanwhile; that one must not show this
          // failure.
          if (store.getState().order?.orderNo !== orderNo) return;
          const reason = ucardDisplayFailureReason(failure);
          store.setState({ reviewError: { orderNo, reason } });
          // The cancellation may have failed because the held review is out of date, or may have
          // been taken in although its answer was lost.
          readReviewAnew();
          renewIfRefused(failure);
        },
      );
      return cancelled ?? null;
    },

    confirmDesign: async (design) => {
      // The result of run carries no reason, so the failure handler leaves the error here. The
      // first value stands when run ends without calling that handler.
      let failed = new Error('UCARD_CONTEXT_CHANGED');
      const isDone = await run(
        async (openScope) => {
          const order = requireIdle();
          if (!order) throw new Error('UCARD_CONTEXT_CHANGED');
          const state = store.getState();
          const isReviewed = state.config?.cardDesignReviewSupported === true;
          const review = heldReview(state);
          // Comes before the general check, so that a used-up allowance is told by its own code
          // and not as an unavailable design.
          if (review?.status === 'cancelled' && review.resubmissionsRemaining === 0) {
            throw new Error('UCARD_DESIGN_RESUBMIT_LIMIT');
          }
          if (order.design) throw new Error('UCARD_DESIGN_LOCKED');
          // With reviews, the held one must be up to date and open to editing. Without them the
          // order must say true outright; a missing value counts as no.
          const isEditable = isReviewed
            ? !isReviewRefreshing(state) && mayBeSubmitted(review, design)
            : order.designEditable === true;
          if (!isEditable || !supportsUCardCustomization(order.cardType)) {
            throw new Error('UCARD_DESIGN_UNAVAILABLE');
          }
          const scope = forOrder(openScope, order);
          store.setState({ designSaving: true });
          if (isReviewed) await submitForReview(scope, order, design);
          else await confirmAtOnce(scope, order, design);
          return true;
        },
        (failure) => {
          const reason = ucardFailureReason(failure);
          const orderNo = reviewOrderNo(store.getState());
          if (reason === 'UCARD_DESIGN_RESUBMIT_LIMIT' && orderNo) {
            store.setState({ reviewError: { orderNo, reason } });
          }
          if (!reason) captureError(failure, { module: 'ucard', action: 'confirmDesign' });
          renewIfRefused(failure);
          // The service's own reason comes first, then a refusal on the way to it, then the
          // general wording. A 413 without a known reason thus becomes
          // UCARD_DESIGN_UPLOAD_TOO_LARGE.
          const code =
            reason ?? designIngressFailure(failure) ?? ucardDisplayFailureReason(failure);
          failed = new Error(code, { cause: failure });
        },
      );
      // Unlike the other two actions this one rejects, so the caller learns the code from the
      // error.
      if (!isDone) throw failed;
    },

    updateAppearance: async (cardFinish) => {
      const isDone = await run(
        async (openScope) => {
          const order = requireIdle();
          // Gives false without a request, the same result as a failure has in the end.
          if (!order || !supportsUCardCustomization(order.cardType)) return false;
          const scope = forOrder(openScope, order);
          store.setState({ appearanceSaving: true });
          const answer = await updateUCardAppearance(scope, order, cardFinish);
          // An answer for another order or with another finish is not shown as success.
          if (answer.orderNo !== order.orderNo || answer.cardFinish !== cardFinish) invalid();
          showOrder(answer);
          return true;
        },
        (failure) => {
          captureError(failure, { module: 'ucard', action: 'updateAppearance' });
          renewIfRefused(failure);
        },
      );
      return isDone ?? false;
    },
  };
}

/** Without the right to a design of one's own, only colour and signature may be chosen. */
function mayBeSubmitted(
  review: UCardDesignReview | null,
  { nickname, background }: UCardDesignInput,
): boolean {
  if (!review || !canEditUCardDesignReview(review)) return false;
  // Spaces alone count as no nickname: without the right, a nickname of two spaces and no
  // background passes, while "Sun" or any background does not.
  return review.eligibleForCustomDesign || (nickname.trim() === '' && !background);
}

/** What stands between the app and the service may refuse pictures: it gives no reason of its own. */
function designIngressFailure(failure: unknown): string | null {
  if (!(failure instanceof WalletCoreApiError)) return null;
  if (failure.code === 413) return 'UCARD_DESIGN_UPLOAD_TOO_LARGE';
  // The bare message is what tells this case apart; a 403 that carries other words is not treated
  // as a blocked upload.
  const isBlocked = failure.code === 403 && failure.message === 'HTTP 403';
  return isBlocked ? 'UCARD_DESIGN_UPLOAD_BLOCKED' : null;
}
