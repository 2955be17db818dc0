/*
 * Runs the chat service end to end: a signed-in phone asks over the transport routes, while a
 * friend or stranger acts directly on the messaging objects behind them. Each test gets a fresh
 * service and phone, so sequences, unread counts and permissions start anew. The tests cover
 * private chats, group history by cursor, the limit on messages to strangers, and requests refused
 * for their headers.
 */
import { randomUUID } from 'node:crypto';
import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let phone: Phone;
beforeEach(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterEach(() => standin.close());

/**
 * Each call makes a new client id, so two calls are two messages even with the same text. To test
 * a repeat, build the message once and send that object twice.
 */
const textMessage = (content: string) => ({
  clientMessageId: randomUUID(),
  objectName: 'RC:TxtMsg',
  content: { content },
});

test('a private chat looks the same from both sides, and a repeated message comes once', async () => {
  const { friend } = standin.messaging;
  const chat = { conversationType: 'PERSON', targetId: friend.person.userId };
  const message = { ...chat, ...textMessage('Hello') };
  // Both requests carry the same client id and content, so the second returns the first message
  // and the friend's unread count stays at 1.
  const sent = await phone.ask('POST /transport/messages/send', message);
  expect(await phone.ask('POST /transport/messages/send', message)).toEqual(sent);
  expect(friend.unread()).toBe(1);
  friend.read();
  const { messageId } = friend.reply(sent.messageId, 'Hi');
  expect(friend.unread()).toBe(0);
  const list = () => phone.ask('GET /transport/conversations/list');
  expect((await list()).conversations).toMatchObject([
    { ...chat, unreadCount: 1, latest: { ...chat, messageId, messageSeq: 2 } },
  ]);
  // Hello has sequence 1 and Hi has 2, so naming the id of Hi as read moves readSeq to 2 and
  // leaves nothing unread.
  await phone.ask('POST /transport/conversations/read', { ...chat, messageId });
  expect((await list()).conversations).toMatchObject([{ unreadCount: 0, readSeq: 2 }]);
});

test('whoever was away hears of a group by its cursor, until that is refused', async () => {
  const { friend, groups, desk, chats, people } = standin.messaging;
  const group = groups.create(friend.person);
  desk.join(people.get(phone.userId), group);
  const where = { in: group.id };
  const [first, second] = [friend.write('1', where), friend.write('2', where)];
  const chat = { conversationType: 'GROUP', targetId: group.id, limit: 2 };
  const ask = (more = {}) => phone.ask('POST /transport/messages/history', { ...chat, ...more });
  // The messages 1 and 2 have the sequences 2 and 3, and with a limit of 2 an older entry is left,
  // hence hasMore.
  const head = await ask();
  expect(head).toMatchObject({ messages: [{ messageSeq: 3 }, { messageSeq: 2 }], hasMore: true });
  // Three changes follow the head cursor: a recall, a new message with sequence 4, and a deletion
  // on the phone's own side. With a limit of 2 the first page brings the recall and the new
  // message, and the next one the deletion.
  friend.recall(first.messageId, group.id);
  friend.write('3', { ...where, mentions: [phone.userId] });
  await phone.ask('POST /transport/messages/delete', { ...chat, messageId: second.messageId });
  const changes = await ask({ afterCursor: head.nextAfterCursor });
  expect(changes).toMatchObject({
    messages: [{ messageId: first.messageId, recalled: true, content: {} }, { messageSeq: 4 }],
    hasMore: true,
  });
  const rest = await ask({ afterCursor: changes.nextAfterCursor });
  expect(rest).toMatchObject({ messages: [{ messageSeq: 3, deleted: true }], hasMore: false });
  expect(chats.side(people.get(phone.userId), 'GROUP', group.id).mentions).toBe(1);
  // This raises the generation from 1 to 2, so a cursor made just before no longer matches.
  chats.refuseCursors();
  expect(await ask({ afterCursor: rest.nextAfterCursor })).toEqual({ status: 400, code: 40003 });
});

test('strangers send a few messages, then wait for an answer', async () => {
  const stranger = standin.messaging.people.add('Stranger');
  const chat = { conversationType: 'PERSON', targetId: stranger.userId };
  const send = () =>
    phone.ask('POST /transport/messages/send', { ...chat, ...textMessage('Hello?') });
  // The requests run one after the other, so it is certain that the fourth is the refused one. An
  // accepted answer has no status field, hence undefined.
  const answers = [await send(), await send(), await send(), await send()];
  expect(answers.map(({ status }) => status)).toEqual([undefined, undefined, undefined, 403]);
});

// Each row gives a name, the headers that replace the phone's usual ones, and the expected
// refusal.
test.each([
  ['an old app', { 'x-app-version': '2.5.0' }, { status: 426, code: 40005 }],
  ['no proof', { 'x-zant-device-signature': '' }, { status: 403, code: 40001 }],
  ['another account', { 'x-zant-social-uid': 'ZP00000000' }, { status: 403, code: 40001 }],
])('a request with %s is refused', async (_, headers, refusal) => {
  expect(await phone.ask('GET /groups', undefined, headers)).toEqual(refusal);
});
