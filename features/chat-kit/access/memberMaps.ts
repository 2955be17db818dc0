import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { recordText } from '../../messaging-kit/recordText';

export interface MemberMaps {
  readonly membersById: ReadonlyMap<string, ImGroupMember>;
  /** What the group calls them; without those who have no name of their own there. */
  readonly memberNames: ReadonlyMap<string, string>;
}

export function mapMembers(members: readonly ImGroupMember[]): MemberMaps {
  const names = members.map(
    (member) => [member.userId, recordText(member, 'displayName')] as const,
  );
  return {
    membersById: new Map(members.map((member) => [member.userId, member])),
    memberNames: new Map(names.filter(([, name]) => name !== '')),
  };
}
