/*
 * Runs the mentions of a group against a simulated messaging world, from a friend's message to the
 * unread count on the server's side. The helper opens a group with one unread mention and hands
 * out functions that write, collect and look. Collecting is done by hand, as the mentions object
 * doesn't watch the chat by itself. Marking as read goes on in the background, so the tests wait
 * for the unread count or the read sequence instead of checking it at once.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { createNativeImMentions } from './mentions';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let chats: Awaited<ReturnType<World['open']>>;
// One world serves all tests. Each test creates its own group, as the world and the set of seen
// mentions outlive a single test.
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
afterEach(() => chats.end());

/** A group that the user opens after somebody has mentioned them there. */
async function openGroup() {
  const groupId = world.createGroup().id;
  const mention = (text: string, mentions: 'all' | string[] = [world.userId]) =>
    world.messaging.friend.write(text, { in: groupId, mentions });
  // This one can only be found through the row's unread mentions: it isn't newer than the newest
  // message at entry, so it doesn't count as arrived.
  chats = await world.open(() => mention('Before'));
  await chats.refresh();
  await chats.loadConversation('group', groupId, { markRead: () => true });
  // Read anew at each call, so a test can change it after the mentions object has been created.
  const present = { isSeen: true, blockedUserIds: new Set<string>() };
  const isSeen = () => present.isSeen;
  const readChat = () => ({
    messages: chats.messagesOf('group', groupId),
    conversation: chats.rowOf('group', groupId),
    blockedUserIds: present.blockedUserIds,
  });
  // Calling it again stands for opening the chat anew: pending starts empty, but what was seen
  // before is still remembered.
  const enter = () => {
    const entered = createNativeImMentions({
      userId: world.userId,
      targetId: groupId,
      readChat,
      isSeen,
      markRead: (read) => chats.markConversationRead('group', groupId, read.readAt, isSeen, read),
    });
    entered.collect();
    return entered;
  };
  const mentions = enter();
  const texts = () => mentions.getSnapshot().pending.map(({ text }) => text);
  const arrives = async (text: string, mentioned?: 'all' | string[]) => {
    const { messageId } = mention(text, mentioned);
    // Collecting earlier would miss the message, as it reads only what the chat has loaded.
    await world.until(() => readChat().messages.some(({ messageUId }) => messageUId === messageId));
    mentions.collect();
    return messageId;
  };
  const { readSequence } = world.messaging.chats.side(world.person, 'GROUP', groupId);
  const side = () => world.messaging.chats.side(world.person, 'GROUP', groupId);
  return { groupId, enter, mentions, present, readChat, texts, arrives, side, readSequence };
}

test('mentions wait, the oldest first, until they are seen; the group is read as far as that', async () => {
  const { mentions, readChat, texts, arrives, side } = await openGroup();
  await arrives('For you');
  await arrives('For somebody else', ['nobody']);
  await arrives('For all', 'all');
  expect(texts()).toEqual(['Before', 'For you', 'For all']);

  // Opening doesn't take a mention off the list. Both calls aim at the oldest one, and only the
  // revision goes from 1 to 2.
  mentions.openNext();
  mentions.openNext();
  expect(mentions.getSnapshot().target).toMatchObject({
    messageId: mentions.getSnapshot().pending[0]?.messageUId,
    revision: 2,
  });
  // All but the newest message are on screen, so "For all" stays pending and the group is read up
  // to the message before it.
  mentions.see(readChat().messages.slice(0, -1));
  expect(texts()).toEqual(['For all']);
  await world.until(() => side().readSequence === side().log.lastSequence - 1);
  expect(side().unread).toBe(1);
});

test('what shows while the user looks elsewhere counts as soon as they are back', async () => {
  const { mentions, present, readChat, texts, arrives, side } = await openGroup();
  present.isSeen = false;
  await arrives('Later');
  mentions.see(readChat().messages);
  // Both mentions are still pending and unread: the messages were remembered as visible, but
  // nothing was counted.
  expect([texts().length, side().unread]).toEqual([2, 2]);
  present.isSeen = true;
  // Uses the messages handed over while the user was away, without being given them again.
  mentions.seeAgain();
  expect(texts()).toEqual([]);
  await world.until(() => side().unread === 0);
});

test('a mention goes with its recall, and with its writer being blocked', async () => {
  const { groupId, mentions, present, readChat, texts, arrives, side } = await openGroup();
  const messageId = await arrives('Wrong group');
  world.messaging.friend.recall(messageId, groupId);
  await world.until(() => readChat().messages.some(({ recalled }) => recalled));
  mentions.collect();
  expect(texts()).toEqual(['Before']);
  // A new set is enough, as the next collect reads the blocked users afresh and sorts out the
  // pending mentions of this writer.
  present.blockedUserIds = new Set([world.friendId]);
  mentions.collect();
  expect(texts()).toEqual([]);
  // What they write is folded, but read.
  mentions.see(readChat().messages);
  await world.until(() => side().unread === 0);
});

test('who comes back finds only the mentions that they have not seen', async () => {
  const { enter, mentions, readChat } = await openGroup();
  expect(mentions.getSnapshot().pending).toHaveLength(1);
  mentions.see(readChat().messages);
  // The row may still list the mention as unread at this moment, so the memory of seen mentions
  // has to keep it out.
  expect(enter().getSnapshot().pending).toEqual([]);
});

test('a cleared history takes its mentions along', async () => {
  const { groupId, enter, mentions, texts, arrives } = await openGroup();
  await arrives('Live');
  await chats.clearConversationHistory('group', groupId);
  mentions.collect();
  // Neither the pending list nor a fresh entry may bring back "Before" or "Live": a held mention
  // stays only while the row or the loaded messages have it.
  expect([texts(), enter().getSnapshot().pending]).toEqual([[], []]);
});

test('a mention above the latest messages is found, though the group was marked read before anybody looked', async () => {
  const { friend } = world.messaging;
  const groupId = world.createGroup().id;
  chats = await world.open(() => {
    friend.write('You', { in: groupId, mentions: [world.userId] });
    friend.write('Later', { in: groupId });
  });
  await chats.refresh();
  const side = world.messaging.chats.side(world.person, 'GROUP', groupId);
  // The newest message, which mentions nobody. Marking up to it also covers the mention before it.
  const [latest] = side.messages.slice(-1);
  const readAt = Date.now();
  const read = { readAt, readSeq: latest?.sequence, messageId: latest?.messageId };
  // Comes before the conversation is loaded: the unread count is already 0 when the mention is
  // looked for.
  await chats.markConversationRead('group', groupId, readAt, () => true, read);
  await world.until(() => side.unread === 0);
  await chats.loadConversation('group', groupId, { markRead: () => true });
  const { unreadMentions = [] } = chats.rowOf('group', groupId) ?? {};
  expect(unreadMentions.map(({ text }) => text)).toEqual(['You']);
});
