/*
 * Checks how deliveries are merged into the messages and the list row of a chat, without the
 * transport and the permission checks that come before. `open` makes a fresh store, with one row
 * in it if asked, and its `receive` wraps messages into deliveries for the user `me`. The tests
 * then compare the counts, the latest message and sometimes the row object itself.
 */
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { confirmNativeImGroupMention, receiveNativeImMessages } from './incomingMerge';

/**
 * The packet id is all that is filled in; the cast covers the missing fields.
 */
const RED_PACKET = { packetId: 'p1' } as NativeImMessage['redPacket'];
const MENTION = { all: false, userIds: ['me'] };

const inGroup = (change: Partial<NativeImMessage> = {}) =>
  receivedMessage({ conversationKind: 'group', targetId: 'g1', ...change });

function open(conversation?: Partial<NativeImConversation>) {
  const writer = createNativeImWriter(createNativeImStore(firstNativeImState()));
  if (conversation) {
    const { kind = 'private', targetId = 'you' } = conversation;
    // The key is built from the same kind and target as the row, so that messages for
    // `private:you` find it. The given conversation is spread last and may replace any of these
    // values.
    const start = { key: `${kind}:${targetId}`, unreadCount: 0, mentionCount: 0, pinned: false };
    writer.setSdkConversations([{ kind, targetId, ...start, ...conversation }]);
  }
  const receive = (
    messages: readonly NativeImMessage[],
    how: { authoritativeHistory?: boolean; pendingGroupMention?: boolean } = {},
  ) => {
    const deliveries = messages.map((message) => ({
      message,
      currentUserId: 'me',
      authoritativeHistory: false,
      includeConversation: true,
      pendingGroupMention: false,
      ...how,
    }));
    receiveNativeImMessages(deliveries, writer);
  };
  // Reads the row anew at each call, because a change may put another object in its place.
  const row = () => writer.getSdkConversations()[0];
  return { writer, receive, row };
}

test('copies of one red packet count once, though their ids differ', () => {
  const { receive, row } = open();
  receive([receivedMessage({ id: 'm1', redPacket: RED_PACKET })]);
  // Stands between the two copies, so that the second can't be recognised merely by being next to
  // the first. The counts go 1, 2 and again 2.
  receive([receivedMessage({ id: 'x', sentTime: 9 })]);
  receive([receivedMessage({ id: 'm2', redPacket: RED_PACKET })]);
  expect(row()).toMatchObject({ unreadCount: 2, receivedMessageIds: { length: 2 } });
});

test('history becomes the latest message, but is never unread', () => {
  const { receive, row } = open({ hiddenAt: 3, unreadCount: 2 });
  receive([receivedMessage({ sentTime: 9 })], { authoritativeHistory: true });
  // The message of time 9 is newer than the hiding at 3, so the chat shows again, yet the unread
  // count stays at 2.
  expect(row()).toMatchObject({ unreadCount: 2, latest: { sentTime: 9 } });
  expect(row()?.hiddenAt).toBeUndefined();
});

test('only the recall of the latest message shows in the list', () => {
  const { receive, row } = open({ raw: {} });
  receive([receivedMessage({ id: 'm1' }), receivedMessage({ id: 'm2', sentTime: 9 })]);
  const before = row();
  receive([receivedMessage({ id: 'm1', recalled: 'visible' })]);
  // The very same object is expected, not just an equal one: recalling an older message must leave
  // the row untouched.
  expect(row()).toBe(before);
  receive([receivedMessage({ id: 'm2', recalled: 'visible', sentTime: 10 })]);
  expect(row()).toMatchObject({ unreadCount: 2, latest: { id: 'm2', recalled: 'visible' } });
  // The row was opened with a `raw` value, which must not outlive a change of its latest message.
  expect(row()?.raw).toBeUndefined();
});

test('what the user has seen already isn’t unread when it arrives', () => {
  const visibleRead = { readAt: 5, readSeq: 7 };
  const { receive, row } = open({ visibleRead, mentionReadUserId: 'me' });
  // Sequence 7 lies within what was read up to 7, so it doesn't count; 8 does, which leaves one
  // unread.
  receive([receivedMessage({ id: 'm7', raw: { messageSeq: 7 } })]);
  receive([receivedMessage({ id: 'm8', raw: { messageSeq: 8 } })]);
  expect(row()?.unreadCount).toBe(1);
});

test('a mention that was held back counts once, while the group is unread', () => {
  const { writer, receive, row } = open();
  const [stored, read] = [inGroup({ id: 'm1' }), inGroup({ id: 'm2', sentTime: 6 })];
  receive([stored, read], { pendingGroupMention: true });
  const confirm = (message: NativeImMessage) =>
    confirmNativeImGroupMention(message, { ...message, mentioned: MENTION }, 'me', false, writer);
  confirm(stored);
  // A second confirmation of the same message must not raise the mention count to 2.
  confirm(stored);
  expect(row()).toMatchObject({ unreadCount: 2, mentionCount: 1 });

  // The same message comes again without its mention, and the one already confirmed has to survive
  // that.
  receive([{ ...stored, mentioned: undefined }], { pendingGroupMention: true });
  expect(writer.getState().messages.get('group:g1')?.[0]?.mentioned).toEqual(MENTION);

  // The group is read before the second mention is confirmed. The mark still lands on the message,
  // but the count stays at 1.
  writer.setSdkConversations((held) => held.map((one) => ({ ...one, unreadCount: 0 })));
  confirm(read);
  expect(row()).toMatchObject({ mentionCount: 1, latest: { id: 'm2', mentioned: MENTION } });
});
