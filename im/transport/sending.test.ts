/*
 * Sends texts, attachments and live comments through the engine to a messaging service that runs
 * for the tests. Each test looks at both ends: what the friend has received, and the states and
 * lists that this device keeps. Faults put on the send path make answers fail, get lost or come
 * back odd, to show that a message keeps its identity until it is sent. One world serves all tests
 * and is restarted before each.
 */
import '@/tools/standin/startStandinForApp';
import { ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { fileContents } from '@/platform/files/files.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { getImConversations } from './conversations';
import { joinImLiveChatroom, leaveImLiveChatroom } from './engine';
import { getImMessages } from './history';
import { type LiveComment, subscribeImLiveComments } from './liveChatrooms';
import { clearImUnread, getImMessageByUid } from './messageActions';
import {
  createImText,
  discardUnsentImMessage,
  type ImTextRequest,
  sendImAttachment,
  sendImLiveChatroomText,
  sendImMessage,
} from './sending';

const SEND = '/wallet-app/v2/im/transport/messages/send';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let friendId = '';
/**
 * Writes to the friend unless `more` names another chat: its fields are spread last, so they win
 * over the defaults.
 */
const write = (
  text: string,
  more: Partial<ImTextRequest> = {},
  onChanged?: (message: ImTransportMessage) => void,
) => {
  const { userId } = world;
  const request = { kind: 'private', targetId: friendId, senderUserId: userId, text } as const;
  return sendImMessage(createImText({ ...request, ...more }), userId, onChanged);
};

beforeAll(async () => {
  world = await startEngineWorld();
  friendId = world.messaging.friend.person.userId;
});
afterAll(() => world.end());
beforeEach(async () => {
  // The faults go first, so that the restart doesn't meet one that an earlier test left behind.
  world.faults.clear();
  await world.restart();
});

test('two people write to each other, and agree on what is unread', async () => {
  const { friend } = world.messaging;
  const sent = await write('Hello');
  expect(friend.unread()).toBe(1);
  const answer = friend.reply(sent.messageUId ?? '', 'Hi');
  await world.hears(answer.messageId);
  const referenceMessage = getImMessageByUid(answer.messageId, world.userId);
  await write('How are you?', { referenceMessage });
  expect(friend.messages().at(-1)).toMatchObject({
    objectName: 'RC:ReferenceMsg',
    content: { referenceMessage: { content: 'Hi', messageUId: answer.messageId } },
  });

  // Of the three messages only the friend's "Hi" counts as unread, although the user has written
  // after it. Clearing then moves readSeq to 3, the place of the user's own last message.
  const [chat] = await getImConversations();
  expect(chat).toMatchObject({ unreadCount: 1, lastMessage: { text: 'How are you?' } });
  await clearImUnread('private', friendId, world.userId);
  expect((await getImConversations())[0]).toMatchObject({ unreadCount: 0, readSeq: 3 });
});

test('an answer to an answer to an answer can be answered', async () => {
  let message = await write('0');
  for (let id = 1; id <= 6; id++) {
    message = await write(`${id}`, { referenceMessage: message });
  }
  // Message 6 quotes 5, which quotes 4, which quotes 3. What lies deeper is not compared.
  const { referenceMessage } = world.messaging.friend.messages().at(-1)?.content ?? {};
  expect(referenceMessage).toMatchObject({
    content: '5',
    referenceMessage: { content: '4', referenceMessage: { content: '3' } },
  });
});

test('people mention each other in a group', async () => {
  const { friend, chats } = world.messaging;
  const group = world.createGroup();
  const fromFriend = friend.write('You!', { in: group.id, mentions: [world.userId] });
  await world.hears(fromFriend.messageId);
  const chat = { kind: 'group', targetId: group.id } as const;
  // The ids are trimmed, blank ones dropped and repeated ones merged, so these three entries leave
  // just the friend.
  await write('And you!', { ...chat, mentionedUserIds: [` ${friendId} `, '', friendId] });
  // Mentioning all wins over the named ids: the type becomes 0 instead of 1, and the list goes out
  // empty.
  await write('All!', { ...chat, mentionedAll: true, mentionedUserIds: ['nobody'] });
  await write('Nobody.', { ...chat, mentionedUserIds: [] });
  // Two of the three messages mention the friend: the one that names them and the one to all. An
  // empty list mentions nobody.
  expect(chats.side(friend.person, 'GROUP', group.id).mentions).toBe(2);
  expect(friend.messages(group.id).slice(-3)).toMatchObject([
    { content: { mentionedInfo: { type: 1, userIdList: [friendId] } } },
    { content: { mentionedInfo: { type: 0, userIdList: [] } } },
    { content: { content: 'Nobody.' } },
  ]);
  const listed = (await getImConversations()).find(({ targetId }) => targetId === group.id);
  expect(listed).toMatchObject({ mentionedCount: 1, lastMessage: { mentionedInfo: undefined } });
});

test('a photo and a large file arrive whole', async () => {
  const { friend, uploads } = world.messaging;
  // With chunks of 1 MiB, the file of 5 MiB and one byte needs a sixth chunk for its last byte,
  // while the image of 300 bytes fits into one.
  uploads.chunkBytes = 1024 * 1024;
  for (const [kind, size] of [
    ['image', 300],
    ['file', 5 * 1024 * 1024 + 1],
  ] as const) {
    const uri = `file:///cache/${kind}`;
    // The fill differs by size, 49 for the image and 244 for the file, so the bytes of one can't
    // pass for those of the other.
    fileContents.set(uri, new Uint8Array(size).fill(size % 251));
    await sendImAttachment({
      kind: 'private',
      targetId: friendId,
      attachment: { kind, uri },
      expectedUserId: world.userId,
    });
    const file = uploads.list().at(-1)?.file;
    expect(friend.messages().at(-1)?.content).toMatchObject({ file: file?.id, size });
    expect(file?.bytes.equals(fileContents.get(uri) ?? new Uint8Array())).toBe(true);
  }
});

describe('the answer to a message that the service took gets lost', () => {
  // The service stores the message, but the sender sees a network failure. It happens once, so a
  // second try gets its answer.
  beforeEach(() => world.faults.add({ path: SEND, loseAnswer: true, times: 1 }));
  const copies = (text: string) =>
    world.messaging.friend.messages().filter(({ content }) => content.content === text);

  test('its copy from the socket tells that it is sent', async () => {
    // Either may come first. If the copy is there before the failure, the send itself resolves as
    // sent; if not, it rejects, and the copy has to be awaited.
    const message = await write('Lost').catch(async () => {
      await world.until(() => world.heard.some(({ text }) => text === 'Lost'));
      return world.heard.find(({ text }) => text === 'Lost');
    });
    expect(message?.sentStatus).toBe(ImSentStatus.SENT);
    expect(copies('Lost')).toHaveLength(1);
  });

  test('without a socket it can be sent again, also by the next run, and arrives once', async () => {
    // No copy can come back now, so the failure stands and the row stays unsent.
    world.messaging.realtime.fallSilent();
    const states: ImTransportMessage[] = [];
    const sending = write('Again', {}, (message) => states.push(message));
    await expect(sending).rejects.toThrow('Network request failed');
    world.messaging.realtime.speak();
    const unsent = states.at(-1) ?? {};
    expect(unsent.sentStatus).toBe(ImSentStatus.FAILED);

    await world.restart();
    // A trip through JSON leaves what storage could keep. The client id and the pending content
    // must survive it, since the new run has only these to repeat the same message.
    const stored = JSON.parse(JSON.stringify(unsent));
    const sent = await sendImMessage(stored, world.userId);
    expect(sent.sentStatus).toBe(ImSentStatus.SENT);
    // Both tries carried the same client id, so the friend holds one message and not two.
    expect(copies('Again')).toHaveLength(1);
  });
});

test('a full outbox holds up nothing else, and has room again once a message is deleted', async () => {
  const { friend } = world.messaging;
  world.faults.add({ path: SEND, status: 503 });
  // Each failed message stays pending and keeps its place, so 64 of them fill the outbox.
  const failures = await Promise.allSettled(Array.from({ length: 64 }, (_, id) => write(`${id}`)));
  expect(failures.every(({ status }) => status === 'rejected')).toBe(true);
  world.faults.clear();
  // The service answers again by now, so this refusal comes from the full outbox alone.
  await expect(write('One more')).rejects.toThrow('IM_PENDING_MESSAGE_LIMIT');

  // Incoming messages take no place in the outbox, so the friend's news still gets in.
  const { messageId } = friend.write('News');
  await world.hears(messageId);
  const unsent = await getImMessages('private', friendId, 0, 100, 'local', world.userId);
  const [failed = {}] = unsent.filter(({ sentStatus }) => sentStatus === ImSentStatus.FAILED);
  // Deleting one of the 64 frees the place that the next message needs.
  discardUnsentImMessage(failed, world.userId);
  expect((await write('One more')).sentStatus).toBe(ImSentStatus.SENT);
});

// The last column is matched against whatever comes out: the message when the send resolves, or
// the error when it throws. A refusal by the service resolves with a failed message, while an
// answer that can't be read throws.
test.each<[string, object, object]>([
  ['no place yet', { messageSeq: 0 }, { sentStatus: ImSentStatus.SENDING }],
  ['a refusal', { deliveryStatus: 'failed' }, { sentStatus: ImSentStatus.FAILED }],
  ['the id of another', { clientMessageId: 'x' }, { message: 'IM_MESSAGE_ACK_INVALID' }],
  ['no time', { sentAt: 'soon' }, { message: 'IM_MESSAGE_ACK_INVALID' }],
])('an answer with %s: the message can be sent again', async (_name, fields, result) => {
  // The answer is a good one until `fields` replaces a part of it, so each row tests a single
  // flaw.
  const data = { messageId: `m${_name}`, messageSeq: 1, sentAt: 5, ...fields };
  world.faults.add({ path: SEND, status: 200, body: { success: true, data }, times: 1 });
  const states: ImTransportMessage[] = [];
  const sending = write('Odd', {}, (message) => states.push(message));
  expect(await sending.catch((error) => error)).toMatchObject(result);
  // The last state heard holds the pending content, so this goes out under the same client id.
  const sent = await sendImMessage(states.at(-1) ?? {}, world.userId);
  // The second try updates the row of the first: the local id stays as it was in the first state.
  expect(sent).toMatchObject({ messageId: states[0]?.messageId, sentStatus: ImSentStatus.SENT });
});

test("a live room shows its writer's comment, and forgets those that fail", async () => {
  const comments: LiveComment[] = [];
  await joinImLiveChatroom('room');
  subscribeImLiveComments('room', (comment) => comments.push(comment));
  await sendImLiveChatroomText('room', ' Hi ', world.userId);
  expect(comments[0]).toMatchObject({ text: 'Hi', senderUserId: world.userId, robot: false });

  // If failed comments kept their places, these 64 would fill the outbox and the message after
  // them would be refused. The fault is used up by then, so that message meets a working service.
  world.faults.add({ path: SEND, status: 503, times: 64 });
  const comment = () => sendImLiveChatroomText('room', 'Lost', world.userId);
  for (let time = 0; time < 64; time++) await expect(comment()).rejects.toThrow();
  await write('The outbox has room');
  await leaveImLiveChatroom('room');
});
