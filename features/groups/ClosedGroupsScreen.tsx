import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/governanceLists';
import '@/ui/i18n/messages/groupGovernance';
import { useT } from '@/ui/i18n/t';
import { ClosedGroups } from './governance/closed/ClosedGroups';
import { GovernanceListPage } from './governance/lists/GovernanceListPage';

/** The user's groups that are closed, and until when they can come back. */
export function ClosedGroupsScreen() {
  const t = useT();
  return (
    <GovernanceListPage title={t('imGovernance.closedSpaces')}>
      <ClosedGroups />
    </GovernanceListPage>
  );
}
