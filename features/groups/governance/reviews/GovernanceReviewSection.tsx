/*
 * Draws the review part of a group's governance: notices, the form for a new case, the existing
 * cases and a refresh button. Data, form and handlers come from useGovernanceReviews, and the
 * children get that same object. The reason and evidence typed here therefore serve a new case as
 * well as decisions on existing ones. While an outcome is uncertain, a button offers to send the
 * original change again.
 */
import '@/ui/i18n/messages/governanceReviews';
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import type { ImGovernanceReviewCase } from '@/im/model/groups/governanceReviewRecords';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceField } from '../../../chat-kit/GovernanceField';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { useCodeText } from '../useCodeText';
import { ReviewCase } from './ReviewCase';
import { ReviewProposal } from './ReviewProposal';
import { ReviewReasons } from './ReviewReasons';
import { isReviewComplete } from './reviewWrites';
import { useGovernanceReviews } from './useGovernanceReviews';

interface GovernanceReviewSectionProps {
  groupId: string;
  controller: ImGroupGovernanceController;
  /** Stands before the others. */
  focusCaseId?: string;
}

/** Changes of a group that somebody else decides about first. */
export function GovernanceReviewSection(props: GovernanceReviewSectionProps) {
  const { groupId, controller, focusCaseId } = props;
  const t = useT();
  const codeText = useCodeText();
  const reviews = useGovernanceReviews(groupId, controller);
  const { page, loading, error, busy, uncertain, locked, form, edit } = reviews;
  // One value for two uses: ReviewProposal shows it as the number to type, and isReviewComplete
  // compares the typed text with it. An empty groupNo falls back to the group's id, so both still
  // agree.
  const groupNumber = controller.state?.groupNo || groupId;
  // Without a page there are no cases, but the rest of the section is drawn all the same, so
  // refreshing stays possible after a first read that failed.
  const items = page?.items ?? [];
  const isFocused = ({ caseId }: ImGovernanceReviewCase) => caseId === focusCaseId;
  // Filtering twice keeps the order within both parts: cases a, b, c with the focus on c become c,
  // a, b. If no case has the focused id, the order stays as it came.
  const ordered = [...items.filter(isFocused), ...items.filter((item) => !isFocused(item))];
  // The two text fields are drawn once for the whole section, either because a kind of new case is
  // chosen or because some listed case has an action that uses them.
  const needsReasons = form.kind !== null || items.some(asksForReasons);
  return (
    <>
      <GovernanceInfo label={t('imGovernance.review.title')} />
      {loading && !page ? <GovernanceNotice message={t('imGovernance.loading')} /> : null}
      {error ? (
        <GovernanceNotice
          message={codeText('imGovernance.errors.', error, 'imGovernance.unavailable')}
        />
      ) : null}
      {uncertain ? (
        <>
          <GovernanceNotice message={t('imGovernance.uncertain')} />
          <GovernanceButton
            label={t('imGovernance.review.retryOriginal')}
            disabled={busy}
            onPress={reviews.retry}
          />
        </>
      ) : null}
      <ReviewReasons reasons={page?.capabilities.restrictionReasons ?? []} />
      {GROUP_LIFECYCLE_ENABLED && page ? (
        <ReviewProposal
          capabilities={page.capabilities}
          groupNumber={groupNumber}
          reviews={reviews}
        />
      ) : null}
      {needsReasons ? (
        <>
          <GovernanceField
            label={t('imGovernance.reason')}
            value={form.reason}
            maxLength={200}
            multiline
            onChange={(reason) => edit({ reason })}
          />
          <GovernanceField
            label={t('imGovernance.review.evidenceReference')}
            value={form.evidence}
            maxLength={240}
            onChange={(evidence) => edit({ evidence })}
          />
        </>
      ) : null}
      {GROUP_LIFECYCLE_ENABLED && form.kind ? (
        <GovernanceButton
          label={t('imGovernance.review.submit')}
          disabled={locked || !isReviewComplete(form, groupNumber)}
          onPress={reviews.propose}
        />
      ) : null}
      {ordered.map((review) => (
        <ReviewCase key={review.caseId} review={review} reviews={reviews} />
      ))}
      <GovernanceButton
        label={t('imGovernance.review.refresh')}
        disabled={loading || busy}
        onPress={() => void reviews.reload()}
      />
      {reviews.dialogs}
    </>
  );
}

/**
 * Has to keep in step with the buttons of ReviewCase: approving and appealing are drawn only with
 * the lifecycle enabled, so they ask for texts only then. An owner's response doesn't require the
 * texts, but decisionWrite sends them along. Cancelling or applying alone doesn't bring up the
 * fields.
 */
function asksForReasons({ capabilities }: ImGovernanceReviewCase): boolean {
  const { canReject, canRespond, canReview, canAppeal } = capabilities;
  return canReject || canRespond || (GROUP_LIFECYCLE_ENABLED && (canReview || canAppeal));
}
