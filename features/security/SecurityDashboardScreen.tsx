/*
 * Puts the parts of the security dashboard under one page frame and asks for the account's state
 * when the screen opens. The parts are given no props here; the screen takes only loading, error
 * and refresh from the controller, for the frame.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCenter';
import { useEffect } from 'react';
import { useT } from '@/ui/i18n/t';
import { SecurityPage } from './kit/SecurityPage';
import { AccountActions } from './pages/AccountActions';
import { AccountOverview } from './pages/AccountOverview';
import { AccountQuota } from './pages/AccountQuota';
import { DeviceReverification } from './pages/DeviceReverification';
import { OpenRecovery } from './pages/OpenRecovery';
import { PendingActions } from './pages/PendingActions';
import { RecordLinks } from './pages/RecordLinks';
import { SecurityRecoveryReviews } from './pages/SecurityRecoveryReviews';
import { useAccountSecurityController } from './useAccountSecurityController';

/** The state of the messaging account, and what its owner can do to protect it. */
export function SecurityDashboardScreen() {
  const t = useT();
  const { loading, error, refresh } = useAccountSecurityController();
  // This does not wait for a round as the list screens do, because refresh is what fetches the
  // overview. A new refresh function from the controller makes it run again.
  useEffect(() => {
    void refresh();
  }, [refresh]);
  return (
    <SecurityPage
      title={t('accountSecurity.title')}
      loading={loading}
      error={error}
      onRefresh={() => void refresh()}
    >
      <PendingActions />
      <DeviceReverification />
      <AccountOverview />
      <RecordLinks />
      <AccountActions />
      <AccountQuota />
      <OpenRecovery />
      <SecurityRecoveryReviews />
    </SecurityPage>
  );
}
