/*
 * Lists the people who ask to join the user's groups and has each decision confirmed before it is
 * passed on. A row's buttons map to 'approve' and 'reject'; that action picks the dialog's texts
 * and, on confirmation, goes to onDecide with the request. Names come from the session's profiles
 * and groups first and from the request itself where those have nothing.
 */
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { NativeImGroupRequestRow } from './NativeImGroupRequestRow';
import type { GroupJoinRequest } from './requestRecords';

interface JoinRequestsProps {
  requests: readonly GroupJoinRequest[];
  disabled: boolean;
  onDecide: (request: GroupJoinRequest, action: 'approve' | 'reject') => void;
}

/** Those who want to join a group that the user runs. */
export function JoinRequests({ requests, disabled, onDecide }: JoinRequestsProps) {
  const t = useT();
  const { profiles, groups } = useNativeImFields('profiles', 'groups');
  const { displayName } = useNativeImContactRemarks();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  // Gives the group's id where the group isn't in the session's list or has no name, so neither
  // the subtitle nor the dialog has a gap.
  const groupNameOf = (groupId: string) =>
    recordText(
      groups.find(({ id }) => id === groupId),
      'name',
    ) || groupId;
  // The dialog names the applicant by nickname, while the row goes through displayName, so the two
  // can differ for the same person.
  const ask = (request: GroupJoinRequest, action: 'approve' | 'reject') => {
    const { userId, groupId } = request;
    // The applicant's own name, as the group will see it.
    const name = recordText(profiles.get(userId), 'nickname') || request.name;
    const texts = TEXTS[action];
    showNativeImConfirmation({
      title: t(texts.title),
      message: t(texts.message, { name, groupName: groupNameOf(groupId) }),
      cancelLabel: t('common.cancel'),
      confirmLabel: t(texts.action),
      onConfirm: () => onDecide(request, action),
    });
  };
  return (
    <>
      {requests.map((request) => {
        const { requestId, userId, groupId, createdAt } = request;
        // Undefined until the profile is loaded. The row then uses the name and portrait that came
        // with the request, and the user id if the request has no name either.
        const profile = profiles.get(userId);
        return (
          <NativeImGroupRequestRow
            key={requestId}
            name={displayName(profile ?? { userId }, request.name || userId)}
            portraitUri={recordText(profile, 'portraitUri') || request.portraitUri}
            subtitle={t('social.groupRequestFor', { groupName: groupNameOf(groupId) })}
            time={createdAt}
            disabled={disabled}
            onAccept={() => ask(request, 'approve')}
            onReject={() => ask(request, 'reject')}
          />
        );
      })}
      {confirmationDialog}
    </>
  );
}

/**
 * The keys are the same words as the actions of onDecide, so a new action needs an entry here too.
 */
const TEXTS = {
  approve: {
    title: 'social.groupRequestApproveTitle',
    message: 'social.groupRequestApproveConfirm',
    action: 'social.groupRequestApproveAction',
  },
  reject: {
    title: 'social.groupRequestRejectTitle',
    message: 'social.groupRequestRejectConfirm',
    action: 'social.groupRequestRejectAction',
  },
} as const;
