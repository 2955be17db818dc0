/*
 * Describes a review case for one person: `capabilities` depend on who asks, the other fields on
 * the case alone and the time.
 */
import type { Person } from '../people/People';
import { socialAccountIdOf } from '../security/SecurityCenter';
import type { GovernanceReviews, ReviewCase } from './GovernanceReviews';

const iso = (time: number) => new Date(time).toISOString();

/**
 * `status` comes from `statusOf`, while the deadline goes by the stored status. A case left
 * unanswered for three days therefore reads 'awaiting_review' and still shows its
 * `responseDeadline`. An owner's account id of 0 means that the group had no owner when the case
 * was opened.
 */
export function describeReview(reviews: GovernanceReviews, review: ReviewCase, person: Person) {
  const { owner, reviewer, proposal, respondedAt, response, operationId } = review;
  return {
    caseId: review.caseId,
    groupId: review.group.id,
    version: review.version,
    kind: review.kind,
    action: review.action,
    status: reviews.statusOf(review),
    requesterAccountId: socialAccountIdOf(review.requester),
    ownerAccountId: owner ? socialAccountIdOf(owner) : 0,
    ...(reviewer && { reviewerAccountId: socialAccountIdOf(reviewer) }),
    requestId: review.requestId,
    reason: proposal.reason,
    createdAt: iso(review.createdAt),
    updatedAt: iso(review.updatedAt),
    ...(review.status === 'awaiting_owner' && {
      responseDeadline: iso(reviews.deadlineOf(review)),
    }),
    ...(respondedAt && { ownerRespondedAt: iso(respondedAt), ownerResponse: response }),
    ...(operationId && { appliedOperationId: operationId }),
    capabilities: reviews.rightsIn(review.group, person, review),
    proposal,
  };
}
