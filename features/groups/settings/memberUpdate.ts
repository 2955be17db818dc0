/*
 * Builds the function that changes one group member for the settings page. A request first has to
 * pass the rights known to the page, and then, inside `page.write`, the service is asked for both
 * the viewer and the member. If they still fit what was shown, `send` makes the change and renews
 * the cached data. The result is false when a check stops the request before the write, and
 * otherwise whatever `page.write` gives.
 */
import '@/ui/i18n/messages/groupSettings';
import {
  kickImGroupMember,
  updateImGroupMemberMute,
  updateImGroupMemberRole,
} from '@/im/requests/groups/groups';
import {
  type GroupManagementCapability,
  isGroupManagementCapabilities,
} from '@/im/requests/groups/managementCapabilities';
import { listImSelectedGroupMembers } from '@/im/requests/groups/members';
import { invalidateGroupData, invalidateGroupMembership } from '@/im/session/groups/groupChanges';
import type { GroupMemberActionRequest } from '../members/groupMemberAction';
import type { GroupSettings } from './GroupSettings';
import type { GroupRights } from './groupRights';
import { isStillChangeable, mayChangeMember } from './memberChange';

type Capabilities = readonly GroupManagementCapability[];

/** Mutes, frees, appoints or sends away a member who is still as they were shown. */
export function createMemberUpdate(page: GroupSettings, readRights: () => Promise<GroupRights>) {
  const { groupId, membershipScope, readState } = page.ports;
  const { requireCurrent } = page;
  // Handed to the requests, so that they can tell whether the page is still the current one.
  const scope = { requireCurrent };

  async function send(
    { action, member }: GroupMemberActionRequest,
    minutes: number,
    capabilities: Capabilities | undefined,
  ): Promise<void> {
    const { userId, role, muted } = member;
    if (action === 'role') {
      // Without capabilities the role is switched: a 'member' becomes 'admin' and an 'admin'
      // becomes 'member'. With capabilities the result is 'admin' either way, which is how an
      // administrator's capabilities are changed without a demotion.
      const next = capabilities || role !== 'admin' ? 'admin' : 'member';
      await updateImGroupMemberRole(groupId, userId, next, capabilities);
      // A role change outdates the data about members and access, and returns without the refresh
      // that follows a mute or a removal.
      invalidateGroupData(membershipScope, ['members', 'access'], [userId]);
      return;
    }
    if (action === 'kick') await kickImGroupMember(groupId, userId, scope);
    else if (muted === true) await updateImGroupMemberMute(groupId, userId, false, 0, scope);
    else await updateImGroupMemberMute(groupId, userId, true, minutes, scope);
    // Checked after the request, so a page that is no longer current doesn't go on to invalidate
    // and refresh.
    requireCurrent();
    invalidateGroupMembership(membershipScope);
    await readState().refresh({ background: true });
  }

  /** `capabilities` make somebody an administrator, or change what one may do. */
  return async (
    request: GroupMemberActionRequest,
    minutes = 0,
    capabilities?: Capabilities,
  ): Promise<boolean> => {
    const { group } = page.getState();
    const { payload } = readState();
    // Leaving the capabilities out is valid, but an empty list isn't: an array is truthy even when
    // empty, so `send` would take it as a wish for an administrator without capabilities.
    const areValid =
      capabilities === undefined ||
      (isGroupManagementCapabilities(capabilities) && capabilities.length > 0);
    if (!group || !payload || !areValid) return false;
    const { action, member } = request;
    const viewer = {
      isPlatformAdmin: payload.permissions.isAdmin === true,
      currentUserId: payload.userId,
    };
    const rights = await readRights();
    // Goes by the records on the page and turns a hopeless request away before the write begins.
    if (!mayChangeMember(action, rights, { ...viewer, group, member })) return false;

    return page.write('native_im_group_member', async () => {
      const ids = [payload.userId, member.userId];
      const told = await listImSelectedGroupMembers(groupId, ids, scope);
      requireCurrent();
      // Looked up by id, so the order of the answer doesn't matter. Whoever is missing from it
      // comes out as undefined.
      const [own, fresh] = ids.map((id) => told.find(({ userId }) => userId === id));
      // Both must still be in the group, and the viewer's role is taken from the fresh answer, so
      // somebody demoted meanwhile is judged by the new role.
      const isSame =
        own &&
        fresh &&
        isStillChangeable(request, {
          ...viewer,
          group: { ...group, role: own.role },
          member: fresh,
        });
      // The message is a translation key, not a sentence.
      if (!isSame) throw new Error('social.groupMemberChanged');
      // Passes the fresh record on, because `send` reads `role` and `muted` from it to choose the
      // direction of the change.
      await send({ ...request, member: fresh }, minutes, capabilities);
    });
  };
}
