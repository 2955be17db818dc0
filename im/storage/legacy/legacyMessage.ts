/*
 * Turns a message into a read-only entry of the older history, with an id that comes out the same
 * whichever store it was read from.
 */
import { conversationType } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** A message as history of the older chat service: nothing sends, stores or changes it any more. */
export function legacyImMessage(message: NativeImMessage): NativeImMessage {
  // Already converted; a second pass would wrap its id again.
  if (message.historySource === 'rongcloud') return message;
  const { sdkMessageId, pendingAttachment, pendingTransport, clientMessageId, raw, ...history } =
    message;
  const { conversationKind, targetId, senderUserId, sentTime, messageUId, delivery } = history;
  // An empty id counts as missing. The `database-row:` form matches the one that the database
  // mapping gives to rows without an id, so cached and stored copies can be merged.
  const identity = messageUId || (sdkMessageId ? `database-row:${sdkMessageId}` : history.id);
  return {
    ...history,
    id: `legacy:rc:${JSON.stringify([conversationKind, targetId, identity])}`,
    historySource: 'rongcloud',
    rawSource: 'cache',
    delivery: delivery === 'sending' ? 'failed' : delivery,
    raw: {
      conversationType: conversationType(conversationKind),
      targetId,
      senderUserId,
      sentTime,
    },
  };
}
