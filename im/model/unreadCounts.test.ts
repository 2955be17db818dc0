/*
 * Checks the unread rules on group messages built from one fixture: who joined a group, what
 * counts as unread or as a mention, and where the read boundary lies. The table sends its messages
 * one at a time through the mention check and the counter, so that the two have to agree.
 */
import { ImConversationType } from './imEnums';
import type { NativeImMessage } from './nativeImMessage';
import { receivedMessage } from './testing/messageFixtures';
import {
  groupJoinActorId,
  isGroupJoinNotice,
  nativeImMessageMentionKind,
  nativeImUnreadAfter,
  nativeImUnreadCounts,
} from './unreadCounts';

const MEMBER = `u${'0a'.repeat(16)}`;
const groupMessage = (change: Partial<NativeImMessage>) =>
  receivedMessage({ conversationKind: 'group', targetId: 'g1', ...change });
/**
 * It sets no `systemEvent`, so the join has to be read from `raw`, whose target matches the
 * message's own.
 */
const JOINED = groupMessage({
  system: true,
  raw: {
    targetId: 'g1',
    conversationType: ImConversationType.GROUP,
    objectName: 'RC:GrpNtf',
    fields: { operation: 'Add', operatorUserId: MEMBER },
  },
});
const ME = { all: false, userIds: ['me'] };

test('knows who joined, from the record or from what it was made of', () => {
  const event = { kind: 'group_join', operation: 'Add', joinedUserId: 'u1' } as const;
  expect(groupJoinActorId(JOINED)).toBe(MEMBER);
  expect(groupJoinActorId({ ...JOINED, systemEvent: event })).toBe('u1');
  // The raw record still names g1, so it isn't taken as describing a message of g2.
  const elsewhere = { ...JOINED, targetId: 'g2' };
  expect([JOINED, elsewhere].map(isGroupJoinNotice)).toEqual([true, false]);
  expect(groupJoinActorId(elsewhere)).toBeUndefined();
});

// Being a system message takes away the mention but not the place in the unread count; the join
// notice in the last row loses both.
test.each<[Partial<NativeImMessage>, number, 'all' | 'me' | null]>([
  [{ mentioned: { all: true, userIds: ['me'] } }, 1, 'all'],
  [{ mentioned: ME }, 1, 'me'],
  [{ mentioned: { all: false, userIds: ['you'] } }, 1, null],
  [{ mentioned: ME, system: true }, 1, null],
  [{ mentioned: ME, conversationKind: 'private' }, 1, null],
  [{ mentioned: ME, recalled: 'visible' }, 0, null],
  [{ mentioned: ME, outgoing: true }, 0, null],
  [{ mentioned: ME, senderUserId: 'me' }, 0, null],
  [{ mentioned: ME, historySource: 'rongcloud' }, 0, null],
  [JOINED, 0, null],
])('%j counts %i, and mentions %s', (change, unreadCount, mention) => {
  const message = groupMessage(change);
  expect(nativeImMessageMentionKind(message, 'me')).toBe(mention);
  const counts = { unreadCount, mentionCount: mention ? 1 : 0 };
  expect(nativeImUnreadCounts([message], 'me')).toEqual(counts);
});

test('what was read up to a time includes the message of that time', () => {
  // The message of time 5 isn't later than 5 and drops out, while the one of time 6 stays and
  // brings the mention.
  const messages = [groupMessage({ sentTime: 5 }), groupMessage({ sentTime: 6, mentioned: ME })];
  expect(nativeImUnreadAfter(messages, 5, 'me')).toEqual({ unreadCount: 1, mentionCount: 1 });
});
