/*
 * Counts the changes that may alter what a user sees of a group's topics, so that work begun
 * earlier can tell whether it still holds. A caller captures a revision first and asks `current`
 * later; an invalidation raises a count for the present identity and only then tells the
 * listeners. That order matters, since a listener that captures anew must get the new revision.
 * Counts belong to one identity object, so a change of user ends all earlier captures as well.
 */
import {
  getImRequestIdentitySnapshot,
  type ImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { createSignal } from '@/platform/signal/createSignal';

/** By group. What a user may see of topics hangs on both. */
interface TopicRevisions {
  /** Tells identities apart. */
  readonly index: number;
  readonly access: Map<string, number>;
  /** Of the titles that the group gives its members. */
  readonly titles: Map<string, number>;
}

interface TopicAccessCapture {
  readonly revision: string;
  /** Whether nothing has changed since, for the same user. */
  readonly current: () => boolean;
}

interface Audience {
  readonly mode: string;
  readonly titleIds: readonly string[];
}

interface TopicAuthority {
  readonly membersCanViewProfiles?: boolean;
  readonly canRead: boolean;
  readonly canPost: boolean;
  readonly template: string;
  readonly status: string;
  readonly access: { readonly read: Audience; readonly post: Audience };
}

/**
 * Held weakly, so the counts of an identity can go once nobody refers to it any more.
 */
const revisions = new WeakMap<ImRequestIdentity, TopicRevisions>();
const groupListeners = new Map<string, Set<() => void>>();
const accessChanges = createSignal<[groupId: string]>();
const titleChanges = createSignal<[groupId: string]>();
let identities = 0;

/** Changes with whatever decides about the topics of the group, and with `extra`. */
export function groupTopicAccessRevision(
  identity: ImRequestIdentity,
  groupId: string,
  extra: string | number = 0,
): string {
  const { index, access, titles } = revisionsOf(identity);
  // For example `2:1:0:5`: the second identity, access changed once, titles never, and 5 as the
  // extra part. Any change gives another string.
  return [index, access.get(groupId) ?? 0, titles.get(groupId) ?? 0, extra].join(':');
}

export function captureGroupTopicAccess(
  groupId: string,
  extraRevision?: () => string | number,
): TopicAccessCapture {
  const identity = getImRequestIdentitySnapshot();
  // Asks for the extra part at each check, so a change there ends the capture, too.
  const read = () => groupTopicAccessRevision(identity, groupId, extraRevision?.());
  const revision = read();
  return { revision, current: () => isCurrentUser(identity) && read() === revision };
}

/** The same for all groups at once. */
export function captureGroupTopicAccessRevisions(): {
  readonly isCurrent: (groupId: string) => boolean;
} {
  const identity = getImRequestIdentitySnapshot();
  const { access, titles } = revisionsOf(identity);
  // Copies, because `raise` changes the held maps in place and a comparison with them would always
  // match.
  const captured = { access: new Map(access), titles: new Map(titles) };
  return {
    // A group without changes has no count on either side, which is equal. Its first change makes
    // that 1 and ends the capture for this group alone.
    isCurrent: (groupId) =>
      isCurrentUser(identity) &&
      access.get(groupId) === captured.access.get(groupId) &&
      titles.get(groupId) === captured.titles.get(groupId),
  };
}

export function invalidateGroupTopicAccess(groupId: string): void {
  raise(revisionsOf(getImRequestIdentitySnapshot()).access, groupId);
  // Goes through a copy, as a listener may subscribe or unsubscribe while it runs.
  for (const listener of [...(groupListeners.get(groupId) ?? [])]) listener();
  accessChanges.emit(groupId);
}

/**
 * Tells of `invalidateGroupTopicAccess` only. Whoever needs changed titles as well has to listen
 * to one of the signals.
 */
export function subscribeGroupTopicAccess(groupId: string, listener: () => void): () => void {
  const listeners = groupListeners.get(groupId) ?? new Set();
  groupListeners.set(groupId, listeners);
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    // The set may have been replaced: once it is empty it leaves the map, and the next listener
    // starts a new one. Calling an old end function again must not remove that.
    if (listeners.size === 0 && groupListeners.get(groupId) === listeners) {
      groupListeners.delete(groupId);
    }
  };
}

/** Tells of changed titles, too. */
export const subscribeAllGroupTopicAccess = accessChanges.subscribe;

export function groupTitleCatalogRevision(identity: ImRequestIdentity, groupId: string): number {
  // Looks without `revisionsOf`, so that merely asking makes no entry for the identity.
  return revisions.get(identity)?.titles.get(groupId) ?? 0;
}

export function invalidateGroupTitleCatalog(groupId: string): void {
  const identity = getImRequestIdentitySnapshot();
  // Without a user there is nobody whose titles could have changed, so nothing is counted or told.
  if (!identity.uid) return;
  raise(revisionsOf(identity).titles, groupId);
  accessChanges.emit(groupId);
  titleChanges.emit(groupId);
}

export const subscribeGroupTitleCatalog = titleChanges.subscribe;

/** Whether the change of a topic may let somebody in, or keep somebody out. */
export function groupTopicAuthorityChanged(before: TopicAuthority, after: TopicAuthority): boolean {
  const fields = ['canRead', 'canPost', 'template', 'status'] as const;
  // A missing `membersCanViewProfiles` counts as false, so a topic that merely leaves it out has
  // not changed.
  return (
    Boolean(before.membersCanViewProfiles) !== Boolean(after.membersCanViewProfiles) ||
    fields.some((field) => before[field] !== after[field]) ||
    isOtherAudience(before.access.read, after.access.read) ||
    isOtherAudience(before.access.post, after.access.post)
  );
}

/**
 * The order of the titles doesn't matter: `a, b` and `b, a` are the same audience. With equal
 * lengths one direction is enough, provided that no list names a title twice.
 */
function isOtherAudience(one: Audience, other: Audience): boolean {
  return (
    one.mode !== other.mode ||
    one.titleIds.length !== other.titleIds.length ||
    one.titleIds.some((id) => !other.titleIds.includes(id))
  );
}

function revisionsOf(identity: ImRequestIdentity): TopicRevisions {
  const held = revisions.get(identity);
  if (held) return held;
  // A new identity starts with all counts at zero, like the one before it. Its own index keeps
  // their revisions from being equal.
  identities += 1;
  const created = { index: identities, access: new Map(), titles: new Map() };
  revisions.set(identity, created);
  return created;
}

function isCurrentUser(identity: ImRequestIdentity): boolean {
  // Compares the object itself, so signing in again as the same user can count as a change if it
  // makes a new snapshot.
  return Boolean(identity.uid) && identity === getImRequestIdentitySnapshot();
}

function raise(counts: Map<string, number>, groupId: string): void {
  counts.set(groupId, (counts.get(groupId) ?? 0) + 1);
}
