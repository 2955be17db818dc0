/*
 * Shapes a group into the plain objects that clients get: a full view for one of its members,
 * built on top of a short view that needs no member at all.
 */
import type { Person } from '../people/People';
import type { Group } from './Group';

/** A group as one of its members gets it. */
export function describeGroup(group: Group, { userId }: Person, now: number) {
  // Role and preferences come from this person's own membership, so remark and savedToContacts can
  // differ between two members of the same group.
  const { role, preferences, joinedAt } = group.requireMember(userId);
  return {
    ...describeShortly(group),
    id: group.id,
    announcement: group.announcement,
    readOnly: group.terms.readOnly,
    official: group.terms.official,
    managed: true,
    role,
    remark: preferences.remark,
    savedToContacts: preferences.savedToContacts,
    canSendMessages: group.canWrite(userId, now),
    createdAt: new Date(group.createdAt).toISOString(),
    joinedAt: new Date(joinedAt).toISOString(),
  };
}

/** What anybody may know of it. */
export function describeShortly({ number, terms, portraitUri, members, memberLimit }: Group) {
  const { name, visibility, joinPolicy } = terms;
  return {
    groupNo: number,
    name,
    portraitUri,
    visibility,
    joinPolicy,
    memberCount: members.size,
    memberLimit,
  };
}
