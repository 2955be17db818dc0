/*
 * Lists the groups the user is invited to and asks for confirmation before an answer goes out.
 * Each invitation becomes a NativeImGroupRequestRow, whose buttons open the one dialog that all
 * rows share. The parent's onAccept or onDecline runs when the user confirms there, so pressing a
 * row's button changes nothing yet.
 */
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { NativeImGroupRequestRow } from './NativeImGroupRequestRow';
import type { GroupInvitation } from './requestRecords';

interface InvitationsProps {
  invitations: readonly GroupInvitation[];
  disabled: boolean;
  onAccept: (invitation: GroupInvitation) => void;
  onDecline: (invitation: GroupInvitation) => void;
}

/** The groups that the user is invited to. */
export function Invitations({ invitations, disabled, onAccept, onDecline }: InvitationsProps) {
  const t = useT();
  const { profiles } = useNativeImFields('profiles');
  const { displayName } = useNativeImContactRemarks();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  // Serves both answers: isAcceptance picks the texts and, on confirmation, the callback. The
  // closure keeps the invitation that was pressed, so a list that changes while the dialog is up
  // can't redirect the answer to another group.
  const ask = (invitation: GroupInvitation, isAcceptance: boolean) => {
    const { groupName } = invitation;
    const texts = isAcceptance ? ACCEPT : DECLINE;
    showNativeImConfirmation({
      title: t(texts.title),
      message: t(texts.message, { groupName }),
      cancelLabel: t('common.cancel'),
      confirmLabel: t(texts.action),
      onConfirm: () => (isAcceptance ? onAccept(invitation) : onDecline(invitation)),
    });
  };
  return (
    <>
      {invitations.map((invitation) => {
        const { inviteId, groupName, inviterUserId, createdAt } = invitation;
        // The inviter's profile may not have arrived yet. A bare record with the user id stands in
        // for it, so that displayName still has an id to work with, and the translated text is its
        // fallback.
        const name = displayName(
          profiles.get(inviterUserId) ?? { userId: inviterUserId },
          t('social.contactsUpgradeMember'),
        );
        return (
          <NativeImGroupRequestRow
            key={inviteId}
            kind="group"
            name={groupName}
            subtitle={t('social.contactsUpgradeInvitedBy', { name })}
            time={createdAt}
            disabled={disabled}
            onAccept={() => ask(invitation, true)}
            onReject={() => ask(invitation, false)}
          />
        );
      })}
      {confirmationDialog}
    </>
  );
}

const ACCEPT = {
  title: 'social.groupInviteAcceptTitle',
  message: 'social.groupInviteAcceptConfirm',
  action: 'social.groupInviteAcceptAction',
} as const;
const DECLINE = {
  title: 'social.groupInviteDeclineTitle',
  message: 'social.groupInviteDeclineConfirm',
  action: 'social.groupInviteDeclineAction',
} as const;
