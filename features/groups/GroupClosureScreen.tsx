/*
 * Lets a user who may close a group start the closure. GroupClosure reports what the user wants,
 * close hands it to the controller's submit together with a callback that authorizes it, and a
 * closure that was sent leads back to the governance page. Where the feature is off or the state
 * doesn't allow closing, a restriction is shown instead.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/governanceClosure';
import '@/ui/i18n/messages/groupGovernance';
import { router } from 'expo-router';
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import { useImGroupGovernance } from '@/im/session/groups/useImGroupGovernance';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useT } from '@/ui/i18n/t';
import { GovernancePage } from '../chat-kit/GovernancePage';
import { type ClosureWish, GroupClosure } from './governance/closed/GroupClosure';
import { LifecycleRestriction } from './governance/closed/LifecycleRestriction';
import { useGovernanceAuthorization } from './useGovernanceAuthorization';

interface GroupClosureScreenProps {
  groupId: string;
}

/** On which an owner sees what a closure would do, and starts it. */
export function GroupClosureScreen({ groupId }: GroupClosureScreenProps) {
  const t = useT();
  const controller = useImGroupGovernance(groupId);
  const { state, canSubmit, submit, requireCurrent } = controller;
  // Shared by GroupClosure and by close below, so both go by the same scope. The group's id is
  // part of its name, which keeps groups apart.
  const isCurrent = useNativeImOperationScope(`governance-close:${groupId}`);
  const { authorize, dialog } = useGovernanceAuthorization(groupId, requireCurrent);

  // The version is taken out of the wish and passed as an argument of its own, so the fields that
  // are submitted don't contain it.
  const close = async ({ version, ...fields }: ClosureWish) => {
    const isSent = await submit(
      'group_close',
      fields,
      (input) => authorize('group_close', input),
      version,
    );
    // Submitting and authorizing take time, so the scope is asked once more: a late answer must
    // not move a user who has gone elsewhere. If nothing was sent, the page stays as it is.
    if (!isSent || !isCurrent()) return;
    router.dismissTo({ pathname: '/im/groups/[groupId]/governance', params: { groupId } });
  };

  return (
    <>
      <GovernancePage title={t('imGovernance.close')} controller={controller}>
        {GROUP_LIFECYCLE_ENABLED && state?.capabilities.canClose ? (
          <GroupClosure
            groupId={groupId}
            version={state.version}
            isCurrent={isCurrent}
            canClose={canSubmit('group_close')}
            onClose={(wish) => void close(wish)}
          />
        ) : (
          <LifecycleRestriction />
        )}
      </GovernancePage>
      {dialog}
    </>
  );
}
