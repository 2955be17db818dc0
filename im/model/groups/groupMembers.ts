/*
 * Ranks, searches and names the members of a group. Both orders go through sortByRank, which works
 * on a copy; the role key of a member decides the rank in one of them and also who counts as a
 * manager. Records hold values of unknown type, so texts are read through textIn, which turns a
 * missing or mistyped field into an empty string, and the name and the portrait then fall through
 * to their next source.
 */
import '@/ui/i18n/messages/messageCards';
import { getImPublicUid } from '../imQrCode';
import { personName } from '../personName';

type PersonRecord = Readonly<Record<string, unknown>>;

interface MemberRecord extends PersonRecord {
  readonly userId: string;
}

type Profiles = ReadonlyMap<string, PersonRecord>;
type RoleKey = 'social.groupOwner' | 'imProfile.platformAdmin' | 'social.groupAdmin';

const MEMBER_NAMES = ['groupNickname', 'displayName', 'nickname'] as const;
const SEARCHED_OF_MEMBER = [...MEMBER_NAMES, 'socialHandle', 'address'] as const;
const SEARCHED_OF_PROFILE = ['name', 'nickname', 'socialHandle', 'address'] as const;
const MIN_QUERY = 2;
const MAX_QUERY = 64;

/** What a member is in the group; undefined for one of many. */
export function groupMemberRoleKey(
  { role, official }: MemberRecord,
  showsOfficial: boolean,
): RoleKey | undefined {
  // The owner is tested first, so an official account that owns the group is shown as its owner.
  if (role === 'owner') return 'social.groupOwner';
  if (showsOfficial && official === true) return 'imProfile.platformAdmin';
  return role === 'admin' ? 'social.groupAdmin' : undefined;
}

export function orderGroupMembers<T extends MemberRecord>(
  members: readonly T[],
  showsOfficial: boolean,
): T[] {
  // The undefined at the end is the rank of ordinary members. Without it indexOf would give -1 and
  // put them before the owner.
  const order = ['social.groupOwner', 'imProfile.platformAdmin', 'social.groupAdmin', undefined];
  return sortByRank(members, (member) => order.indexOf(groupMemberRoleKey(member, showsOfficial)));
}

/** As a list of members shows them: the user first, and official accounts before the owner. */
export function orderGroupMemberPage<T extends MemberRecord>(
  members: readonly T[],
  currentUserId: string,
): T[] {
  return sortByRank(members, ({ userId, official, role }) => {
    // The first true mark is the rank: an official owner gets 1, not 2, and somebody without a
    // mark gets 4, the length of the list.
    const marks = [userId === currentUserId, official === true, role === 'owner', role === 'admin'];
    return marks.includes(true) ? marks.indexOf(true) : marks.length;
  });
}

/** Those who run the group. */
export function groupManagers<T extends MemberRecord>(
  members: readonly T[],
  showsOfficial: boolean,
): T[] {
  // Ordinary members have no role key and drop out. With showsOfficial an official account stays
  // in, even if its role is member.
  return orderGroupMembers(members, showsOfficial).filter((member) =>
    groupMemberRoleKey(member, showsOfficial),
  );
}

export function findGroupMembers<T extends MemberRecord>(
  members: readonly T[],
  query: string,
  profiles?: Profiles,
): readonly T[] {
  const sought = query.trim().toLocaleLowerCase();
  // The caller gets its own array back here, but a new one after a search.
  if (!sought) return members;
  return members.filter((member) => {
    const profile = profiles?.get(member.userId);
    const texts = [
      ...SEARCHED_OF_MEMBER.map((field) => textIn(member, field)),
      ...SEARCHED_OF_PROFILE.map((field) => textIn(profile, field)),
      getImPublicUid(member, profile),
    ];
    // Texts are compared one at a time, so a query can't match across the end of one field and the
    // start of the next.
    return texts.some((text) => text.toLocaleLowerCase().includes(sought));
  });
}

/** Whether a search box may send it. */
export function isValidGroupMemberSearchQuery(query: string): boolean {
  const sought = query.trim();
  if (!sought) return true;
  // Array.from splits by code point, so an emoji of two UTF-16 units counts once. The leading @ is
  // left out of the minimum but counts towards the maximum: @ with 64 letters makes 65 and is too
  // long.
  const isLongEnough = Array.from(sought.replace(/^@/, '')).length >= MIN_QUERY;
  return isLongEnough && Array.from(sought).length <= MAX_QUERY;
}

/** What the group calls somebody: never the user's own remark, as it may go out in a message. */
export function groupMemberName(
  member: MemberRecord,
  profile: PersonRecord | undefined,
  fallback: string,
): string {
  // The sources are joined by || because textIn gives an empty string for a missing text, which ??
  // would accept as a name. The member's record goes before the profile, except for the address.
  return (
    MEMBER_NAMES.map((field) => textIn(member, field)).find(Boolean) ||
    personName(profile) ||
    getImPublicUid(member) ||
    getImPublicUid(profile) ||
    textIn(profile, 'address') ||
    textIn(member, 'address') ||
    fallback
  );
}

export function groupMemberPortraitUri(
  member: MemberRecord,
  profile: PersonRecord | undefined,
): string | undefined {
  return textIn(profile, 'portraitUri') || textIn(member, 'portraitUri') || undefined;
}

/**
 * The sort is stable, so members of one rank keep the order in which they came.
 */
function sortByRank<T>(members: readonly T[], rankOf: (member: T) => number): T[] {
  return [...members].sort((one, other) => rankOf(one) - rankOf(other));
}

function textIn(record: PersonRecord | undefined, field: string): string {
  const value = record?.[field];
  return typeof value === 'string' ? value : '';
}
