/*
 * Turns messages and conversations into the plain objects that the app reads, seen from one side,
 * so that targetId, the deleted mark and the counts fit that person.
 */
import type { ChatMessage } from './ChatLog';
import type { ChatSide } from './ChatSide';

/** A message as one person gets it. Nobody gets what a recalled one said. */
export function describeMessage(message: ChatMessage, side: ChatSide) {
  // The content is not taken out here because a recalled message must go out with an empty one.
  const { messageId, senderId, senderDisplay, clientMessageId, objectName, recalled } = message;
  return {
    messageId,
    senderId,
    senderDisplay,
    clientMessageId,
    objectName,
    content: recalled ? {} : message.content,
    targetId: side.targetId,
    conversationType: side.log.type,
    messageSeq: message.sequence,
    sentAt: new Date(message.sentAt).toISOString(),
    deliveryStatus: 'sent',
    ...(recalled && { recalled }),
    ...(side.isDeleted(message) && { deleted: true }),
  };
}

export function describeChat(side: ChatSide) {
  // The newest message this side still shows; an empty or cleared chat has none, and its
  // description then has no latest field.
  const { latest } = side;
  return {
    targetId: side.targetId,
    conversationType: side.log.type,
    unreadCount: side.unread,
    readSeq: side.readSequence,
    mentionCount: side.mentions,
    pinned: side.pinned,
    muted: side.muted,
    ...(latest && { latest: describeMessage(latest, side) }),
  };
}
