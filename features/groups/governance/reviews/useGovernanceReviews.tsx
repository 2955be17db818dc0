/*
 * Joins a group's review cases to the section that shows them: loading, the user's form, and the
 * writes that come from it. The cases live in a GovernanceReviews object read as an external
 * store, while the form is kept beside it as scoped state. A decision or an application is first
 * built as a write, then confirmed in a dialog, then sent through run; a proposal or a retry goes
 * to run directly.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type {
  ImGovernanceReviewCase,
  ImGovernanceReviewDecision,
  ImGovernanceReviewResponse,
} from '@/im/model/groups/governanceReviewRecords';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useScopedState } from '@/im/session/useScopedState';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../../messaging-kit/useNativeImConfirmation';
import { useGovernanceAuthorization } from '../../useGovernanceAuthorization';
import { GovernanceReviews } from './GovernanceReviews';
import {
  applicationWrite,
  decisionWrite,
  EMPTY_REVIEW_FORM,
  proposalWrite,
  type ReviewForm,
  type ReviewWrite,
} from './reviewWrites';

/** The cases of a group, what may be done about them, and what the user has written for it. */
export function useGovernanceReviews(groupId: string, controller: ImGroupGovernanceController) {
  const t = useT();
  const { state, fresh, writable, requireCurrent, reload } = controller;
  const ownUserId = useNativeImSelector(({ payload }) => payload?.userId);
  const isCurrent = useNativeImOperationScope(`governance-reviews:${groupId}`);
  const reviews = useScopedObject(
    isCurrent,
    () => new GovernanceReviews({ groupId, isCurrent, requireCurrent }),
  );
  // React compares snapshots by identity, so getState has to give the same object until something
  // changes. Both functions are passed without their object and must work that way.
  const { page, loading, error, busy, pending } = useSyncExternalStore(
    reviews.subscribe,
    reviews.getState,
  );
  const [form, setForm] = useScopedState(isCurrent, EMPTY_REVIEW_FORM);
  const { authorize, dialog } = useGovernanceAuthorization(groupId, requireCurrent);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // Runs again when the scope yields another reviews object, so that one gets its first load too.
  useEffect(() => {
    void reviews.load();
  }, [reviews]);

  // Every write passes here. A null or undefined write is dropped, which lets callers pass on a
  // missing precondition without checking it, and so is any write while the controller's data
  // isn't fresh. The callback closes the form by clearing kind alone, so the other fields stay,
  // and returns the promise of the controller's reload.
  const run = (write: ReviewWrite | null | undefined) => {
    if (!write || !fresh) return;
    void reviews.run(write, () => {
      setForm((held) => ({ ...held, kind: null }));
      return reload();
    });
  };
  const ask = (
    write: ReviewWrite | undefined,
    title: string,
    message: string,
    destructive: boolean,
  ) => {
    // Without a write there is nothing to confirm, so no dialog opens. The write is built before
    // the question, so confirming sends what the form held at that moment.
    if (!write) return;
    showNativeImConfirmation({
      title,
      message,
      destructive,
      cancelLabel: t('common.cancel'),
      confirmLabel: title,
      onConfirm: () => run(write),
    });
  };

  return {
    page,
    loading,
    error,
    busy,
    uncertain: pending !== null,
    locked: busy || !writable || pending !== null,
    form,
    // Merges into the form as last held, so two edits made before the next render both count.
    edit: (changes: Partial<ReviewForm>) => setForm((held) => ({ ...held, ...changes })),
    reload: reviews.load,
    retry: () => run(pending),
    propose: () => run(state && ownUserId ? proposalWrite(state, ownUserId, form) : null),
    decide: (
      review: ImGovernanceReviewCase,
      action: ImGovernanceReviewDecision['action'],
      response?: ImGovernanceReviewResponse,
    ) =>
      ask(
        decisionWrite(review, action, response, form, authorize),
        t(`imGovernance.review.actions.${action}`),
        t('imGovernance.review.decisionConfirm', { caseId: review.caseId }),
        action === 'reject',
      ),
    apply: (review: ImGovernanceReviewCase) =>
      ask(
        applicationWrite(review, authorize),
        t('imGovernance.review.apply'),
        t('imGovernance.review.applyConfirm'),
        review.action === 'group_close',
      ),
    /** To be drawn by the section. */
    dialogs: (
      <>
        {dialog}
        {confirmationDialog}
      </>
    ),
  };
}

export type GovernanceReviewsController = ReturnType<typeof useGovernanceReviews>;
