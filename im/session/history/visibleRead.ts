import type { NativeImConversation, NativeImVisibleRead } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { nativeImUnreadCounts } from '@/im/model/unreadCounts';

type ReadCounts = Pick<NativeImConversation, 'unreadCount' | 'mentionCount'>;

/** The service's numbers decide where both marks have one; else times do. */
export function isAfterNativeImVisibleRead(
  one: NativeImVisibleRead,
  other: NativeImVisibleRead,
): boolean {
  if (one.readSeq && other.readSeq) return one.readSeq > other.readSeq;
  return one.readAt > other.readAt;
}

/** Whether who has read up to `read` has seen what stands at `place`. */
export function nativeImVisibleReadCovers(
  place: NativeImVisibleRead,
  read: NativeImVisibleRead,
): boolean {
  if (place.readSeq && read.readSeq) return place.readSeq <= read.readSeq;
  if (place.readAt !== read.readAt) return place.readAt < read.readAt;
  return Boolean(read.messageId) && read.messageId === place.messageId;
}

/** Where a message stands. */
export function nativeImMessagePlace(message: NativeImMessage): NativeImVisibleRead {
  const { sentTime, raw, messageUId } = message;
  return { readAt: sentTime, readSeq: raw.messageSeq, messageId: messageUId };
}

/** Where the newest message stands that is known of, here or by the service. */
export function nativeImConversationHead({
  latest,
  raw,
}: NativeImConversation): NativeImVisibleRead {
  const last = raw?.lastMessage;
  const latestSeq = latest?.raw.messageSeq ?? 0;
  if (last?.messageSeq && last.messageSeq > latestSeq) {
    const { sentTime = 0, messageSeq, messageUId } = last;
    return { readAt: sentTime, readSeq: messageSeq, messageId: messageUId };
  }
  const isLegacy = latest?.historySource === 'rongcloud';
  const readAt = isLegacy ? 0 : (latest?.sentTime ?? 0);
  return { readAt, readSeq: latestSeq, messageId: latest?.messageUId };
}

/** Counts what the user has just seen as read. Gives the same record for a mark that isn't newer. */
export function applyNativeImVisibleRead(
  conversation: NativeImConversation,
  messages: readonly NativeImMessage[],
  mark: NativeImVisibleRead,
  userId: string,
): NativeImConversation {
  const { mentionReadUserId, visibleRead, mentionReadAt = 0 } = conversation;
  const previous = mentionReadUserId === userId ? visibleRead : undefined;
  if (previous && !isAfterNativeImVisibleRead(mark, previous)) return conversation;
  const serverSeq = conversation.raw?.readSeq ?? 0;
  const newlyRead = messages.filter((message) => {
    const place = nativeImMessagePlace(message);
    const isCounted = !place.readSeq || place.readSeq > serverSeq;
    const wasRead = previous !== undefined && nativeImVisibleReadCovers(place, previous);
    return isCounted && !wasRead && nativeImVisibleReadCovers(place, mark);
  });
  const head = nativeImConversationHead(conversation);
  const isAllRead = head.readAt > 0 && nativeImVisibleReadCovers(head, mark);
  return {
    ...conversation,
    ...(isAllRead
      ? { unreadCount: 0, mentionCount: 0 }
      : lessCounts(conversation, nativeImUnreadCounts(newlyRead, userId))),
    mentionReadAt: Math.max(previous ? mentionReadAt : 0, mark.readAt),
    mentionReadUserId: userId,
    visibleRead: mark,
  };
}

function lessCounts(counts: ReadCounts, read: ReadCounts): ReadCounts {
  return {
    unreadCount: Math.max(0, counts.unreadCount - read.unreadCount),
    mentionCount: Math.max(0, counts.mentionCount - read.mentionCount),
  };
}

/**
 * What a conversation that the service has just told keeps of the one held here, as the service may not
 * know yet what the user has read. Null when its own counts stand.
 */
export function reconcileNativeImVisibleRead(
  refreshed: NativeImConversation,
  previous: NativeImConversation,
): Partial<NativeImConversation> | null {
  const mark = previous.visibleRead;
  if (!mark) return null;
  const head = nativeImConversationHead(refreshed);
  const previousHead = nativeImConversationHead(previous);
  const serverSeq = refreshed.raw?.readSeq ?? 0;
  const headSeq = head.readSeq ?? 0;
  const previousSeq = previousHead.readSeq ?? 0;
  const markSeq = mark.readSeq ?? 0;

  if (isAfterNativeImVisibleRead(previousHead, head) && previousSeq > serverSeq) {
    const { unreadCount, mentionCount, latest } = previous;
    return { unreadCount, mentionCount, latest };
  }
  if (markSeq > 0 && serverSeq >= markSeq) return null;
  const isNothingNew =
    nativeImVisibleReadCovers(head, mark) || nativeImVisibleReadCovers(head, previousHead);
  if (isNothingNew) return atMost(refreshed, previous, 0);
  if (markSeq === 0 || headSeq === 0) return null;
  return atMost(refreshed, previous, headSeq - Math.max(markSeq, previousSeq));
}

/** The refreshed counts, as far as so many new messages explain them. */
function atMost(refreshed: ReadCounts, previous: ReadCounts, newMessages: number): ReadCounts {
  return {
    unreadCount: Math.min(refreshed.unreadCount, previous.unreadCount + newMessages),
    mentionCount: Math.min(refreshed.mentionCount, previous.mentionCount + newMessages),
  };
}
