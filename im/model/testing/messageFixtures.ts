import type { NativeImMessage } from '../nativeImMessage';

/** A text that "you" wrote to "me". */
export function receivedMessage(change: Partial<NativeImMessage> = {}): NativeImMessage {
  return {
    id: 'm1',
    conversationKind: 'private',
    targetId: 'you',
    senderUserId: 'you',
    sentTime: 5,
    outgoing: false,
    delivery: 'sent',
    text: 'Hi',
    raw: {},
    ...change,
  };
}

/** A text of "me" that has yet to reach the service. */
export function unsentMessage(change: Partial<NativeImMessage> = {}): NativeImMessage {
  return receivedMessage({ senderUserId: 'me', outgoing: true, delivery: 'sending', ...change });
}

/** So many messages, one each millisecond from 1 on. */
export function manyMessages(
  count: number,
  create: (change: Partial<NativeImMessage>) => NativeImMessage = receivedMessage,
): readonly NativeImMessage[] {
  return Array.from({ length: count }, (_, index) =>
    create({ id: `m${index + 1}`, sentTime: index + 1 }),
  );
}
