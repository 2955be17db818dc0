/*
 * Puts the governance notifications into the page frame that the list of closed groups uses too,
 * and gives it a translated title. It keeps no state of its own.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/governanceLists';
import '@/ui/i18n/messages/groupGovernance';
import { useT } from '@/ui/i18n/t';
import { GovernanceListPage } from './governance/lists/GovernanceListPage';
import { GovernanceNotifications } from './governance/lists/GovernanceNotifications';

/** What happened in the lives of the user's groups. */
export function GovernanceNotificationsScreen() {
  const t = useT();
  return (
    <GovernanceListPage title={t('imGovernance.notificationsTitle')}>
      <GovernanceNotifications />
    </GovernanceListPage>
  );
}
