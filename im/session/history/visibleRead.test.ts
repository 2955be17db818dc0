/*
 * Checks how read marks are compared, how a mark lowers a conversation's counts, and what survives
 * when the service tells of the conversation again. The fixtures build one group whose latest
 * message sets its head, so each case differs only in sequence numbers, counts and marks.
 */
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import {
  applyNativeImVisibleRead,
  nativeImVisibleReadCovers,
  reconcileNativeImVisibleRead,
} from './visibleRead';

/**
 * Time is ten times the number, so both orders agree: message 3 stands at 30.
 */
const message = (messageSeq: number) =>
  receivedMessage({
    id: `m${messageSeq}`,
    messageUId: `m${messageSeq}`,
    conversationKind: 'group',
    targetId: 'g1',
    sentTime: messageSeq * 10,
    raw: { messageSeq },
  });

function group(seq: number, change: Partial<NativeImConversation> = {}): NativeImConversation {
  return {
    key: 'group:g1',
    kind: 'group',
    targetId: 'g1',
    unreadCount: 0,
    mentionCount: 0,
    pinned: false,
    latest: message(seq),
    ...change,
  };
}

// In the first row time alone would say no, as 9 is after 1, but both have a number and 3 <= 3.
// One missing number is enough to fall back to times.
test.each([
  ['numbers decide', { readAt: 9, readSeq: 3 }, { readAt: 1, readSeq: 3 }, true],
  ['then times', { readAt: 9, readSeq: 3 }, { readAt: 10 }, true],
  ['at one time only the message itself', { readAt: 9 }, { readAt: 9 }, false],
  ['which is known by its id', { readAt: 9, messageId: 'm' }, { readAt: 9, messageId: 'm' }, true],
])('what a mark covers: %s', (_case, place, read, isCovered) => {
  expect(nativeImVisibleReadCovers(place, read)).toBe(isCovered);
});

test('a mark counts what was newly seen, and all when it reaches the end', () => {
  const messages = [1, 2, 3, 4].map(message);
  const start = group(4, { unreadCount: 9, raw: { readSeq: 1 } });
  // The service has read up to 1, so only messages 2 and 3 are newly read: 9 - 2 = 7. The head at
  // 4 stays uncovered.
  const half = applyNativeImVisibleRead(start, messages, { readAt: 30, readSeq: 3 }, 'me');
  expect(half).toMatchObject({ unreadCount: 7, mentionReadAt: 30 });
  // `toBe`, since an older mark must give back the very same record.
  expect(applyNativeImVisibleRead(half, messages, { readAt: 20, readSeq: 2 }, 'me')).toBe(half);
  // Only message 4 is newly read, which would leave 6; the counts drop to 0 because the mark
  // covers the head.
  const all = applyNativeImVisibleRead(half, messages, { readAt: 40, readSeq: 4 }, 'me');
  expect(all.unreadCount).toBe(0);
});

const READ_TO_4 = { visibleRead: { readAt: 40, readSeq: 4 } };

// In the third row the service has reached the mark too, yet the held message 5 is checked first
// and so is kept. In the last row the head is 6 and the mark 4, so at most 6 - 4 = 2 new messages
// are believed of the 5 told.
test.each<[string, NativeImConversation, NativeImConversation, object | null]>([
  ['nothing without a mark', group(4, { unreadCount: 3 }), group(4), null],
  [
    'nothing once the service knows of the mark',
    group(6, { unreadCount: 2, raw: { readSeq: 4 } }),
    group(4, READ_TO_4),
    null,
  ],
  [
    'a message that the service doesn’t tell yet',
    group(4, { unreadCount: 0, raw: { readSeq: 4 } }),
    group(5, { ...READ_TO_4, unreadCount: 1 }),
    { unreadCount: 1, mentionCount: 0, latest: message(5) },
  ],
  [
    'what the user has read meanwhile',
    group(4, { unreadCount: 3, raw: { readSeq: 1 } }),
    group(4, READ_TO_4),
    { unreadCount: 0, mentionCount: 0 },
  ],
  [
    'what the user has read, beside new messages',
    group(6, { unreadCount: 5, raw: { readSeq: 1 } }),
    group(4, READ_TO_4),
    { unreadCount: 2, mentionCount: 0 },
  ],
])('a refreshed conversation keeps %s', (_case, refreshed, previous, kept) => {
  expect(reconcileNativeImVisibleRead(refreshed, previous)).toEqual(kept);
});
