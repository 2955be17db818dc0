import CircleAlert from 'lucide-react-native/icons/circle-alert';
import type { ReactNode } from 'react';
import type { TokenRisk } from '@/features/dapp-browser/checkTokenRisk';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { RiskNotice } from '../risk/RiskNotice';
import type { useContractLookup } from './useContractLookup';

interface AddressNoticeProps {
  status: ReturnType<typeof useContractLookup>['status'];
  hasFound: boolean;
  risk: TokenRisk | null;
}

/** What there is to say about the address: at most one thing. */
export function AddressNotice({ status, hasFound, risk }: AddressNoticeProps) {
  const t = useT();
  if (status === 'loading' && !hasFound) {
    return (
      <Text size="sm" className="text-fg-muted" accessibilityLiveRegion="polite">
        {t('token.fetchingTokenInfo')}
      </Text>
    );
  }
  if (status === 'invalid_format') return <Warning>{t('token.invalidAddressFormat')}</Warning>;
  if (status === 'not_found') return <Warning>{t('token.contractNotFoundOnNetwork')}</Warning>;
  if (!risk) return null;
  return (
    <RiskNotice text={t('token.tokenRiskWarning')} reasons={risk.flags.map(({ label }) => label)} />
  );
}

function Warning({ children }: { children: ReactNode }) {
  return (
    <Box className="flex-row gap-[6px]">
      <Icon as={CircleAlert} size="sm" className="mt-[2px] text-brand-warning-accent" />
      <Text size="sm" accessibilityRole="alert" className="min-w-0 flex-1 text-fg-secondary">
        {children}
      </Text>
    </Box>
  );
}
