/*
 * Builds the chat list from conversation records and the user's groups. Records are first merged
 * by key while hidden keys are noted, then groups without a row get an empty one, and the sort
 * comes last. The empty rows depend on both collections, so they can't be added before all records
 * are read.
 */
import { conversationKey } from './conversationKey';
import type { NativeImConversation } from './nativeImConversation';
import {
  hasTopicProjection,
  nativeImTopicProjection,
  withTopicProjection,
} from './topicProjection';

interface JoinedGroup {
  readonly id: string;
  /** A date and time as text, where the service tells it. */
  readonly joinedAt?: unknown;
}

/** When the user joined each group, in milliseconds. */
type JoinTimes = ReadonlyMap<string, number>;

/** When somebody last wrote, be it in one of the group's topics; 0 when nobody has. */
export function nativeImConversationActivityTime(conversation: NativeImConversation): number {
  const { kind, latest, latestTopic } = conversation;
  const topicTime = kind === 'group' ? timeOrZero(latestTopic?.sentTime) : 0;
  return Math.max(timeOrZero(latest?.sentTime), topicTime);
}

/**
 * Missing, infinite, NaN and negative times become 0, which keeps NaN out of the sort's
 * subtraction.
 */
function timeOrZero(time: number | undefined): number {
  return time !== undefined && Number.isFinite(time) && time > 0 ? time : 0;
}

/** Pinned ones first, then by activity. With join times, joining a group counts as activity. */
export function sortNativeImConversations(
  conversations: Iterable<NativeImConversation>,
  joinTimes?: JoinTimes,
): readonly NativeImConversation[] {
  // The time is worked out once for each row, not again in each comparison.
  const rows = Array.from(conversations, (conversation) => {
    const { kind, targetId } = conversation;
    const joinTime = kind === 'group' ? (joinTimes?.get(targetId) ?? 0) : 0;
    const time = Math.max(nativeImConversationActivityTime(conversation), joinTime);
    return { conversation, time };
  });
  // A difference of 0 passes the decision on to the next criterion; the key comes last so that
  // ties keep a stable order whatever the input order was.
  rows.sort(
    (one, other) =>
      Number(other.conversation.pinned) - Number(one.conversation.pinned) ||
      other.time - one.time ||
      one.conversation.key.localeCompare(other.conversation.key),
  );
  return rows.map(({ conversation }) => conversation);
}

/**
 * The list as the user sees it: each conversation once, a row for each group even before anybody wrote
 * there, and neither groups that the user left nor what was hidden.
 */
export function mergeNativeImConversationList(
  conversations: readonly NativeImConversation[],
  groups: readonly JoinedGroup[],
  memberGroupIds?: ReadonlySet<string>,
): readonly NativeImConversation[] {
  // Without member ids, all given groups count as joined and no group counts as left.
  const joinedGroups = memberGroupIds
    ? groups.filter((group) => memberGroupIds.has(group.id))
    : groups;
  const joinTimes = readJoinTimes(joinedGroups);
  const held = new Map<string, NativeImConversation>();
  const hiddenKeys = new Set<string>();
  for (const conversation of conversations) {
    const { key, kind, targetId, hiddenAt } = conversation;
    const isGroup = kind === 'group';
    const isLeft = isGroup && memberGroupIds !== undefined && !memberGroupIds.has(targetId);
    if (isLeft && !conversation.hasLegacyHistory) continue;
    // A visible record wins over a hidden one with the same key in either order, because
    // `hiddenKeys` is only consulted for empty rows.
    if (hiddenAt === undefined) {
      const other = held.get(key);
      held.set(key, other ? mergeRecords(other, conversation) : conversation);
    } else if (!isGroup || (joinTimes.get(targetId) ?? 0) <= hiddenAt) {
      // A group comes here when the user joined no later than it was hidden; an unknown join time
      // counts as 0. After a later join the key isn't noted, so the group gets an empty row below
      // rather than its hidden record.
      hiddenKeys.add(key);
    }
  }
  for (const { id } of joinedGroups) {
    const key = conversationKey('group', id);
    if (!held.has(key) && !hiddenKeys.has(key)) held.set(key, emptyGroup(key, id));
  }
  return sortNativeImConversations(held.values(), joinTimes);
}

function readJoinTimes(groups: readonly JoinedGroup[]): JoinTimes {
  const times = new Map<string, number>();
  for (const { id, joinedAt } of groups) {
    // Text that is no date also gives NaN, and such a group is left out of the map instead of
    // getting a false time.
    const time = typeof joinedAt === 'string' ? Date.parse(joinedAt) : Number.NaN;
    if (!Number.isNaN(time)) times.set(id, time);
  }
  return times;
}

function emptyGroup(key: string, targetId: string): NativeImConversation {
  return { key, kind: 'group', targetId, unreadCount: 0, mentionCount: 0, pinned: false };
}

function mergeRecords(
  held: NativeImConversation,
  arriving: NativeImConversation,
): NativeImConversation {
  // The comparison is strict, so at equal times the held record stays the base.
  const isNewer = (arriving.latest?.sentTime ?? 0) > (held.latest?.sentTime ?? 0);
  const newer = isNewer ? arriving : held;
  // The newer record supplies the rest, but the counts take the larger value: 3 unread in one and
  // 2 mentions in the other give 3 and 2. The pin follows the held record even when the arriving
  // one is newer.
  const merged: NativeImConversation = {
    ...newer,
    unreadCount: Math.max(held.unreadCount, arriving.unreadCount),
    mentionCount: Math.max(held.mentionCount, arriving.mentionCount),
    pinned: held.pinned,
    hasLegacyHistory: held.hasLegacyHistory || arriving.hasLegacyHistory,
    raw: newer.raw ?? held.raw ?? arriving.raw,
  };
  if (held.kind !== 'group') return merged;
  // Topics come from the arriving record whenever it has them, whichever message is newer;
  // otherwise the held ones are carried over.
  const topics = nativeImTopicProjection(hasTopicProjection(arriving) ? arriving : held);
  return withTopicProjection(merged, topics);
}
