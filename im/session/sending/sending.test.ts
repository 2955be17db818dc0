/*
 * Runs the chat operations against a simulated service, with a friend on a second phone. One world
 * serves all tests, while the group and the opened chats are new for each; the private chat is
 * with the same friend throughout. Tests add faults by path, so that a request is refused, delayed
 * or loses its answer, and can silence the realtime channel. They then compare what the user sees,
 * through rowsWith, with what the friend has, through received.
 */
import '@/tools/standin/startStandinForApp';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { changeImPrivateRemoval } from '@/im/requests/privateGovernance';
import { readPrivateRemoval } from '@/im/requests/privateRemoval';
import { advanceClock } from '@/platform/clock/clock.node';
import { fileContents } from '@/platform/files/files.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { i18n, initI18n } from '@/ui/i18n/i18n';

/**
 * The stars let a fault match whatever stands in their place, here the version.
 */
const ROOT = '/wallet-app/v*/im';
const SEND = `${ROOT}/transport/messages/send`;

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let groupId = '';
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(async () => {
  // A fault without a number of times stays until it is cleared, so none may reach the next test.
  world.faults.clear();
  groupId = world.createGroup().id;
  chats = await world.open();
});
afterEach(() => {
  // Undoes fallSilent, which the tests below leave in force when they end.
  world.messaging.realtime.speak();
  chats.end();
});

/**
 * A function and not a constant, as the group changes before each test.
 */
const targetOf = (kind: ImConversationKind) => (kind === 'group' ? groupId : world.friendId);
const send = (text: string, kind: ImConversationKind = 'group') =>
  chats.sendText(kind, targetOf(kind), text);
const rowsWith = (text: string, kind: ImConversationKind = 'group') =>
  chats.messagesOf(kind, targetOf(kind)).filter((message) => message.text === text);
/** What the other phone has. */
const received = (text: string, kind: ImConversationKind = 'group') =>
  world.messaging.friend
    .messages(kind === 'group' ? groupId : undefined)
    .filter(({ content, recalled }) => content.content === text && !recalled);

/** A message that the service took, though nobody has heard of that here. */
async function sendUnheard(text: string, kind: ImConversationKind = 'group') {
  // Silent first: otherwise the realtime channel could report the message and the row wouldn't
  // stay failed. The lost answer alone isn't enough.
  world.messaging.realtime.fallSilent();
  world.faults.add({ path: SEND, loseAnswer: true, times: 1 });
  await expect(send(text, kind)).rejects.toThrow();
  const [row] = rowsWith(text, kind);
  expect(row?.delivery).toBe('failed');
  return row?.id ?? '';
}

test('a message shows at once, and becomes the one that the service has', async () => {
  // Not awaited yet, so the row can be seen while it is still on its way.
  const sending = send('Hello', 'private');
  await world.until(() => rowsWith('Hello', 'private').length > 0);
  expect(rowsWith('Hello', 'private')).toMatchObject([{ delivery: 'sending' }]);
  expect(await sending).toBe(true);
  const [{ messageId = '' } = {}] = received('Hello', 'private');
  // The row has taken over the service's id, and there is one row, not the optimistic one beside
  // the sent one.
  expect(rowsWith('Hello', 'private')).toMatchObject([{ id: messageId, delivery: 'sent' }]);
  expect(chats.rowOf('private', world.friendId)?.latest?.id).toBe(messageId);
});

test('a private message that the service won’t take is taken back; any other waits for a new try', async () => {
  const path = `${ROOT}/private/prepare`;
  world.faults.add({ path, status: 403, delay: 50, times: 1 });
  // The catch is attached at once and turns the rejection into a value to look at later. The delay
  // of 50 holds the request open, so the row can be checked as being sent.
  const refused = send('Refused', 'private').catch((error) => error);
  // With what a new try needs, should the account change now.
  expect(rowsWith('Refused', 'private')).toMatchObject([
    { delivery: 'sending', pendingTransport: { content: { content: 'Refused' } } },
  ]);
  expect(await refused).toBeInstanceOf(Error);
  expect(rowsWith('Refused', 'private')).toEqual([]);

  // The same request, but now its answer is lost. Nobody has said no, so the row stays as failed
  // and can be tried again.
  world.faults.add({ path, loseAnswer: true, times: 1 });
  await expect(send('Cut off', 'private')).rejects.toThrow();
  const [row] = rowsWith('Cut off', 'private');
  expect(row?.delivery).toBe('failed');
  expect(await chats.retryMessage('private', world.friendId, row?.id ?? '')).toBe(true);
  expect(received('Cut off', 'private')).toHaveLength(1);
});

test.each(['private', 'group'] as const)(
  'the answer lost in a %s chat: a retry delivers the message once',
  async (kind) => {
    const id = await sendUnheard('Lost', kind);
    // Both start in the same turn, so the second finds the first one's key in the running set and
    // returns false. Hence exactly one true below.
    const retries = [1, 2].map(() => chats.retryMessage(kind, targetOf(kind), id));
    expect((await Promise.all(retries)).filter(Boolean)).toHaveLength(1);
    expect(rowsWith('Lost', kind)).toMatchObject([{ delivery: 'sent' }]);
    expect(received('Lost', kind)).toHaveLength(1);
  },
);

test('a file whose upload was cut off is sent again with everything', async () => {
  const uri = 'file:///cache/notes';
  fileContents.set(uri, new Uint8Array(300));
  // Without a number of times these faults hold for all attempts, so the upload can't recover by
  // itself before the faults are cleared.
  world.faults.add({ path: `${ROOT}/*upload*`, status: 500 });
  world.faults.add({ path: `${ROOT}/*media*`, status: 500 });
  const attachment = { kind: 'file', uri, name: 'notes.txt', size: 300 } as const;
  await expect(chats.sendAttachment('group', groupId, attachment)).rejects.toThrow();
  // The row's text is a label with the file's name, which is how the helper finds it.
  const [row] = rowsWith('[文件] notes.txt');
  expect(row?.delivery).toBe('failed');
  world.faults.clear();
  expect(await chats.retryMessage('group', groupId, row?.id ?? '')).toBe(true);
  expect(world.messaging.friend.messages(groupId).at(-1)?.objectName).toBe('RC:FileMsg');
  // One media row in the group: the retry used the failed row and added no second one.
  expect(chats.messagesOf('group', groupId).filter(({ mediaKind }) => mediaKind)).toHaveLength(1);
});

// The actions are functions because the table is built before the group and the chats exist. The
// video lasts 301 seconds, one more than the five minutes that the error names.
test.each<[string, () => Promise<unknown>, string]>([
  ['a link of a member', () => send('https://a.example'), 'You can’t send links here.'],
  [
    'a call to everybody',
    () => chats.sendText('group', groupId, 'All!', undefined, undefined, [], true),
    'Only the group’s owner and admins',
  ],
  [
    'a broken card',
    () => chats.sendText('group', groupId, 'Card', undefined, { uid: '', name: '' }),
    'This contact card can’t be sent.',
  ],
  [
    'a video that is too long',
    () =>
      chats.sendAttachment('group', groupId, { kind: 'video', uri: 'file:///v', duration: 301 }),
    'up to 5 minutes',
  ],
])('%s is refused before anything shows', async (_name, ask, text) => {
  // Counted before and after, so a row that stayed behind would be noticed.
  const count = chats.messagesOf('group', groupId).length;
  await expect(ask()).rejects.toThrow(text);
  expect(chats.messagesOf('group', groupId)).toHaveLength(count);
});

test('an answer quotes its message, but not one that never left', async () => {
  await send('Question');
  const [question] = rowsWith('Question');
  await chats.sendText('group', groupId, 'Answer', question);
  expect(rowsWith('Answer')[0]?.reply?.text).toBe('Question');
  // The service has this message, yet its row is failed here, and that is enough to refuse the
  // answer.
  await sendUnheard('Unheard');
  const [unsent] = rowsWith('Unheard');
  const answering = chats.sendText('group', groupId, 'Again', unsent);
  await expect(answering).rejects.toThrow('You can’t reply');
});

test('what was taken back while the user answers it doesn’t come back as a quote', async () => {
  const { friend } = world.messaging;
  const { messageId } = friend.write('Secret', { in: groupId });
  await world.until(() => rowsWith('Secret').length > 0);
  // Taken before the recall, so it still holds the old text, like a message that the user has
  // already chosen to answer.
  const [secret] = rowsWith('Secret');
  friend.recall(messageId, groupId);
  await world.until(() => rowsWith('Secret').length === 0);
  // The old object is passed on purpose: sendText has to look up the store's state by itself to
  // find the recall.
  const answering = chats.sendText('group', groupId, 'Really?', secret);
  await expect(answering).rejects.toThrow('You can’t reply');
  expect(received('Really?')).toEqual([]);
});

test('a message that is deleted while its retry begins never leaves', async () => {
  world.faults.add({ path: SEND, status: 503 });
  await expect(send('Regretted', 'private')).rejects.toThrow();
  // Cleared so that the retry could succeed; if nothing is received, the deletion is the reason.
  world.faults.clear();
  const [{ id = '' } = {}] = rowsWith('Regretted', 'private');
  // Not awaited: for a private chat the retry first waits for a request, and the deletion comes in
  // between. When it looks for the row again, the row is gone and it returns false.
  const retrying = chats.retryMessage('private', world.friendId, id);
  await chats.deleteMessage('private', world.friendId, id);
  expect(await retrying).toBe(false);
  expect(received('Regretted', 'private')).toEqual([]);
});

test('a deleted message that had failed leaves its place to the next one', async () => {
  world.faults.add({ path: SEND, status: 503 });
  // The texts run from '0' to '63'. Each send is rejected, hence allSettled; together they use up
  // the room for unsent messages.
  await Promise.allSettled(Array.from({ length: 64 }, (_, id) => send(`${id}`)));
  world.faults.clear();
  await expect(send('One more')).rejects.toThrow('Too many messages are still unsent');
  const [row] = rowsWith('7');
  // One of the 64 goes, so 63 are left and there is room for one more.
  await chats.deleteMessage('group', groupId, row?.id ?? '');
  expect(rowsWith('7')).toEqual([]);
  expect(await send('One more')).toBe(true);
});

test('messages go away for both or for one, also when the first answer was lost', async () => {
  await send('Wrong');
  await send('Private joke');
  const [wrong] = rowsWith('Wrong');
  const [joke] = rowsWith('Private joke');
  world.messaging.realtime.fallSilent();
  // The recall takes effect at the service and just its answer is lost, so the second call meets a
  // message that is already recalled and still has to succeed.
  world.faults.add({ path: `${ROOT}/transport/messages/*`, loseAnswer: true, times: 1 });
  await expect(chats.recallMessage('group', groupId, wrong?.id ?? '')).rejects.toThrow();
  await chats.recallMessage('group', groupId, wrong?.id ?? '');
  expect(received('Wrong')).toEqual([]);
  // A recalled message keeps its row with a notice as its text; two tries must not leave two
  // notices.
  expect(rowsWith('消息已撤回')).toHaveLength(1);

  world.faults.add({ path: `${ROOT}/transport/messages/*`, loseAnswer: true, times: 1 });
  await expect(chats.deleteMessage('group', groupId, joke?.id ?? '')).rejects.toThrow();
  // Whether the second try reports an error doesn't matter here; what counts is what both sides
  // show afterwards.
  await chats.deleteMessage('group', groupId, joke?.id ?? '').catch(() => undefined);
  expect(rowsWith('Private joke')).toEqual([]);
  // Deleting takes the message away for the user alone, so the friend still has it.
  expect(received('Private joke')).toHaveLength(1);
  // With the joke gone, the list falls back to the message before it, which is the notice.
  expect(chats.rowOf('group', groupId)?.latest?.text).toBe('消息已撤回');
});

test('only who looks after a group takes back what others wrote', async () => {
  const { friend, groups } = world.messaging;
  const { messageId } = friend.write('Spam', { in: groupId });
  await world.hears(messageId);
  await world.until(() => rowsWith('Spam').length > 0);
  const recall = () => chats.recallMessage('group', groupId, messageId);
  await expect(recall()).rejects.toThrow('can’t be taken back');
  const member = groups.get(groupId).requireMember(world.userId);
  // The role is raised in two places: here for the service, and in the next line in the store,
  // from which the app reads it.
  Object.assign(member, { role: 'admin', capabilities: ['content'] });
  chats.writer.write({ groups: [{ id: groupId, role: 'admin' }] });
  await recall();
  expect(received('Spam')).toEqual([]);
});

test('a removed chat returns with its messages when that is undone, or when somebody writes', async () => {
  const { friend } = world.messaging;
  const chat = ['private', world.friendId] as const;
  await send('Hello', 'private');
  // Sets the app's clock back by 2000, so the removal has to work although the times on both sides
  // differ. The last line of the test sets it right again.
  advanceClock(-2000);
  await chats.removeConversation(...chat);
  await chats.refresh();
  expect(chats.rowOf(...chat)).toBeUndefined();
  // The undo names the removal by its time, so it is read from what the removal has left.
  const { removedAt } = readPrivateRemoval() ?? {};
  const undo = {
    targetUserId: world.friendId,
    action: 'undo',
    removedAt,
    requestId: 'r1',
  } as const;
  await changeImPrivateRemoval(undo);
  chats.showRemovedConversation(...chat);
  await chats.refresh();
  expect(chats.rowOf(...chat)?.latest?.text).toBe('Hello');

  await chats.removeConversation(...chat);
  // This time nothing is undone: the friend's message alone brings the chat back.
  await world.hears(friend.write('Back').messageId);
  await world.until(() => chats.rowOf(...chat));
  advanceClock(2000);
});

test('a history is cleared once, however often its answer is lost, and stays away', async () => {
  const chat = ['private', world.friendId] as const;
  await send('Old', 'private');
  const path = `${ROOT}/private/history/clear`;
  // Empties the log in place, so the count below covers the clearing alone.
  world.requests.length = 0;
  world.faults.add({ path, loseAnswer: true, times: 1 });
  await expect(chats.clearConversationHistory(...chat)).rejects.toThrow();
  await chats.clearConversationHistory(...chat);
  const clears = world.requests.filter((request) => request.path.endsWith('/history/clear'));
  expect(clears).toHaveLength(2);
  // The second try repeats the first request to the letter, which lets the service see them as
  // one.
  expect(clears[0]?.body).toBe(clears[1]?.body);
  // Loads from the service again, to show that the messages aren't just hidden here.
  await chats.loadConversation(...chat);
  expect(chats.messagesOf(...chat)).toEqual([]);
});

test.each<[string, () => Promise<unknown>]>([
  ['sending', () => send('Hello', 'private')],
  ['pinning', () => chats.setPinned('group', groupId, true)],
  ['removing', () => chats.removeConversation('private', world.friendId)],
  ['clearing', () => chats.clearConversationHistory('private', world.friendId)],
])('%s leaves nothing in another account, whenever that takes over', async (_name, act) => {
  let isDone = false;
  // Moves the change of account one turn later in each round: at once, after one turn, after two
  // and so on. That way it falls into the different waits of the action. The loop ends after the
  // round in which the action is done before the change.
  for (let turns = 0; !isDone; turns++) {
    const acting = act().catch(() => undefined);
    const waiting = (async () => {
      for (let turn = 0; turn < turns; turn++) await new Promise(setImmediate);
    })();
    // True if the action finished first, false if the turns ran out while it was still busy.
    isDone = await Promise.race([acting.then(() => true), waiting.then(() => false)]);
    chats.switchAccount();
    // Waits for the action to end after the change, so that a late write would be in the snapshot.
    await acting;
    const { messages, conversations } = chats.store.getSnapshot();
    expect([messages.size, conversations.length]).toEqual([0, 0]);
  }
});
