/*
 * Answers whether a member may be muted, removed or given another role, at two moments.
 * `mayChangeMember` joins the general member permissions with the viewer's rights before something
 * is sent, and `isStillChangeable` compares fresh records with what was shown. Both take their
 * permissions from the same helper.
 */
import { type ImGroupRole, nativeImMemberPermissions } from '@/im/model/memberPermissions';
import type { ImRecord } from '@/im/requests/answers';
import type { GroupMemberActionRequest } from '../members/groupMemberAction';
import type { GroupRights } from './groupRights';

interface MemberQuestion {
  readonly group: ImRecord;
  readonly isPlatformAdmin: boolean;
  readonly currentUserId: string;
  readonly member: ImRecord & { readonly userId: string };
}

/**
 * Renames the fields for the permission model and treats a member without a role as an ordinary
 * one.
 */
function permissionsOver({ group, member, ...question }: MemberQuestion) {
  return nativeImMemberPermissions({
    group,
    ...question,
    targetUserId: member.userId,
    targetRole: (member.role ?? 'member') as ImGroupRole,
  });
}

/** Whether the action is offered, by what the page shows. */
export function mayChangeMember(
  action: GroupMemberActionRequest['action'],
  rights: GroupRights,
  question: MemberQuestion,
): boolean {
  const { canManageRole, canMute, canKick } = permissionsOver(question);
  switch (action) {
    case 'role':
      return canManageRole && rights.canManageAdministrators;
    case 'mute':
      return canMute && rights.canManageContent;
    case 'kick':
      return canKick && rights.canManageMembers;
  }
}

/** Whether it still makes sense, by what the service has just told of both people. */
export function isStillChangeable(
  { action, member: shown }: GroupMemberActionRequest,
  question: MemberQuestion,
): boolean {
  const { canManageRole, canMute, canKick } = permissionsOver(question);
  const { group, member } = question;
  switch (action) {
    case 'role':
      // A role may have been changed by somebody else meanwhile. As the update goes by the old
      // role, it must still be the one that was shown.
      return canManageRole && group.role === 'owner' && member.role === shown.role;
    case 'mute':
      // Compared as plain booleans, so a missing `muted` and `false` count as the same.
      return canMute && (member.muted === true) === (shown.muted === true);
    case 'kick':
      return canKick;
  }
}
