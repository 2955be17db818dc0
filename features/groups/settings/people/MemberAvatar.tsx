/*
 * Fills the general avatar from two records about one person, the group member and the profile,
 * where the profile may be absent.
 */
import { groupMemberPortraitUri } from '@/im/model/groups/groupMembers';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import { recordText } from '../../../messaging-kit/recordText';

interface MemberAvatarProps {
  member: ImGroupMember;
  profile: ImRecord | undefined;
  name: string;
  /** Null while nobody knows. */
  online: boolean | null;
  size: number;
  borderRadius?: number;
}

export function MemberAvatar({ member, profile, online, ...look }: MemberAvatarProps) {
  // The member's value wins, and an empty one gives way to the profile's. If both are empty, the
  // callers below turn "" into undefined.
  const read = (field: string) => recordText(member, field) || recordText(profile, field);
  return (
    <ImAvatar
      {...look}
      userId={member.userId}
      uri={groupMemberPortraitUri(member, profile)}
      fallbackAddress={read('address') || undefined}
      frameKey={read('selectedAvatarFrame') || undefined}
      online={online ?? undefined}
    />
  );
}
