import type { SecurityRecoveryReview } from '../records/securityRecoveryReview';

/** Request ids are each account's own. */
export function recoveryKey({ targetSocialAccountId, requestId }: SecurityRecoveryReview): string {
  return `${targetSocialAccountId}:${requestId}`;
}
