/*
 * Lets a user who may transfer a group invite somebody to take it over. A candidate picked in
 * OwnershipTransfer goes to ask, which opens a confirmation; only confirming it calls invite,
 * which submits the request with a callback to authorize it. Once that is sent, the user is led
 * back to the governance page. Both dialogs are drawn beside the page, not within it.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/governanceHandover';
import '@/ui/i18n/messages/groupGovernance';
import { router } from 'expo-router';
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import type { ImGovernanceCandidate } from '@/im/model/groups/governanceRecords';
import { useImGroupGovernance } from '@/im/session/groups/useImGroupGovernance';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useT } from '@/ui/i18n/t';
import { GovernancePage } from '../chat-kit/GovernancePage';
import { useNativeImConfirmation } from '../messaging-kit/useNativeImConfirmation';
import { LifecycleRestriction } from './governance/closed/LifecycleRestriction';
import { OwnershipTransfer } from './governance/handover/OwnershipTransfer';
import { useGovernanceAuthorization } from './useGovernanceAuthorization';

interface GroupOwnershipTransferScreenProps {
  groupId: string;
}

/** On which an owner asks somebody to take the group. */
export function GroupOwnershipTransferScreen({ groupId }: GroupOwnershipTransferScreenProps) {
  const t = useT();
  const controller = useImGroupGovernance(groupId);
  // Without a state, or without the capability in it, the restriction takes the place of the
  // candidates.
  const { state, canSubmit, submit, requireCurrent } = controller;
  const isCurrent = useNativeImOperationScope(`governance-candidates:${groupId}`);
  const { authorize, dialog } = useGovernanceAuthorization(groupId, requireCurrent);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // Only the candidate's id is submitted; the name serves the confirmation alone.
  const invite = async ({ userId }: ImGovernanceCandidate) => {
    const isSent = await submit('transfer_create', { targetUserId: userId }, (input) =>
      authorize('transfer_create', input),
    );
    // A request that wasn't sent leaves the user here, free to pick again. The scope is asked
    // after the wait, so that a late answer doesn't navigate for a user who has left.
    if (!isSent || !isCurrent()) return;
    router.dismissTo({ pathname: '/im/groups/[groupId]/governance', params: { groupId } });
  };
  // Names the group by its number and falls back to its id if the number is missing or empty, so
  // the user has something to tell it by.
  const ask = (candidate: ImGovernanceCandidate) =>
    showNativeImConfirmation({
      title: t('imGovernance.inviteTitle'),
      message: t('imGovernance.inviteConfirm', {
        name: candidate.displayName,
        group: state?.groupName ?? '',
        number: state?.groupNo || groupId,
      }),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('imGovernance.sendInvitation'),
      destructive: false,
      // The confirmation doesn't wait for the request, which runs on by itself.
      onConfirm: () => void invite(candidate),
    });

  return (
    <>
      <GovernancePage title={t('imGovernance.transfer')} controller={controller}>
        {GROUP_LIFECYCLE_ENABLED && state?.capabilities.canTransfer ? (
          <OwnershipTransfer
            groupId={groupId}
            isCurrent={isCurrent}
            canSubmit={canSubmit}
            onInvite={ask}
          />
        ) : (
          <LifecycleRestriction />
        )}
      </GovernancePage>
      {dialog}
      {confirmationDialog}
    </>
  );
}
