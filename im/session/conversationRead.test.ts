import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { clearImUnread } from '../transport/messageActions';
import {
  getImUnreadMentionedMessages,
  markNativeImConversationRead,
  readNativeImConversation,
} from './conversationRead';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  await world.start();
});
afterAll(() => world.end());

test('reading a group gives the mentions that were unread, once', async () => {
  const { friend } = world.messaging;
  const { id } = world.createGroup();
  friend.write('Nobody', { in: id });
  friend.write('You', { in: id, mentions: [world.userId] });
  const { messageId } = friend.write('All', { in: id, mentions: 'all' });
  await world.hears(messageId);
  const read = () =>
    readNativeImConversation({
      canRead: () => true,
      getUnreadMentions: () => getImUnreadMentionedMessages('group', id, world.userId),
      clearUnread: (readAt) => clearImUnread('group', id, world.userId, readAt),
    });
  const texts = (await read())?.messages.map(({ text }) => text);
  expect(texts?.toSorted()).toEqual(['All', 'You']);
  expect((await read())?.messages).toEqual([]);
});

test('nothing is marked read that the user no longer looks at', async () => {
  const clearUnread = jest.fn(async () => undefined);
  let isOpen = true;
  const canRead = () => isOpen;
  const getUnreadMentions = async () => {
    isOpen = false;
    return [];
  };
  expect(await readNativeImConversation({ canRead, getUnreadMentions, clearUnread })).toBeNull();
  expect(await markNativeImConversationRead({ readAt: 5, canRead, clearUnread })).toBe(false);
  isOpen = true;
  expect(await markNativeImConversationRead({ readAt: 0, canRead, clearUnread })).toBe(false);
  expect(clearUnread).not.toHaveBeenCalled();
});
