import { isNonEmpty } from '@/im/model/fieldChecks';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';

const NAMES = ['groupNickname', 'displayName', 'nickname', 'userId'] as const;
const HANDLES = ['publicUid', 'socialHandle', 'userId'] as const;

/** How somebody is called, and what tells them from others of that name. */
export function channelMemberLabel(member: ImGroupMember): string {
  return [NAMES, HANDLES]
    .map((fields) => fields.map((field) => member[field]).find(isNonEmpty))
    .join(' · ');
}
