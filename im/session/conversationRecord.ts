import { conversationKey } from '../model/conversationKey';
import { sortNativeImConversations } from '../model/conversationList';
import { mergeNativeImMessages } from '../model/mergeMessages';
import type { NativeImConversation } from '../model/nativeImConversation';
import type { NativeImMessage } from '../model/nativeImMessage';
import { nativeImTopicProjection } from '../model/topicProjection';

type Conversations = readonly NativeImConversation[];

/**
 * The conversation's record with this latest message, made anew wherever that changes. What the user has read
 * stays; a removed conversation shows again, and a recalled message no longer speaks through `raw`.
 */
export function rebuildNativeImConversation(
  existing: NativeImConversation | undefined,
  latest: NativeImMessage,
): NativeImConversation {
  const { conversationKind: kind, targetId, recalled } = latest;
  return {
    key: conversationKey(kind, targetId),
    kind,
    targetId,
    unreadCount: existing?.unreadCount ?? 0,
    mentionCount: existing?.mentionCount ?? 0,
    unreadMentions: existing?.unreadMentions,
    mentionReadAt: existing?.mentionReadAt,
    mentionReadUserId: existing?.mentionReadUserId,
    visibleRead: existing?.visibleRead,
    receivedMessageIds: existing?.receivedMessageIds,
    pinned: existing?.pinned ?? false,
    ...(kind === 'group' && nativeImTopicProjection(existing)),
    latest,
    raw: recalled ? undefined : existing?.raw,
  };
}

/** The later of both; one merged copy when they are the same message. */
export function laterNativeImMessage(
  held: NativeImMessage | undefined,
  message: NativeImMessage,
): NativeImMessage {
  return mergeNativeImMessages(held ? [held] : [], [message]).at(-1) ?? message;
}

/** Changes one record of the list, and puts that in order again. Undefined takes the record off the list. */
export function changeNativeImConversation(
  held: Conversations,
  key: string,
  change: (existing: NativeImConversation | undefined) => NativeImConversation | undefined,
): Conversations {
  const existing = held.find((conversation) => conversation.key === key);
  const next = change(existing);
  if (next === existing) return held;
  const others = held.filter((conversation) => conversation !== existing);
  return sortNativeImConversations(next ? [...others, next] : others);
}
