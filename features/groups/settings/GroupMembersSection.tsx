/*
 * Feeds the grid of members from the shared details and sends its taps back: a member is opened,
 * while inviting, removing and viewing all each open a sheet.
 */
import { orderGroupMembers } from '@/im/model/groups/groupMembers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { mayInvite } from './groupRights';
import { NativeImGroupMemberGrid } from './people/NativeImGroupMemberGrid';
import type { GroupDetails } from './useGroupDetails';

interface GroupSectionProps {
  details: GroupDetails;
  group: ImGroupRecord;
}

export function GroupMembersSection({ details, group }: GroupSectionProps) {
  const { settings, viewer, profiles, openSheet, openMember } = details;
  const { members, rights } = settings;
  // count is the larger of two numbers: a memberCount of 120 with 50 members loaded gives 120, and
  // a missing or unreadable one becomes 0, so 50 is shown. canManage is false in an official group
  // whatever the rights are.
  return (
    <ImSettingsSection>
      <NativeImGroupMemberGrid
        members={orderGroupMembers(members, group.official === true)}
        profiles={profiles}
        currentUserId={viewer.currentUserId}
        officialGroup={group.official === true}
        count={Math.max(Number(group.memberCount) || 0, members.length)}
        canManage={rights.canManageMembers && group.official !== true}
        canInvite={mayInvite(group, settings.settings, rights)}
        onMember={openMember}
        onInvite={() => openSheet({ kind: 'invite' })}
        onRemove={() => openSheet({ kind: 'members', mode: 'remove' })}
        onViewAll={() => openSheet({ kind: 'members', mode: 'all' })}
      />
    </ImSettingsSection>
  );
}
