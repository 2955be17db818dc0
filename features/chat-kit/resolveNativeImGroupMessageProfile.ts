/*
 * Merges a person's profile with their group membership into the record shown beside a message.
 * The group's own names come before those of the profile, and the user id is the last resort for a
 * name.
 */
import { groupMemberPortraitUri } from '@/im/model/groups/groupMembers';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { recordText } from '../messaging-kit/recordText';

interface Resolved {
  readonly profile: ImRecord | undefined;
  readonly result: ImRecord;
}

/**
 * Held by the member object itself, so an entry can go once that record is no longer used. It
 * keeps the latest profile alone: another profile object, even with equal contents, builds a new
 * result.
 */
const known = new WeakMap<ImGroupMember, Resolved>();

/** Somebody's profile as the group knows them; the same record for the same two, so that rows stay as drawn. */
export function resolveNativeImGroupMessageProfile(
  profile: ImRecord | undefined,
  member: ImGroupMember | undefined,
): ImRecord | undefined {
  if (!member) return profile;
  const held = known.get(member);
  if (held && held.profile === profile) return held.result;
  const nickname = recordText(member, 'nickname');
  const result = {
    name:
      recordText(member, 'displayName') || nickname || recordText(profile, 'name') || member.userId,
    nickname: nickname || recordText(profile, 'nickname') || undefined,
    portraitUri: groupMemberPortraitUri(member, profile),
    selectedAvatarFrame: member.selectedAvatarFrame ?? profile?.selectedAvatarFrame,
  };
  known.set(member, { profile, result });
  return result;
}
