import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import type { GroupMemberActionRequest } from '../../members/groupMemberAction';
import type { GroupRights } from '../groupRights';
import { mayChangeMember } from '../memberChange';

export type MembersSheetMode = 'all' | 'admins' | 'remove';

export interface MemberViewer {
  readonly currentUserId: string;
  readonly isPlatformAdmin: boolean;
}

const ACTION_OF_MODE = { all: 'mute', admins: 'role', remove: 'kick' } as const;

/** What the list offers for a member: one thing in each mode; undefined where the user may not do it. */
export function findMemberAction(
  mode: MembersSheetMode,
  group: ImGroupRecord,
  rights: GroupRights,
  viewer: MemberViewer,
  member: ImGroupMember,
): GroupMemberActionRequest['action'] | undefined {
  const action = ACTION_OF_MODE[mode];
  return mayChangeMember(action, rights, { ...viewer, group, member }) ? action : undefined;
}

/** The owner gives titles to everybody, administrators to all but the owner. */
export function mayGiveTitles(group: ImGroupRecord, member: ImGroupMember): boolean {
  return group.role === 'owner' || (group.role === 'admin' && member.role !== 'owner');
}
