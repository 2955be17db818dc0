/*
 * Draws a group member as an entry of the mention list, from the membership record and a profile
 * that may be missing. The name on the row is also the one handed to onPress.
 */
import { groupMemberName, groupMemberPortraitUri } from '@/im/model/groups/groupMembers';
import type { MentionCandidate } from '@/im/model/mentionDraft';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { MentionRow } from './MentionRow';

interface MentionedMemberRowProps {
  member: ImGroupMember;
  profile: ImRecord | undefined;
  onPress: (candidate: MentionCandidate) => void;
}

export function MentionedMemberRow({ member, profile, onPress }: MentionedMemberRowProps) {
  const { userId } = member;
  const name = groupMemberName(member, profile, userId);
  // The membership record wins and the profile fills its gaps; an empty text counts as a gap,
  // hence || and not ??.
  const either = (field: string) => recordText(member, field) || recordText(profile, field);
  const avatar = (
    <ImAvatar
      kind="user"
      name={name}
      uri={groupMemberPortraitUri(member, profile)}
      frameKey={either('selectedAvatarFrame') || undefined}
      fallbackAddress={either('address')}
      size={32}
    />
  );
  // Below the name stands the handle, else the member's address, else the user id.
  return (
    <MentionRow
      icon={avatar}
      title={name}
      detail={either('socialHandle') || recordText(member, 'address') || userId}
      onPress={() => onPress({ userId, name })}
    />
  );
}
