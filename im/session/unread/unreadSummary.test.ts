/*
 * Checks the arithmetic of the unread summary: how a group's topics join its chats, and when
 * counts told by the service take the place of those made from the lists.
 */
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { createNativeImUnreadSummary } from './unreadSummary';

const chat = (change: Partial<NativeImConversation>): NativeImConversation => ({
  key: 'private:you',
  kind: 'private',
  targetId: 'you',
  unreadCount: 0,
  mentionCount: 0,
  pinned: false,
  ...change,
});
/**
 * Made from these lists, 1 request waits, since sent and accepted ones don't count, and 2 invites;
 * with 5 social notices contacts come to 8, and with 7 announcements the total to 15.
 */
const ITEMS = {
  conversations: [],
  friendApplications: [
    { direction: 'received', status: 'pending' },
    { direction: 'sent', status: 'pending' },
    { direction: 'received', status: 'accepted' },
  ],
  groupInvites: [{}, {}],
  social: 5,
  announcements: 7,
  server: {},
};

test("a group's topics count, and may hide more", () => {
  const group = { kind: 'group', unreadCount: 2, topicsUnreadCount: 3.7 } as const;
  const count = (...conversations: NativeImConversation[]) =>
    createNativeImUnreadSummary({ ...ITEMS, conversations });
  // 3.7 is cut to 3 and added to 2, and NaN counts as 0, which gives 5.
  const { chat: known, totalUnknown } = count(chat(group), chat({ unreadCount: Number.NaN }));
  expect([known, totalUnknown]).toEqual([5, false]);
  const unsure = count(chat({ ...group, topicsUnreadUnknown: true }));
  expect(unsure).toMatchObject({ chat: 5, chatUnknown: true, totalUnknown: true });
});

// A told 0 counts as told: the third row's 4 connections replace the sum of requests and
// followers, and the fourth row's 0 replaces the 2 invites.
test.each([
  [{}, { friendRequests: 1, connections: 1, groupInvites: 2, contacts: 8, total: 15 }],
  [
    { followers: 2, live: 3 },
    { connections: 3, contacts: 10, live: 3, total: 20 },
  ],
  [
    { friendRequests: 0, followers: 2, connections: 4 },
    { connections: 4, contacts: 11 },
  ],
  [
    { groupInvites: 0, groupJoinRequests: 6 },
    { contacts: 12, groupJoinRequests: 6 },
  ],
])('where the service tells %j, %j wait', (server, summary) => {
  expect(createNativeImUnreadSummary({ ...ITEMS, server })).toMatchObject(summary);
});
