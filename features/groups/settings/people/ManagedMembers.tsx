/*
 * Joins the member list to the sheets that ask before something is done. A press in the list
 * arrives as a request, which goes either to a plain confirmation or, when someone's admin rights
 * are to be chosen, to the permissions sheet. Both end in act, which performs the update and then
 * has the list read that one member again. Which sheet is open is held in three separate states,
 * and null means closed.
 */
import { useState } from 'react';
import { groupMemberName } from '@/im/model/groups/groupMembers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { GroupManagementCapability } from '@/im/requests/groups/managementCapabilities';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import type { GroupMemberActionRequest } from '../../members/groupMemberAction';
import { NativeImGroupMemberActionSheet } from '../../members/NativeImGroupMemberActionSheet';
import { GroupMemberTitlesSheet } from '../../titles/GroupMemberTitlesSheet';
import { GroupAdministratorPermissionsSheet } from '../rules/GroupAdministratorPermissionsSheet';
import type { GroupDetails } from '../useGroupDetails';
import type { MembersSheetMode } from './memberActions';
import { NativeImGroupMembersSheet } from './NativeImGroupMembersSheet';
import { useNativeImGroupMemberPages } from './useNativeImGroupMemberPages';

interface ManagedMembersProps {
  mode: MembersSheetMode;
  details: GroupDetails;
  group: ImGroupRecord;
}

/** The list of members, and what is asked before something is done about one of them. */
export function ManagedMembers({ mode, details, group }: ManagedMembersProps) {
  const { settings, viewer, profiles } = details;
  const { rights, busy, verified, error, updateMember } = settings;
  // Held here because both the search field and the page loading need it.
  const [query, setQuery] = useState('');
  const pages = useNativeImGroupMemberPages(group.id, true, query, useNativeImAccountKey());
  const [pending, setPending] = useState<GroupMemberActionRequest | null>(null);
  // A copy from the moment of the press; unlike the appointed member, it isn't looked up in the
  // list again.
  const [titled, setTitled] = useState<{ member: ImGroupMember; name: string } | null>(null);
  /** Whose rights are being chosen. */
  const [appointed, setAppointed] = useState<GroupMemberActionRequest | null>(null);
  // Worked out on each draw, so once act has had the row read again, the open permissions sheet
  // gets the new member.
  const administrator = appointed && asListed(appointed, pages.members);

  // The result goes back to the permissions sheet, which stays mounted until it calls onClose; the
  // plain confirmation ignores it.
  const act = async (
    request: GroupMemberActionRequest,
    minutes?: number,
    capabilities?: readonly GroupManagementCapability[],
  ) => {
    const isDone = await updateMember(request, minutes, capabilities);
    // Also after a failure, which may be due to what the row shows.
    await pages.readAgain(request.member.userId);
    return isDone;
  };
  // Closes the question before the update has an answer. A failure then shows as the error in the
  // list beneath.
  const confirm = (request: GroupMemberActionRequest, minutes?: number) => {
    setPending(null);
    void act(request, minutes);
  };
  // Making someone an admin needs rights to be chosen first. Taking the role away, muting and
  // removing need only a yes.
  const ask = (request: GroupMemberActionRequest) =>
    request.action === 'role' && request.member.role !== 'admin'
      ? setAppointed(request)
      : setPending(request);
  // In the admins list, pressing an admin edits their rights, provided the viewer may manage
  // administrators. In all other cases, also when the id isn't among the loaded members, the
  // member's details open.
  const open = (userId: string) => {
    const member = pages.members.find((one) => one.userId === userId);
    const hasRights = mode === 'admins' && member?.role === 'admin';
    if (!member || !hasRights || !rights.canManageAdministrators) return details.openMember(userId);
    const name = groupMemberName(member, profiles.get(userId), '');
    // Set directly and not through ask, which would take a 'role' request for someone who is
    // already an admin as a removal.
    setAppointed({ action: 'role', member, name });
  };
  return (
    <>
      <NativeImGroupMembersSheet
        {...viewer}
        mode={mode}
        query={query}
        onQueryChange={setQuery}
        group={group}
        pages={pages}
        profiles={profiles}
        rights={rights}
        busy={busy || !verified}
        error={error}
        onClose={details.closeSheet}
        onMember={open}
        onAction={ask}
        onTitles={(member, name) => setTitled({ member, name })}
      />
      <NativeImGroupMemberActionSheet
        pending={pending}
        onClose={() => setPending(null)}
        onConfirm={confirm}
      />
      {administrator ? (
        <GroupAdministratorPermissionsSheet
          name={administrator.name}
          member={administrator.member}
          busy={busy}
          disabled={!verified}
          error={error}
          onClose={() => setAppointed(null)}
          onConfirm={(capabilities) => act(administrator, undefined, capabilities)}
        />
      ) : null}
      {titled ? (
        <GroupMemberTitlesSheet
          groupId={group.id}
          member={titled.member}
          actorRole={group.role}
          name={titled.name}
          onClose={() => setTitled(null)}
          onChanged={() => void pages.readAgain(titled.member.userId)}
        />
      ) : null}
    </>
  );
}

/** With the member as the list has them now: a first try may have gone through though its answer was lost. */
function asListed(
  request: GroupMemberActionRequest,
  members: readonly ImGroupMember[],
): GroupMemberActionRequest {
  // Someone no longer in the list, for example after a kick or when the window moved on, keeps the
  // member from the request, so the sheet doesn't vanish while in use.
  const listed = members.find(({ userId }) => userId === request.member.userId);
  return listed ? { ...request, member: listed } : request;
}
