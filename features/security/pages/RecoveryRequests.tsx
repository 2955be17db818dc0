/*
 * Lists the recovery requests that the controller holds and lets the user pick one. Picking hands
 * the whole record to the parent; nothing is decided here. The first page isn't requested here
 * either: the only load that starts from this list is the one for a further page, with the cursor
 * that MoreButton passes on.
 */
import '@/ui/i18n/messages/accountSecurity';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { MoreButton } from '../kit/MoreButton';
import { SecurityNote } from '../kit/SecurityNote';
import { SecurityValue } from '../kit/SecurityValue';
import type { SecurityRecoveryReview } from '../records/securityRecoveryReview';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { recoveryKey } from './recoveryKey';

interface RecoveryRequestsProps {
  /**
   * Gets the record and not just its id, because RecoveryDecision needs the account as well as the
   * request.
   */
  onSelect: (review: SecurityRecoveryReview) => void;
}

export function RecoveryRequests({ onSelect }: RecoveryRequestsProps) {
  const t = useT();
  // The two flags hold back different things. Busy disables picking, while loading goes to
  // MoreButton and suppresses the text for an empty list, so a request can still be picked while
  // more are being loaded.
  const { recoveryReviews, loading, busy, loadRecoveryReviews } = useAccountSecurityController();
  const { items, nextCursor } = recoveryReviews;
  return (
    <>
      {items.length === 0 && !loading ? (
        <SecurityNote>{t('accountSecurity.empty')}</SecurityNote>
      ) : null}
      {items.map((review) => (
        <Box key={recoveryKey(review)} className="gap-[12px]">
          <SecurityValue
            label={t('accountSecurity.socialAccount')}
            value={review.targetSocialAccountId}
            selectable
          />
          <SecurityValue
            label={t('accountSecurity.requestId')}
            value={review.requestId}
            selectable
          />
          <SecurityValue
            label={t('accountSecurity.createdAt')}
            value={formatSecurityTime(review.requestedAt)}
          />
          <SecurityValue
            label={t('accountSecurity.retryAt')}
            value={formatSecurityTime(review.eligibleAt)}
          />
          <SecurityValue label={t('accountSecurity.reasonInput')} value={review.reason} />
          <SecurityValue label={t('accountSecurity.evidence')} value={review.evidenceRef} />
          <AppButton
            variant="outline"
            text={t('accountSecurity.reviewSelect')}
            disabled={busy}
            onPress={() => onSelect(review)}
          />
        </Box>
      ))}
      <MoreButton
        nextCursor={nextCursor}
        loading={loading}
        onPress={(cursor) => void loadRecoveryReviews(cursor)}
      />
    </>
  );
}
