import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { isWrongCredential } from '@/wallet/signing/authenticationFailures';
import { fundingErrorMessage } from './deposit/fundingErrorMessage';
import type {
  PlatformUSDTFundingRecord,
  PlatformUSDTFundingStatus,
} from './deposit/platformUSDTFundingRecords';
import type { PlatformUSDTFundingState } from './platformUSDTFundingState';

const ENDS: Partial<Record<PlatformUSDTFundingStatus, MessageKey>> = {
  completed: 'ticketTransfer.completed',
  cancelled: 'ticketTransfer.cancelled',
  failed: 'ticketTransfer.failed',
  review_required: 'ticketTransfer.reviewRequired',
};

/** How the last transfer went. */
export function FundingFeedback({ transfer }: { transfer: PlatformUSDTFundingState }) {
  const { phase, record, error } = transfer;
  const t = useT();
  const { errorAccent, safetyAccent } = useBrandTokens();
  if (phase === 'error') {
    const text = isWrongCredential(error)
      ? t('ticketTransfer.errors.credential')
      : fundingErrorMessage(error, t);
    return (
      <Text role="alert" size="sm" style={{ color: errorAccent }}>
        {text}
      </Text>
    );
  }
  if (phase !== 'submitted' || !record) return null;
  const isBad = record.status === 'failed' || record.status === 'review_required';
  return (
    <Text
      accessibilityLiveRegion="polite"
      size="sm"
      style={{ color: isBad ? errorAccent : safetyAccent }}
    >
      {t(ENDS[record.status] ?? submittedKey(record))}
    </Text>
  );
}

function submittedKey({ direction }: PlatformUSDTFundingRecord): MessageKey {
  return direction === 'deposit'
    ? 'ticketTransfer.depositSubmitted'
    : 'ticketTransfer.withdrawSubmitted';
}
