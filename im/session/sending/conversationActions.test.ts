import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';

/** Runs between the service's clear and ours. */
const mockMeanwhile = jest.fn(async () => {});
jest.mock('@/im/storage/privateHistoryBoundary', () => {
  const actual = jest.requireActual('@/im/storage/privateHistoryBoundary');
  return {
    ...actual,
    rememberImPrivateHistoryBoundary: async (...boundary: unknown[]) => {
      await mockMeanwhile();
      return actual.rememberImPrivateHistoryBoundary(...boundary);
    },
  };
});

test('what somebody writes while the history is being cleared stays, and stays unread', async () => {
  const world = await startChatWorld();
  const chats = await world.open();
  const chat = ['private', world.friendId] as const;
  await chats.sendText(...chat, 'Old');
  mockMeanwhile.mockImplementationOnce(async () => {
    world.messaging.friend.write('New', { at: Date.now() + 1000 });
    await world.until(() => chats.textsOf(...chat).includes('New'));
  });
  await chats.clearConversationHistory(...chat);
  expect(chats.textsOf(...chat)).toEqual(['New']);
  expect(chats.rowOf(...chat)).toMatchObject({ unreadCount: 1, latest: { text: 'New' } });
  chats.end();
  await world.end();
});
