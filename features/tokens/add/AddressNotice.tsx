/*
 * Picks the one message to show below the address, in a fixed order: loading, wrong format, not
 * found, then risk.
 */
import type { TokenRisk } from '@/payments/safety/checkTokenRisk';
import { FieldWarning } from '@/ui/cards/FieldWarning';
import { RiskNotice } from '@/ui/cards/RiskNotice';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { useContractLookup } from './useContractLookup';

interface AddressNoticeProps {
  /**
   * Derived from the hook, so a renamed status turns up here as a type error.
   */
  status: ReturnType<typeof useContractLookup>['status'];
  hasFound: boolean;
  risk: TokenRisk | null;
}

/** What there is to say about the address: at most one thing. */
export function AddressNotice({ status, hasFound, risk }: AddressNoticeProps) {
  const t = useT();
  // Once something has been found, the loading text is left out and the checks go on, so a known
  // risk stays visible during further loading.
  if (status === 'loading' && !hasFound) {
    return (
      <Text size="sm" className="text-fg-muted" accessibilityLiveRegion="polite">
        {t('token.fetchingTokenInfo')}
      </Text>
    );
  }
  if (status === 'invalid_format')
    return <FieldWarning>{t('token.invalidAddressFormat')}</FieldWarning>;
  if (status === 'not_found')
    return <FieldWarning>{t('token.contractNotFoundOnNetwork')}</FieldWarning>;
  if (!risk) return null;
  return (
    <RiskNotice text={t('token.tokenRiskWarning')} reasons={risk.flags.map(({ label }) => label)} />
  );
}
