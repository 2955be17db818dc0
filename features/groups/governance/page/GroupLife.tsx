/*
 * Puts together the governance page of one group, from its current state down to its events. state
 * is drawn as given, controller brings the clock, the last operation and the right to submit, and
 * useOperationRecord looks up the operation named by operationId. Steps that change the group go
 * up through onAsk, and the page shows the outcome when new state comes in. The lifecycle picks
 * one part: closed gets ClosedGroup, while purging and purged get the notice that there is no way
 * back.
 */
import { router } from 'expo-router';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import { governanceRemaining } from '@/im/model/groups/governanceTime';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { GovernanceReviewSection } from '../reviews/GovernanceReviewSection';
import { useCodeText } from '../useCodeText';
import { ClosedGroup } from './ClosedGroup';
import { CurrentOperation } from './CurrentOperation';
import { GovernanceEvents } from './GovernanceEvents';
import { GovernanceNotices } from './GovernanceNotices';
import { LifecycleRows } from './LifecycleRows';
import { OperationInfo } from './OperationInfo';
import type { AskedAction } from './useGovernanceActions';
import { useOperationRecord } from './useOperationRecord';

interface GroupLifeProps {
  state: ImGroupGovernanceState;
  controller: ImGroupGovernanceController;
  operationId?: string;
  /**
   * Moves the review section to the top with this case in focus; without it the section stands
   * further down. It is drawn once either way.
   */
  reviewCaseId?: string;
  onAsk: (action: AskedAction) => void;
}

export function GroupLife(props: GroupLifeProps) {
  const { state, controller, operationId, reviewCaseId, onAsk } = props;
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  // protectedUntil goes through governanceRemaining before it is shown, so a protection that has
  // run out disappears.
  const { groupId, operation, lifecycle, protectedUntil, capabilities } = state;
  // lastOperation is shown only if its id differs from that of the running operation, which would
  // otherwise stand there twice; with no running operation it is shown whenever there is one.
  const { now, lastOperation, loading, busy, canSubmit } = controller;
  // A third source beside operation and lastOperation: its record is shown under a notice of its
  // own as a historic one, and a failed lookup leaves the rest of the page standing.
  const lookup = useOperationRecord(groupId, operationId, controller);
  const refresh = () => {
    void controller.reload();
    // The lookup is asked for again only after a failure; a record already found isn't retried
    // here.
    if (lookup.hasFailed) lookup.retry();
  };
  return (
    <>
      <GovernanceInfo
        label={t('imGovernance.currentState')}
        value={codeText('imGovernance.lifecycle.', lifecycle, 'imGovernance.unknownState')}
      />
      {reviewCaseId ? (
        <GovernanceReviewSection
          groupId={groupId}
          controller={controller}
          focusCaseId={reviewCaseId}
        />
      ) : null}
      <GovernanceNotices state={state} />
      {governanceRemaining(protectedUntil, now) ? (
        <GovernanceInfo
          label={t('imGovernance.protectedUntil')}
          value={governanceDate(protectedUntil, language)}
        />
      ) : null}
      {operation ? (
        <CurrentOperation
          state={state}
          operation={operation}
          controller={controller}
          onAsk={onAsk}
        />
      ) : (
        <GovernanceNotice message={t('imGovernance.noPlan')} />
      )}
      {lastOperation && lastOperation.operationId !== operation?.operationId ? (
        <OperationInfo operation={lastOperation} />
      ) : null}
      {lookup.record ? (
        <>
          <GovernanceNotice message={t('imGovernance.historicRecord')} />
          <OperationInfo operation={lookup.record} />
        </>
      ) : null}
      {lookup.hasFailed ? <GovernanceNotice message={t('imGovernance.recordUnavailable')} /> : null}
      <LifecycleRows state={state} canSubmit={canSubmit} />
      {capabilities.restrictionReasons.map((reason) => (
        <GovernanceNotice
          key={reason}
          message={codeText('imGovernance.errors.', reason, 'imGovernance.restricted')}
        />
      ))}
      {lifecycle === 'closed' ? (
        <ClosedGroup
          state={state}
          controller={controller}
          onRestore={() => onAsk('group_restore')}
        />
      ) : null}
      {lifecycle === 'purging' || lifecycle === 'purged' ? (
        <GovernanceNotice message={t('imGovernance.notRestorable')} />
      ) : null}
      {capabilities.canRejoin ? (
        <GovernanceButton
          label={t('imGovernance.rejoin')}
          disabled={!canSubmit('rejoin')}
          onPress={() => onAsk('rejoin')}
        />
      ) : null}
      {isProductionSelfHostedDeployment() ? null : <MoneyRecords />}
      {reviewCaseId ? null : <GovernanceReviewSection groupId={groupId} controller={controller} />}
      <GovernanceEvents groupId={groupId} events={state.events} />
      <GovernanceButton
        label={t('imGovernance.refresh')}
        disabled={loading || busy}
        onPress={refresh}
      />
    </>
  );
}

/** What of the group's money stays with the user, whatever becomes of the group. */
function MoneyRecords() {
  // Both links lead out of the group's pages and depend on none of its state; GroupLife leaves
  // them out on a production self-hosted deployment.
  const t = useT();
  return (
    <>
      <GovernanceButton
        label={t('imGovernance.financialRecords')}
        onPress={() => router.push('/im/red-packets')}
      />
      <GovernanceButton
        label={t('imGovernance.walletRecords')}
        onPress={() => router.push('/im/social/shop-wallet')}
      />
    </>
  );
}
