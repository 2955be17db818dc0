/*
 * Describes a recovery that this account may decide on, and the decision that is sent back. The
 * parser takes open recoveries alone: a state other than 'pending' throws.
 */
import {
  securityChoice,
  securityId,
  securityObject,
  securityText,
  securityTime,
} from './securityFields';

/** Another account's recovery that waits for this account's word. */
export interface SecurityRecoveryReview {
  targetSocialAccountId: string;
  requestId: string;
  state: 'pending';
  requestedAt: string;
  eligibleAt: string;
  reason: string;
  evidenceRef: string;
}

/** The word on it. Reason and evidence are needed. */
export interface SecurityReviewRequest {
  /**
   * A number, though the review above carries the id as text: the signed target holds numbers and
   * is compared by type as well. An id too large for a safe integer is refused before signing.
   */
  targetSocialAccountId: number;
  requestId: string;
  approve: boolean;
  reason: string;
  evidenceRef: string;
}

export function parseSecurityRecoveryReview(value: unknown): SecurityRecoveryReview {
  const record = securityObject(value);
  return {
    targetSocialAccountId: securityId(record.targetSocialAccountId),
    requestId: securityText(96)(record.requestId),
    state: securityChoice(['pending'])(record.state),
    requestedAt: securityTime(record.requestedAt),
    eligibleAt: securityTime(record.eligibleAt),
    reason: securityText(160)(record.reason),
    evidenceRef: securityText(160)(record.evidenceRef),
  };
}
