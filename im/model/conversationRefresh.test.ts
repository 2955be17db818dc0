/*
 * Pins down which side wins when a refreshed or rebuilt conversation meets the one already held.
 * `toBe` demands the very same object, so a case with nothing to merge must not make a copy;
 * `toEqual` is for merged results. All cases vary GROUP, and REFRESHED differs from it in unread
 * count and topics, which shows which fields were taken over.
 */
import {
  preserveNativeImConversationReadState,
  preserveNativeImConversationRefresh,
} from './conversationRefresh';
import type { NativeImConversation } from './nativeImConversation';

const GROUP: NativeImConversation = {
  key: 'group:g1',
  kind: 'group',
  targetId: 'g1',
  unreadCount: 0,
  mentionCount: 0,
  pinned: false,
  topicsCount: 1,
  latestTopic: undefined,
  raw: { readSeq: 1 },
};
const LATEST_TOPIC = { id: 't1', title: 'News', sentTime: 9, messageId: 'm1' };
const REFRESHED = { ...GROUP, unreadCount: 5, topicsCount: 2, latestTopic: LATEST_TOPIC };
const refresh = preserveNativeImConversationRefresh;

test('a refresh replaces what nobody touched meanwhile', () => {
  expect(refresh(REFRESHED, GROUP, GROUP)).toBe(REFRESHED);
  expect(refresh(REFRESHED, undefined, GROUP)).toBe(REFRESHED);
});

test('what changed meanwhile stays, but for topics that did not change', () => {
  const chat: NativeImConversation = { ...GROUP, kind: 'private' };
  // Even forced topics leave a private chat alone.
  expect(refresh(REFRESHED, chat, undefined, true)).toBe(chat);
  const read = { ...GROUP, unreadCount: 1, hiddenAt: 8 };
  const { hiddenAt: _hiddenAt, ...shown } = read;
  const topics = { topicsCount: 2, latestTopic: LATEST_TOPIC };
  // The merge writes the topics into `raw` as well, while the unread count stays 1, not the
  // refreshed 5.
  const withTopics = { ...shown, ...topics, raw: { readSeq: 1, ...topics } };
  expect(refresh(REFRESHED, read, GROUP)).toEqual(withTopics);
  // Activity must be strictly later than the hiding: the topic's 9 beats 8 above, but not 9.
  expect(refresh(REFRESHED, { ...read, hiddenAt: 9 }, GROUP).hiddenAt).toBe(9);
  // Without a starting state nothing proves the topics untouched, so the current record stays.
  expect(refresh(REFRESHED, read, undefined)).toBe(read);
  // 7 topics against 1 at the start count as a local change, which only forcing overrides.
  const local = { ...read, topicsCount: 7 };
  expect(refresh(REFRESHED, local, GROUP)).toBe(local);
  expect(refresh(REFRESHED, local, GROUP, true)).toEqual(withTopics);
  expect(refresh({ ...GROUP }, read, GROUP)).toBe(read);
});

test('a record made anew takes over what the user has read, and the topics it lacks', () => {
  const { topicsCount: _count, latestTopic: _topic, ...next } = GROUP;
  const previous = { ...GROUP, mentionReadAt: 5, receivedMessageIds: ['m1'] };
  const preserved = preserveNativeImConversationReadState(next, previous);
  expect(preserved).toMatchObject({ mentionReadAt: 5, receivedMessageIds: ['m1'], topicsCount: 1 });
  // With no previous record, the read state is cleared rather than kept.
  expect(preserveNativeImConversationReadState(preserved).mentionReadAt).toBeUndefined();
  expect(preserveNativeImConversationReadState(REFRESHED, previous).topicsCount).toBe(2);
  expect(preserveNativeImConversationReadState(next)).toBe(next);
});
