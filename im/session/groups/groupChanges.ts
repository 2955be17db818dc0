/*
 * Turns notices about groups, and changes made in the app, into emptied caches and published
 * changes. `applyNativeImGroupCacheEvent` sorts a notice into one of three effects: topic access
 * alone, the user's whole membership, or just the group's data. The two exported `invalidate`
 * functions touch the caches first and publish last, so that a subscriber who reads at once
 * doesn't meet the old entries. Caches and subscribers share the scope string as their key, and
 * `readScope` takes it apart again.
 */
import type { ImTransportMessage } from '@/im/model/transportMessage';
import {
  type GroupMemberSnapshot,
  groupChatDetailsCache,
  groupChatInfoCache,
  groupChatMembersCache,
  groupLiveEligibilityCache,
  invalidateGroupChatAccess,
} from '../caches/chatAccessCaches';
import { invalidateGroupTitleCatalog, invalidateGroupTopicAccess } from '../topics/topicAccess';
import { readGroupEvent } from './groupEvent';
import {
  type GroupDataChange,
  type GroupResource,
  groupRevisionKey,
  publishGroupData,
  publishGroupMembership,
} from './groupRevisions';

const OF_DETAILS: readonly GroupResource[] = ['info', 'announcements', 'preferences'];
const OF_MEMBERS: readonly GroupResource[] = ['members', 'access'];
const PROFILE_RESOURCES: readonly GroupResource[] = ['members', 'access', 'channels'];
const MAX_SEEN_CHANGES = 512;

const seenChanges = new Set<string>();

/** Names the user's membership of a group in caches and revisions. */
export function groupMembershipScope(generation: number, userId: string, groupId: string): string {
  // Scopes are compared as strings, so the order of the parts matters, and `readScope` relies on
  // it, too. User "me" in group "g1" at generation 1 gives `[1,"me","g1"]`; the quoting keeps ids
  // apart whatever characters they contain.
  return JSON.stringify([generation, userId, groupId]);
}

/** After a change of the group that leaves the user's own membership as it was. */
export function invalidateGroupData(
  scope: string,
  resources: readonly GroupResource[] = OF_DETAILS,
  userIds: readonly string[] = [],
): void {
  const names = (some: readonly GroupResource[]) => some.some((one) => resources.includes(one));
  const isOfDetails = names(OF_DETAILS);
  const isOfMembers = names(OF_MEMBERS);
  // News that only concerns other members leaves the user's own access info valid. `['members']`
  // with `['you']` spares it, while the same without names doesn't, since the user may be meant.
  if (isOfDetails || (isOfMembers && !isOnlyOfOthers(userIds, readScope(scope).userId))) {
    groupChatInfoCache.invalidate(scope);
  }
  if (isOfDetails || isOfMembers) groupChatDetailsCache.invalidate(scope);
  // Named users expire even if the resources speak only of "info".
  if (isOfMembers || userIds.length > 0) invalidateMembers(scope, userIds);
  publishGroupData({ scope, resources, accessChanged: false, userIds });
}

/** After a change by which the user may have lost or gained something in the group. */
export function invalidateGroupMembership(scope: string, userIds: readonly string[] = []): void {
  const { groupId } = readScope(scope);
  invalidateGroupTitleCatalog(groupId);
  invalidateGroupTopicAccess(groupId);
  invalidateGroupChatAccess(scope);
  // Deleted, where a mere change of data only invalidates: what was read under the old membership
  // must not be shown under the new one.
  groupChatDetailsCache.delete(scope);
  groupLiveEligibilityCache.delete(scope);
  publishGroupMembership(scope, userIds);
}

/** Takes every message that comes, and acts on notices about groups. */
export function applyNativeImGroupCacheEvent(
  message: ImTransportMessage,
  generation: number,
  userId: string,
): void {
  const event = readGroupEvent(message);
  if (!event) return;
  const scope = groupMembershipScope(generation, userId, event.groupId);
  if (event.kind === 'topics') {
    invalidateGroupTopicAccess(event.groupId);
  } else if (event.kind === 'membership') {
    invalidateGroupMembership(scope);
  } else {
    const { changeId, resources, userIds } = event;
    // The id is remembered per scope, so one change told for two groups counts in both. A notice
    // without an id is acted on each time it comes.
    if (changeId && !isFirstSight(`${groupRevisionKey(scope)}:${changeId}`)) return;
    const isOfMembers = OF_MEMBERS.some((resource) => resources.includes(resource));
    // A change of members that names the user, or names nobody, may have touched the user's own
    // rights and is treated as a change of membership.
    if (isOfMembers && !isOnlyOfOthers(userIds, userId)) invalidateGroupMembership(scope, userIds);
    else invalidateGroupData(scope, resources, userIds);
  }
}

/** The group whose members, titles or topics a notice concerns. */
export function groupMembershipEventTarget(message: ImTransportMessage): string | undefined {
  const event = readGroupEvent(message);
  // A message that is no group notice gives undefined, as "data" does.
  return event?.kind === 'data' ? undefined : event?.groupId;
}

/** Whether what is shown of the member may have changed. */
export function groupDataAffectsMemberProfile(
  { scope, resources, userIds }: GroupDataChange,
  ownUserId: string,
  memberUserId: string,
  groupId?: string,
): boolean {
  const owner = readScope(scope);
  // Without a `groupId` a change in any group of this user counts.
  if (owner.userId !== ownUserId || (groupId && owner.groupId !== groupId)) return false;
  const isOfMember = PROFILE_RESOURCES.some((resource) => resources.includes(resource));
  const isOfSomebody = resources.includes('info') && userIds.length > 0;
  if (!isOfMember && !isOfSomebody) return false;
  // A change that names the user counts for every member's profile, as the user's own rights may
  // decide what it shows. If only "you" is named, the profile of "them" is unaffected.
  return userIds.length === 0 || userIds.includes(memberUserId) || userIds.includes(ownUserId);
}

/** Of the named members only what is known of them becomes stale. */
function invalidateMembers(scope: string, userIds: readonly string[]): void {
  // The members stay listed; only the coverage of those named runs out, so the others needn't be
  // read again.
  const expire = (snapshot: GroupMemberSnapshot) => ({
    ...snapshot,
    coverage: snapshot.coverage.map((entry) =>
      userIds.includes(entry.userId) ? { ...entry, expiresAt: 0 } : entry,
    ),
  });
  // Without names there is no telling whom the change concerns, so no updater is given and the
  // entry as a whole is invalidated.
  groupChatMembersCache.invalidate(scope, userIds.length > 0 ? expire : undefined);
}

function isOnlyOfOthers(userIds: readonly string[], ownUserId: string): boolean {
  // An empty list means that nobody was named, not that nobody is concerned, so it gives false.
  return userIds.length > 0 && !userIds.includes(ownUserId);
}

function isFirstSight(change: string): boolean {
  if (seenChanges.has(change)) return false;
  seenChanges.add(change);
  // A Set goes through its entries in the order they were added, so the first is the oldest. The
  // 513th id pushes out the first, which would count as new if it were told again.
  const [oldest] = seenChanges;
  if (seenChanges.size > MAX_SEEN_CHANGES && oldest) seenChanges.delete(oldest);
  return true;
}

function readScope(scope: string): { readonly userId: string; readonly groupId: string } {
  const [, userId, groupId] = JSON.parse(scope);
  return { userId, groupId };
}
