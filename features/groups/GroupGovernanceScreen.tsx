/*
 * Shows a group's state and lets the user act on it. One controller serves the page frame, the
 * content and the actions, so they all work on the same state. GroupLife passes on what the user
 * asks for, and useGovernanceActions supplies both the function that takes it and the dialogs
 * drawn beside the page.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/groupGovernance';
import { useImGroupGovernance } from '@/im/session/groups/useImGroupGovernance';
import { useT } from '@/ui/i18n/t';
import { GovernancePage } from '../chat-kit/GovernancePage';
import { GroupLife } from './governance/page/GroupLife';
import { useGovernanceActions } from './governance/page/useGovernanceActions';

interface GroupGovernanceScreenProps {
  groupId: string;
  /** What the page was opened for. */
  operationId?: string;
  reviewCaseId?: string;
}

/** Where a group stands in its life, and what the user may do about it. */
export function GroupGovernanceScreen(props: GroupGovernanceScreenProps) {
  const { groupId, operationId, reviewCaseId } = props;
  const t = useT();
  const controller = useImGroupGovernance(groupId);
  const { ask, dialogs } = useGovernanceActions(groupId, controller);
  // As long as there is none, the frame is drawn with its title but without GroupLife, which needs
  // a state.
  const { state } = controller;
  return (
    <>
      <GovernancePage title={t('imGovernance.title')} controller={controller}>
        {state ? (
          <GroupLife
            operationId={operationId}
            reviewCaseId={reviewCaseId}
            state={state}
            controller={controller}
            onAsk={ask}
          />
        ) : null}
      </GovernancePage>
      {dialogs}
    </>
  );
}
