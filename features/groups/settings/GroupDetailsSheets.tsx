/*
 * Draws the sheet whose kind is held in details. A section asks for it with openSheet, the switch
 * below finds it, and closeSheet takes it away again. Policy sheets write through savePolicy,
 * while inviting and titles report back so that the settings are loaded again.
 */
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { GroupTitlesManager } from '../titles/GroupTitlesManager';
import { GroupTextSheet } from './GroupTextSheet';
import { NativeImGroupInviteSheet } from './invite/NativeImGroupInviteSheet';
import { NativeImGroupQrSheet } from './invite/NativeImGroupQrSheet';
import { ManagedMembers } from './people/ManagedMembers';
import { GroupPolicyChoiceSheet } from './rules/GroupPolicyChoiceSheet';
import { NativeImGroupMuteScheduleSheet } from './rules/NativeImGroupMuteScheduleSheet';
import type { GroupDetails } from './useGroupDetails';

interface GroupDetailsSheetsProps {
  details: GroupDetails;
  group: ImGroupRecord;
}

/** What lies over the page of a group: one sheet at a time, and what a member's row asks over the list. */
export function GroupDetailsSheets({ details, group }: GroupDetailsSheetsProps) {
  const { sheet, closeSheet: onClose, settings } = details;
  const { busy, verified, error, rights, savePolicy } = settings;
  const reload = () => void settings.reload();
  /** The page tells of a failure. */
  const choose = async (changes: Parameters<typeof savePolicy>[0]) => {
    // The result isn't looked at, so the sheet closes after a refused change too, though not
    // before the answer is there.
    await savePolicy(changes);
    onClose();
  };
  // With no sheet open the kind is undefined, which is the first case.
  switch (sheet?.kind) {
    case undefined:
      return null;
    case 'text':
      // The spread passes on what openSheet was given, such as the field and readOnly.
      return <GroupTextSheet {...sheet} details={details} group={group} />;
    case 'members':
      return <ManagedMembers mode={sheet.mode} details={details} group={group} />;
    case 'invite':
      // memberIds holds those already in the group, as far as the settings have loaded them.
      return (
        <NativeImGroupInviteSheet
          groupId={group.id}
          memberIds={settings.members.map(({ userId }) => userId)}
          onClose={onClose}
          onInvited={reload}
        />
      );
    case 'code':
      return <NativeImGroupQrSheet group={group} onClose={onClose} />;
    case 'titles':
      return <GroupTitlesManager groupId={group.id} isOpen onClose={onClose} onChanged={reload} />;
    case 'schedule':
      // Unlike the choice sheets this one isn't closed by saving: it gets the promise of
      // savePolicy and the error. It is disabled while the settings are unverified or the right to
      // manage content is missing.
      return (
        <NativeImGroupMuteScheduleSheet
          schedule={settings.settings?.muteSchedule}
          busy={busy}
          disabled={!verified || !rights.canManageContent}
          error={error}
          onClose={onClose}
          onSave={(muteSchedule) => savePolicy({ muteSchedule })}
        />
      );
    // One tap is the whole change here, so it is saved at once and the sheet closed, as with
    // "invites" below.
    case 'slow':
      return (
        <GroupPolicyChoiceSheet
          mode="slow"
          busy={busy}
          onClose={onClose}
          onSelect={(slowModeSeconds) => void choose({ slowModeSeconds })}
        />
      );
    case 'invites':
      return (
        <GroupPolicyChoiceSheet
          mode="invites"
          busy={busy}
          onClose={onClose}
          onSelect={(inviteExpiryHours) => void choose({ inviteExpiryHours })}
        />
      );
  }
}
