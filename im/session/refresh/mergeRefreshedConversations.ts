import {
  nativeImConversationActivityTime,
  sortNativeImConversations,
} from '../../model/conversationList';
import {
  preserveNativeImConversationReadState,
  preserveNativeImConversationRefresh,
} from '../../model/conversationRefresh';
import { isSameNativeImMessage } from '../../model/mergeMessages';
import type { NativeImConversation } from '../../model/nativeImConversation';
import { visibleRetiredImMessage } from '../../model/retiredUsers';
import { nativeImTopicProjection, withTopicProjection } from '../../model/topicProjection';
import { reconcileNativeImVisibleRead } from '../history/visibleRead';
import type { captureGroupTopicAccessRevisions } from '../topics/topicAccess';

type Conversations = readonly NativeImConversation[];
type TopicAccess = ReturnType<typeof captureGroupTopicAccessRevisions>;

interface Refresh {
  /** What the service has told. */
  readonly refreshed: Conversations;
  /** The list when the service was asked, by key. */
  readonly atStart: ReadonlyMap<string, NativeImConversation>;
  /** What the user might see of each group's topics then. */
  readonly topicAccess: TopicAccess;
  readonly retiredUserIds: ReadonlySet<string>;
}

/** Brings the list up to date. What changed here while the service was asked stays. */
export function mergeRefreshedConversations(held: Conversations, refresh: Refresh): Conversations {
  const { refreshed, retiredUserIds } = refresh;
  const heldByKey = new Map(held.map((conversation) => [conversation.key, conversation]));
  const refreshedKeys = new Set(refreshed.map(({ key }) => key));
  const others = held.filter(
    ({ key, kind, targetId }) =>
      !refreshedKeys.has(key) && !(kind === 'private' && retiredUserIds.has(targetId)),
  );
  const merged = refreshed.map((one) => mergeOne(one, heldByKey.get(one.key), refresh));
  return sortNativeImConversations([...others, ...merged]);
}

/** What is told of a group's topics counts only for who may still see them. */
export function fenceNativeImTopicProjectionRefresh(
  refreshed: NativeImConversation,
  current: NativeImConversation | undefined,
  topicAccess: TopicAccess,
): NativeImConversation {
  const isAllowed = refreshed.kind === 'private' || topicAccess.isCurrent(refreshed.targetId);
  return isAllowed ? refreshed : withTopicProjection(refreshed, nativeImTopicProjection(current));
}

function mergeOne(
  refreshed: NativeImConversation,
  current: NativeImConversation | undefined,
  { atStart, topicAccess, retiredUserIds }: Refresh,
): NativeImConversation {
  const fenced = fenceNativeImTopicProjectionRefresh(refreshed, current, topicAccess);
  if (!current) return fenced;
  const areTopicsCurrent = topicAccess.isCurrent(refreshed.targetId);
  const start = atStart.get(refreshed.key);
  const preserved = preserveNativeImConversationRefresh(fenced, current, start, areTopicsCurrent);
  if (preserved === current) return current;
  const next = {
    ...preserveNativeImConversationReadState(preserved, current),
    ...reconcileNativeImVisibleRead(preserved, current),
  };
  const { hiddenAt } = current;
  if (hiddenAt !== undefined && nativeImConversationActivityTime(next) <= hiddenAt) return current;
  return keepLatest(next, current, retiredUserIds);
}

/** The service doesn't know of what waits to be sent, and may not know of a recall yet. */
function keepLatest(
  next: NativeImConversation,
  current: NativeImConversation,
  retiredUserIds: ReadonlySet<string>,
): NativeImConversation {
  const latest = current.latest && visibleRetiredImMessage(current.latest, retiredUserIds);
  if (!latest) return next;
  if (!next.latest) return { ...next, latest, raw: latest.recalled ? undefined : next.raw };
  if (latest.recalled && isSameNativeImMessage(latest, next.latest)) {
    return { ...next, latest, raw: undefined };
  }
  const isUnsent = latest.delivery !== 'sent' && latest.sentTime >= next.latest.sentTime;
  return isUnsent ? { ...next, latest, unreadCount: current.unreadCount } : next;
}
