import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { isWrongCredential } from '@/wallet/signing/authenticationFailures';
import type { FundingTransferState } from './createFundingTransfer';
import { fundingErrorMessage } from './deposit/fundingErrorMessage';
import { fundingOutcomeKey } from './fundingOutcomeKey';
import { waitsForEarlierDeposit } from './waitsForEarlierDeposit';

/** How the last transfer went. */
export function FundingFeedback({ transfer }: { transfer: FundingTransferState }) {
  const { phase, record } = transfer;
  const t = useT();
  const { errorAccent, safetyAccent } = useBrandTokens();
  if (phase === 'error') {
    return (
      <Text role="alert" size="sm" style={{ color: errorAccent }}>
        {describeFailure(transfer, t)}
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
      {t(fundingOutcomeKey(record))}
    </Text>
  );
}

function describeFailure(transfer: FundingTransferState, t: Translate): string {
  if (isWrongCredential(transfer.error)) return t('ticketTransfer.errors.credential');
  if (waitsForEarlierDeposit(transfer)) return t('ticketTransfer.errors.earlierFirst');
  return fundingErrorMessage(transfer.error, t);
}
