/*
 * Shows one review case with a button for each thing that its capabilities allow. The capabilities
 * decide whether a button is drawn; the lock and the shared form decide whether it can be pressed.
 * Decisions go to decide together with the case, while an approved change is carried out through
 * apply. Reason and evidence aren't typed here but come from the form that the whole section
 * shares.
 */
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import type { ImGovernanceReviewCase } from '@/im/model/groups/governanceReviewRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { styles } from '../../../chat-kit/governanceStyles';
import { useCodeText } from '../useCodeText';
import { ReviewReasons } from './ReviewReasons';
import { hasReviewEvidence, hasReviewReason } from './reviewWrites';
import type { GovernanceReviewsController } from './useGovernanceReviews';

interface ReviewCaseProps {
  review: ImGovernanceReviewCase;
  /**
   * One controller for all cases of the section: its lock and its form apply to each of them
   * alike.
   */
  reviews: GovernanceReviewsController;
}

/**
 * Each pair holds the response that goes out with 'owner_respond' and the key of its label; the
 * buttons follow this order. Without as const the entries would widen to plain strings and lose
 * the literal types.
 */
const ANSWERS = [
  ['available', 'imGovernance.review.ownerAvailable'],
  ['refuse', 'imGovernance.review.ownerRefuse'],
  ['account_stolen', 'imGovernance.review.ownerStolen'],
] as const;

/** One case, with whatever the user may do about it. */
export function ReviewCase({ review, reviews }: ReviewCaseProps) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  // Responding, rejecting and cancelling depend on the capabilities alone, so they remain when the
  // lifecycle is switched off. Approving, appealing and applying need GROUP_LIFECYCLE_ENABLED as
  // well.
  const { caseId, kind, action, status, reason, responseDeadline, proposal, capabilities } = review;
  const { locked, form, decide } = reviews;
  // An appeal needs a reason only, while approving and rejecting need evidence too. With the
  // reason 'ok' and blank evidence, an unlocked case lets the user appeal but neither approve nor
  // reject. Responding, cancelling and applying wait for no text.
  const canExplain = hasReviewReason(form);
  const canJudge = canExplain && hasReviewEvidence(form);
  const statusText = codeText('imGovernance.review.status.', status, 'imGovernance.unknownState');
  // Anything but 'group_close' is worded as a transfer. A proposal without a target leaves an
  // empty second entry, which the filter below drops so that no separator is left hanging after
  // the action.
  const proposed = [
    t(action === 'group_close' ? 'imGovernance.close' : 'imGovernance.transfer'),
    proposal.targetUserId,
  ];
  return (
    <Box style={styles.section}>
      <GovernanceInfo
        label={t(
          kind === 'lost_owner'
            ? 'imGovernance.review.requestLostOwner'
            : 'imGovernance.review.requestOfficial',
        )}
        value={`${caseId}\n${statusText}`}
      />
      <GovernanceInfo label={t('imGovernance.reason')} value={reason} />
      {responseDeadline ? (
        <GovernanceInfo
          label={t('imGovernance.review.responseDeadline')}
          value={governanceDate(responseDeadline, language)}
        />
      ) : null}
      <GovernanceInfo
        label={t('imGovernance.review.proposedAction')}
        value={proposed.filter(Boolean).join(' · ')}
      />
      <ReviewReasons reasons={capabilities.restrictionReasons} />
      {capabilities.canRespond
        ? ANSWERS.map(([response, label]) => (
            <GovernanceButton
              key={response}
              label={t(label)}
              disabled={locked}
              onPress={() => decide(review, 'owner_respond', response)}
            />
          ))
        : null}
      {GROUP_LIFECYCLE_ENABLED && capabilities.canReview ? (
        <GovernanceButton
          label={t('imGovernance.review.actions.approve')}
          disabled={locked || !canJudge}
          onPress={() => decide(review, 'approve')}
        />
      ) : null}
      {capabilities.canReject ? (
        <GovernanceButton
          label={t('imGovernance.review.actions.reject')}
          disabled={locked || !canJudge}
          onPress={() => decide(review, 'reject')}
        />
      ) : null}
      {GROUP_LIFECYCLE_ENABLED && capabilities.canAppeal ? (
        <GovernanceButton
          label={t('imGovernance.review.actions.appeal')}
          disabled={locked || !canExplain}
          onPress={() => decide(review, 'appeal')}
        />
      ) : null}
      {capabilities.canCancel ? (
        <GovernanceButton
          label={t('imGovernance.review.actions.cancel')}
          disabled={locked}
          onPress={() => decide(review, 'cancel')}
        />
      ) : null}
      {GROUP_LIFECYCLE_ENABLED && capabilities.canApply ? (
        <GovernanceButton
          label={t('imGovernance.review.apply')}
          disabled={locked}
          onPress={() => reviews.apply(review)}
        />
      ) : null}
    </Box>
  );
}
