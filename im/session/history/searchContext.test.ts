import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { createNativeImSearchContext } from './searchContext';
import { liveSearchWindow } from './searchWindow';

const HISTORY = '/wallet-app/v2/im/transport/messages/history';

let world: Awaited<ReturnType<typeof startChatWorld>>;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

/** A group of 60 messages of which the chat has loaded the latest, to be opened at one of them. */
async function openAt(index: number, change = {}) {
  // The world outlives a single test, so faults left by an earlier one have to go.
  world.faults.clear();
  const { friend } = world.messaging;
  const groupId = world.createGroup().id;
  // Message 0 lies a second back and the others follow 10 ms apart, so message 59, at 590 ms, is
  // still in the past and the order by time is clear.
  const start = Date.now() - 1000;
  const written = Array.from({ length: 60 }, (_, id) => ({
    text: `${id}`,
    at: start + id * 10,
  })).map(({ text, at }) => friend.write(text, { in: groupId, at }));
  const chats = await world.open();
  await chats.loadConversation('group', groupId);
  const { messageId = '', sentAt } = written[index] ?? {};
  const context = createNativeImSearchContext(chats.store.getSnapshot().session);
  const target = { kind: 'group', targetId: groupId, messageId, messageSentTime: sentAt } as const;
  const open = () => context.open({ ...target, ...change }, chats.messagesOf('group', groupId));
  const texts = () => context.getWindow()?.messages.map(({ text }) => text) ?? [];
  const settled = () => world.until(() => context.getWindow()?.loading === false);
  const recall = () => friend.recall(messageId, groupId);
  return { context, chats, groupId, open, texts, settled, recall };
}

test.each([
  ['loaded', 50],
  ['far back', 25],
])('a message that is %s shows with those before it', async (_name, index) => {
  const { open, texts, settled, context } = await openAt(index);
  open();
  await settled();
  // The window ends at the opened message: index 50 gives "31" to "50", and index 25 gives "6" to
  // "25".
  expect(texts()).toEqual(Array.from({ length: 20 }, (_, id) => `${index - 19 + id}`));
  expect(context.getWindow()?.error).toBeNull();
});

test('a recall elsewhere holds nothing up; a recalled message is unavailable, also later on', async () => {
  const { open, texts, settled, context, recall, chats, groupId } = await openAt(25);
  const other = world.messaging.friend.write('Elsewhere').messageId;
  // The history answer takes 40 ms and the recall comes after about 10 ms, so it falls into the
  // running read.
  world.faults.add({ path: HISTORY, delay: 40, times: 1 });
  open();
  await new Promise((resolve) => setTimeout(resolve, 10));
  world.messaging.friend.recall(other);
  await settled();
  expect(texts()).toHaveLength(20);

  recall();
  await chats.loadConversation('group', groupId, { earlier: true });
  await world.until(() => chats.messagesOf('group', groupId).some(({ recalled }) => recalled));
  const shown = context.getWindow()?.messages ?? [];
  const live = liveSearchWindow(shown, chats.messagesOf('group', groupId));
  expect(live.at(-1)?.text).toBe('消息已撤回');
  // The same message is opened again after its recall: now the list is empty and an error text
  // shows.
  open();
  await settled();
  expect([texts(), context.getWindow()?.error]).toEqual([[], expect.any(String)]);
});

// With neither a known message nor a time, there is no point in the history to read from.
test('without its time an unknown message is unavailable; a new request drops the old one', async () => {
  const { open, settled, context, chats } = await openAt(25, {
    messageId: 'nobody',
    messageSentTime: undefined,
  });
  const end = open();
  await settled();
  expect(context.getWindow()?.error).not.toBeNull();
  open();
  // Ends the first opening, which has already settled. The second one is still loading when the
  // account changes.
  end();
  chats.switchAccount();
  await new Promise((resolve) => setTimeout(resolve, 50));
  // The result of the second opening belongs to the former account and is not published, so the
  // window stays as it was.
  expect(context.getWindow()?.loading).toBe(true);
});
