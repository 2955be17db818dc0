/*
 * Checks that a message which comes in during a clear survives it, both in the running session and
 * in one opened afterwards. The local clear is wrapped so that the test can slip the message in
 * just before it.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';

/** Runs between the service's clear and ours. */
const mockMeanwhile = jest.fn(async () => {});
jest.mock('@/im/transport/localHistory', () => {
  const actual = jest.requireActual('@/im/transport/localHistory');
  return {
    ...actual,
    clearLocalImHistory: async (...history: unknown[]) => {
      await mockMeanwhile();
      return actual.clearLocalImHistory(...history);
    },
  };
});

let world: Awaited<ReturnType<typeof startChatWorld>>;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

test.each(['private', 'group'] as const)(
  'what somebody writes while a %s history is being cleared stays, and stays unread',
  async (kind) => {
    const groupId = world.createGroup().id;
    const targetId = kind === 'group' ? groupId : world.friendId;
    let chats = await world.open();
    await chats.sendText(kind, targetId, 'Old');
    // Waiting until the chat shows the message makes sure that the store holds it when the clear
    // goes on.
    mockMeanwhile.mockImplementationOnce(async () => {
      const place = kind === 'group' ? { in: groupId } : {};
      // Dated a second ahead, so that it is clearly newer than 'Old' and than the moment of the
      // clear.
      world.messaging.friend.write('New', { ...place, at: Date.now() + 1000 });
      await world.until(() => chats.textsOf(kind, targetId).includes('New'));
    });
    await chats.clearConversationHistory(kind, targetId);
    expect(chats.textsOf(kind, targetId)).toEqual(['New']);
    expect(chats.rowOf(kind, targetId)).toMatchObject({ unreadCount: 1, latest: { text: 'New' } });

    chats.end();
    // A new session shows that the message survived in more than the first one's memory.
    chats = await world.open();
    await chats.loadConversation(kind, targetId);
    expect(chats.textsOf(kind, targetId)).toEqual(['New']);
    chats.end();
  },
);
