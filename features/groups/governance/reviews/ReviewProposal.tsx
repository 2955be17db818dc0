/*
 * Lets the user choose what kind of case to open and fill in what that kind needs. It keeps no
 * state of its own: presses and typed text go to edit as partial changes of the shared form, and
 * the next render reads them back. Reason, evidence and the submit button belong to
 * GovernanceReviewSection.
 */
import type { ImGovernanceReviewCapabilities } from '@/im/model/groups/governanceReviewRecords';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceField } from '../../../chat-kit/GovernanceField';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import type { GovernanceReviewsController } from './useGovernanceReviews';

interface ReviewProposalProps {
  /**
   * Those of the whole page, not of a single case.
   */
  capabilities: ImGovernanceReviewCapabilities;
  groupNumber: string;
  reviews: GovernanceReviewsController;
}

/** What a new case is to be about. */
export function ReviewProposal({ capabilities, groupNumber, reviews }: ReviewProposalProps) {
  const t = useT();
  const { locked, edit } = reviews;
  // For 'lost_owner' no target is asked for, because proposalWrite puts in the user's own id.
  const { kind, officialAction, targetUserId, confirmation } = reviews.form;
  // A single button switches between the two actions: its label names the one chosen now, and a
  // press picks the other. At 'group_close' it reads as closing, and pressing it sets
  // 'transfer_create', which replaces the number field with the one for the target user.
  const isClosure = officialAction === 'group_close';
  return (
    <>
      {capabilities.canRequestLostOwner ? (
        <GovernanceButton
          label={t('imGovernance.review.requestLostOwner')}
          disabled={locked}
          onPress={() => edit({ kind: 'lost_owner' })}
        />
      ) : null}
      {capabilities.canRequestOfficialChange ? (
        <GovernanceButton
          label={t('imGovernance.review.requestOfficial')}
          disabled={locked}
          onPress={() => edit({ kind: 'official_change' })}
        />
      ) : null}
      {kind === 'lost_owner' ? (
        <GovernanceNotice message={t('imGovernance.review.requirements')} />
      ) : null}
      {kind === 'official_change' ? (
        <>
          <GovernanceNotice message={t('imGovernance.review.officialHint')} />
          <GovernanceButton
            label={t(isClosure ? 'imGovernance.close' : 'imGovernance.transfer')}
            disabled={locked}
            onPress={() => edit({ officialAction: isClosure ? 'transfer_create' : 'group_close' })}
          />
          {isClosure ? (
            <GovernanceField
              label={t('imGovernance.confirmGroupNumber', { number: groupNumber })}
              value={confirmation}
              maxLength={128}
              onChange={(text) => edit({ confirmation: text })}
            />
          ) : (
            <GovernanceField
              label={t('imGovernance.review.targetUserId')}
              value={targetUserId}
              maxLength={64}
              onChange={(text) => edit({ targetUserId: text })}
            />
          )}
        </>
      ) : null}
    </>
  );
}
