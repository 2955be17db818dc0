/*
 * Shows the state of the account from the overview that the controller holds. The outer component
 * only decides whether there is a record to show; the inner one gets it as a prop that can't be
 * null and so needs no check of its own. A record that is already there stays on screen during a
 * reload, since loading matters only while the overview is missing.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityNotice';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecurityOverview } from '../records/securityOverview';
import { useAccountSecurityController } from '../useAccountSecurityController';

export function AccountOverview() {
  const t = useT();
  const { overview, loading } = useAccountSecurityController();
  return (
    <SecuritySection title={t('accountSecurity.overview')}>
      {overview ? (
        <AccountState overview={overview} />
      ) : (
        <SecurityNote>
          {loading ? t('common.loading') : t('accountSecurity.permissionUnknown')}
        </SecurityNote>
      )}
    </SecuritySection>
  );
}

/**
 * The status sits in a polite live region, so a screen reader on Android tells of a change to or
 * from frozen without cutting off other speech. The freeze reason is shown as it comes, and its
 * row is left out when it is empty.
 */
function AccountState({ overview }: { overview: SecurityOverview }) {
  const t = useT();
  const nameOf = useCodeName();
  return (
    <>
      <SecurityValue
        label={t('accountSecurity.socialAccount')}
        value={overview.socialAccountId}
        selectable
      />
      <Box accessibilityLiveRegion="polite">
        <SecurityValue
          label={t('accountSecurity.status')}
          value={t(overview.frozen ? 'accountSecurity.frozen' : 'accountSecurity.notFrozen')}
        />
      </Box>
      <SecurityValue
        label={t('accountSecurity.device')}
        value={nameOf('accountSecurity.state_', overview.currentDeviceState)}
      />
      {overview.freezeReason ? (
        <SecurityValue label={t('accountSecurity.reasons')} value={overview.freezeReason} />
      ) : null}
      <SecurityValue
        label={t('accountSecurity.historyStartsAt')}
        value={formatSecurityTime(overview.historyStartsAt)}
      />
      <SecurityNote>{t('accountSecurity.unread', { count: overview.unread })}</SecurityNote>
    </>
  );
}
