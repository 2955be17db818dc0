/*
 * Offers up to two rows in a settings section, leading to the pages for transferring and for
 * closing a group. A row that the capabilities don't allow isn't drawn at all, while one that
 * can't be submitted at the moment is drawn but disabled. Pressing a row only navigates, with the
 * group's id as a parameter; the group itself isn't changed from here.
 */
import { router } from 'expo-router';
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';

interface LifecycleRowsProps {
  state: ImGroupGovernanceState;
  canSubmit: ImGroupGovernanceController['canSubmit'];
}

/** The ways to the pages on which a group is handed over or closed. */
export function LifecycleRows({ state, canSubmit }: LifecycleRowsProps) {
  const t = useT();
  const { groupId, lifecycle, capabilities } = state;
  const { canTransfer, canClose } = capabilities;
  // With neither right the whole section goes, so that no empty frame is left. A lifecycle other
  // than 'active' hides it too, whatever the capabilities say.
  const isOffered = GROUP_LIFECYCLE_ENABLED && lifecycle === 'active' && (canTransfer || canClose);
  if (!isOffered) return null;
  return (
    <ImSettingsSection>
      {canTransfer ? (
        <ImSettingsRow
          label={t('imGovernance.transfer')}
          disabled={!canSubmit('transfer_create')}
          last={!canClose}
          onPress={() =>
            router.push({
              pathname: '/im/groups/[groupId]/governance-transfer',
              params: { groupId },
            })
          }
        />
      ) : null}
      {canClose ? (
        <ImSettingsRow
          label={t('imGovernance.close')}
          disabled={!canSubmit('group_close')}
          danger
          last
          onPress={() =>
            router.push({ pathname: '/im/groups/[groupId]/governance-close', params: { groupId } })
          }
        />
      ) : null}
    </ImSettingsSection>
  );
}
