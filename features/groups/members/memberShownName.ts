import type { GroupMemberRecord } from '@/im/model/groups/memberPermissions';
import { getImPublicUid } from '@/im/model/imQrCode';
import { recordText } from '../../messaging-kit/recordText';

const NAMES = ['groupNickname', 'displayName', 'nickname'];

/** Empty for somebody of whom nothing is known; a mention names nobody by their address. */
export function memberShownName(member: GroupMemberRecord, withAddress = true): string {
  const fields = withAddress ? [...NAMES, 'address'] : NAMES;
  return fields.map((field) => recordText(member, field)).find(Boolean) ?? getImPublicUid(member);
}
