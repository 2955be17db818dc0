/*
 * Shows the running operation with its status and time left, and buttons for the steps the user
 * may take. The capabilities in state have a say in which buttons appear, while canSubmit, and for
 * some the deadline, decide whether they can be pressed. A press only names an action to onAsk;
 * carrying it out is the caller's part. The clock is controller.now, so the countdown moves on
 * when the controller hands in a new time.
 */
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import {
  groupLifecycleActionEnabled,
  type ImGovernanceOperation,
  type ImGroupGovernanceState,
} from '@/im/model/groups/governanceRecords';
import { governanceDeadline } from '@/im/model/groups/governanceState';
import { governanceCountdown, governanceRemaining } from '@/im/model/groups/governanceTime';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { useCodeText } from '../useCodeText';
import { OperationInfo } from './OperationInfo';
import type { AskedAction } from './useGovernanceActions';

interface CurrentOperationProps {
  state: ImGroupGovernanceState;
  operation: ImGovernanceOperation;
  controller: ImGroupGovernanceController;
  onAsk: (action: AskedAction) => void;
}

/**
 * A kind that isn't listed is shown under the name for closing.
 */
const KIND_NAMES: ReadonlyMap<string, MessageKey> = new Map([
  ['ownership_transfer', 'imGovernance.transfer'],
  ['group_restore', 'imGovernance.restore'],
]);

/** What happens to the group now, and what the user may do about it. */
export function CurrentOperation({ state, operation, controller, onAsk }: CurrentOperationProps) {
  const t = useT();
  const codeText = useCodeText();
  const { now, canSubmit } = controller;
  // canAccept shows both accept and reject, but accept also needs GROUP_LIFECYCLE_ENABLED; with
  // that off, an offer can still be rejected.
  const { canAccept, canCancel, canReauthorizeProviderFinalization } = state.capabilities;
  const { kind, status } = operation;
  const remaining = governanceRemaining(governanceDeadline(state), now);
  // Undefined is not over: there is no notice then, and time disables nothing. At 0 the text
  // changes to confirming, and accept and reject are disabled, while cancel depends on canSubmit
  // alone.
  const isOver = remaining === 0;
  // All four must hold: with status provider_pending but a providerSyncStatus of pending, for one,
  // the button doesn't appear.
  const needsAuthorization =
    state.providerSyncStatus === 'review_required' &&
    groupLifecycleActionEnabled('provider_finalization_reauthorize', kind) &&
    canReauthorizeProviderFinalization &&
    status === 'provider_pending';
  return (
    <>
      <GovernanceInfo
        label={t(KIND_NAMES.get(kind) ?? 'imGovernance.close')}
        value={codeText('imGovernance.operationStatus.', status, 'imGovernance.unknownState')}
      />
      <OperationInfo operation={operation} />
      {needsAuthorization ? (
        <GovernanceButton
          label={t('imGovernance.reauthorizeProviderFinalization')}
          disabled={!canSubmit('provider_finalization_reauthorize')}
          onPress={() => onAsk('provider_finalization_reauthorize')}
        />
      ) : null}
      {remaining === undefined ? null : (
        <GovernanceNotice
          message={
            isOver
              ? t('imGovernance.confirmingDeadline')
              : t('imGovernance.countdown', { ...governanceCountdown(remaining) })
          }
        />
      )}
      {canAccept && GROUP_LIFECYCLE_ENABLED ? (
        <GovernanceButton
          label={t('imGovernance.accept')}
          disabled={isOver || !canSubmit('transfer_accept')}
          onPress={() => onAsk('transfer_accept')}
        />
      ) : null}
      {canAccept ? (
        <GovernanceButton
          label={t('imGovernance.reject')}
          disabled={isOver || !canSubmit('reject')}
          onPress={() => onAsk('reject')}
        />
      ) : null}
      {canCancel ? (
        <GovernanceButton
          label={t('imGovernance.cancel')}
          disabled={!canSubmit('cancel')}
          onPress={() => onAsk('cancel')}
        />
      ) : null}
    </>
  );
}
