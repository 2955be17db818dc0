/*
 * Tells when a closed group was closed, until when it can be restored and when it is purged, and
 * offers to restore it. The right to restore shows the button; the time left and canSubmit only
 * enable it. The press goes to onRestore, so nothing is submitted here.
 */
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import { governanceRemaining } from '@/im/model/groups/governanceTime';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { governanceDate } from '../../../chat-kit/governanceDate';

interface ClosedGroupProps {
  state: ImGroupGovernanceState;
  controller: ImGroupGovernanceController;
  onRestore: () => void;
}

/** What a closure means, and the way back while there is one. */
export function ClosedGroup({ state, controller, onRestore }: ClosedGroupProps) {
  const t = useT();
  const language = useLanguage();
  // A missing providerSyncStatus counts as ready; otherwise it would look like a change under way.
  const { closedAt, recoverableUntil, purgeAt, operation, providerSyncStatus = 'ready' } = state;
  // A remaining time of 0 and an undefined one both become false and disable the button.
  const isInTime = Boolean(governanceRemaining(recoverableUntil, controller.now));
  // Holds back the notice that the group can't be restored: with canRestore false and a sync still
  // pending, neither button nor notice appears.
  const isBeingChanged = operation?.status === 'provider_pending' || providerSyncStatus !== 'ready';
  return (
    <>
      <GovernanceNotice message={t('imGovernance.closedImpact')} />
      <GovernanceInfo
        label={t('imGovernance.closedAt')}
        value={governanceDate(closedAt, language)}
      />
      <GovernanceInfo
        label={t('imGovernance.recoverableUntil')}
        value={governanceDate(recoverableUntil, language)}
      />
      <GovernanceInfo label={t('imGovernance.purgeAt')} value={governanceDate(purgeAt, language)} />
      {state.capabilities.canRestore ? (
        <GovernanceButton
          label={t('imGovernance.restore')}
          disabled={!isInTime || !controller.canSubmit('group_restore')}
          onPress={onRestore}
        />
      ) : null}
      {state.capabilities.canRestore || isBeingChanged ? null : (
        <GovernanceNotice message={t('imGovernance.notRestorable')} />
      )}
    </>
  );
}
