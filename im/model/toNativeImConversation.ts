/*
 * Turns a conversation of the transport into the record that the chat list works with. The kind
 * and the trimmed target id make up its key, and without either there is no record. The last
 * message goes through toNativeImMessage, so `latest` may be undefined though a message was there.
 */
import { conversationKey, conversationKind } from './conversationKey';
import type { NativeImConversation } from './nativeImConversation';
import { toNativeImMessage } from './toNativeImMessage';
import type { ImTopicProjection, ImTransportConversation } from './transportMessage';

/** Undefined for what is no chat. */
export function toNativeImConversation(
  conversation: ImTransportConversation,
  currentUserId: string,
): NativeImConversation | undefined {
  const kind = conversationKind(conversation.conversationType);
  const targetId = conversation.targetId?.trim();
  if (!kind || !targetId) return undefined;
  const { lastMessage } = conversation;
  // Spreading false adds nothing, so a private chat lacks the topic keys altogether instead of
  // holding them as undefined.
  return {
    key: conversationKey(kind, targetId),
    kind,
    targetId,
    unreadCount: countOrZero(conversation.unreadCount),
    mentionCount: countOrZero(conversation.mentionedCount),
    pinned: conversation.top === true,
    ...(kind === 'group' && topicsOf(conversation)),
    latest: lastMessage && toNativeImMessage(lastMessage, currentUserId),
    raw: conversation,
  };
}

/** All four fields, though each may be undefined: later code asks whether a group carries them. */
function topicsOf(conversation: ImTransportConversation): ImTopicProjection {
  const { topicsCount, topicsUnreadCount, topicsUnreadUnknown, latestTopic } = conversation;
  return { topicsCount, topicsUnreadCount, topicsUnreadUnknown, latestTopic };
}

/**
 * Negative, fractional, missing and unsafely large counts all become 0, as -1 does.
 */
function countOrZero(count: number | undefined): number {
  return count !== undefined && Number.isSafeInteger(count) && count > 0 ? count : 0;
}
