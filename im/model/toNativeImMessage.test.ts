/*
 * Checks the mapping of transport messages and conversations, from the content alone up to whole
 * records. Nearly every case changes a few fields of one received private text, so what a case
 * doesn't name comes from MESSAGE. Content is tested through messageText, which doesn't look at
 * whether a message belongs to a chat; the checks that drop a message are tested through `map`.
 */
import { ImConversationType, ImMessageDirection, ImMessageType, ImSentStatus } from './imEnums';
import { toNativeImConversation } from './toNativeImConversation';
import { messageText, toNativeImMessage } from './toNativeImMessage';
import type { ImTransportMessage } from './transportMessage';

const { TEXT, VOICE, FILE, IMAGE, SIGHT, REFERENCE, RECALL, NATIVE_CUSTOM } = ImMessageType;
const FILE_ID = `${'0a'.repeat(16)}.jpg`;

/**
 * The blanks around the target and the text show that both are trimmed, while `raw` keeps them.
 */
const MESSAGE: ImTransportMessage = {
  messageType: TEXT,
  conversationType: ImConversationType.PRIVATE,
  targetId: ' you ',
  senderUserId: 'you',
  messageUId: 'm1',
  sentTime: 5,
  text: ' Hi ',
};
/**
 * The user is 'me' and the sender 'you', so a message is incoming unless a case says otherwise.
 */
const map = (change: ImTransportMessage) => toNativeImMessage({ ...MESSAGE, ...change }, 'me');

test('maps a received text', () => {
  // toEqual passes over keys whose value is undefined, so optional fields such as `mentioned`
  // needn't be listed.
  expect(map({})).toEqual({
    id: 'm1',
    messageUId: 'm1',
    conversationKind: 'private',
    targetId: 'you',
    senderUserId: 'you',
    sentTime: 5,
    outgoing: false,
    delivery: 'sent',
    rawSource: 'sdk',
    text: 'Hi',
    raw: MESSAGE,
  });
});

const VIDEO = '{"kind":"zant.video","duration":3,"originalName":"a.mp4"}';

test.each<[ImTransportMessage, object]>([
  [{ messageType: VOICE }, { text: '[语音] 1″', duration: 1 }],
  [
    { messageType: VOICE, duration: 3.1 },
    { text: '[语音] 4″', duration: 4 },
  ],
  [
    { messageType: VOICE, duration: 75.2 },
    { text: '[语音] 60″', duration: 60 },
  ],
  [
    { messageType: FILE, extra: VIDEO, name: 'b' },
    { text: '[视频] a.mp4', fileName: 'a.mp4', mediaKind: 'video', duration: 3 },
  ],
  [
    { messageType: FILE, name: 'b' },
    { text: '[文件] b', mediaKind: 'file' },
  ],
  [
    { messageType: FILE, name: 'invoice\u202efdp.apk' },
    { text: '[文件] invoicefdp.apk', fileName: 'invoicefdp.apk' },
  ],
  [{ messageType: SIGHT }, { text: '[视频]', mediaKind: 'video' }],
  [
    { messageType: IMAGE, remote: 'https://a.example/', local: 'file:///b' },
    { text: '[图片]', mediaUri: 'https://a.example/' },
  ],
  [
    { messageType: IMAGE, remote: 'https://a.example/', legacyMedia: { status: 'unavailable' } },
    { text: '[图片]', mediaUri: undefined },
  ],
  [
    { messageType: NATIVE_CUSTOM, file: FILE_ID },
    { text: '[媒体消息]', mediaUri: `im-media://${FILE_ID}` },
  ],
  [{ messageType: NATIVE_CUSTOM }, { text: '[暂不支持的消息]', system: true }],
  [
    { messageType: ImMessageType.COMMAND_NOTIFICATION, data: ' ' },
    { text: '群聊通知', system: true },
  ],
  [
    {
      messageType: REFERENCE,
      referenceMessage: { messageType: RECALL, senderUserId: 'me' },
    },
    { text: 'Hi', reply: { senderUserId: 'me', text: '消息已撤回' } },
  ],
  [
    { messageType: REFERENCE, referenceMessage: { messageType: TEXT, text: ' ' } },
    { reply: { senderUserId: '', text: '引用消息' } },
  ],
])('%j shows %j', (change, content) => {
  expect(messageText({ ...MESSAGE, ...change })).toMatchObject(content);
});

/**
 * A complete card, so that the blank text alone decides in the case below.
 */
const CONTACT = '{"kind":"zant.contact","version":1,"uid":"P12345678","name":"Ana"}';

// A message is dropped for its type, for having no content, or for lacking a chat or a sender. The
// recall has neither a server id nor a usable number, as 0 counts as none, so nothing tells which
// message it recalls.
test.each<[string, ImTransportMessage]>([
  ['command', { messageType: ImMessageType.COMMAND }],
  ['change of a group', { objectName: 'RC:GrpNtf', fields: { operation: 'GroupDataChanged' } }],
  ['empty text, even with a card', { text: ' ', extra: CONTACT }],
  ['message of a chat room', { conversationType: ImConversationType.CHATROOM }],
  ['message of nobody', { senderUserId: ' ' }],
  ['recall of an unknown message', { messageType: RECALL, messageUId: '', messageId: 0 }],
])('a %s shows nothing', (_case, change) => {
  expect(map(change)).toBeUndefined();
});

const PENDING = { clientMessageId: 'c1', objectName: 'RC:TxtMsg', content: {} };
const OWN = { direction: ImMessageDirection.SEND, pendingTransport: PENDING };

// Only SENT lets go of the pending transport; READ counts as sent but keeps it. The last row has
// no direction and comes from 'you', so its failed status says nothing and it counts as sent.
test.each([
  [{ ...OWN, sentStatus: ImSentStatus.SENDING }, 'sending', PENDING],
  [{ ...OWN, sentStatus: ImSentStatus.FAILED }, 'failed', PENDING],
  [{ ...OWN, sentStatus: ImSentStatus.SENT }, 'sent', undefined],
  [{ ...OWN, sentStatus: ImSentStatus.READ }, 'sent', PENDING],
  [{ sentStatus: ImSentStatus.FAILED }, 'sent', undefined],
])('tells the delivery of %j', (change, delivery, pendingTransport) => {
  expect(map(change)).toMatchObject({ delivery });
  expect(map(change)?.pendingTransport).toBe(pendingTransport);
});

test('names messages that have no id of the server', () => {
  // Without a server id the id is made of sender, time and a number: the message id if there is
  // one, else the message type.
  expect(map({ messageUId: ' ' })).toMatchObject({ id: `you:5:${TEXT}` });
  expect(map({ messageUId: '', messageId: 7 })).toMatchObject({ id: 'you:5:7', sdkMessageId: 7 });
});

test('a recall takes the place of the recalled message', () => {
  // All ids and the time differ from those of MESSAGE, so the result shows that the original's
  // win: m0 over m1, and time 2 over 5.
  const originalMessage = { senderUserId: 'me', messageUId: 'm0', messageId: 3, sentTime: 2 };
  const recall = map({ messageType: RECALL, originalMessage });
  expect(recall).toMatchObject({
    id: 'm0',
    sdkMessageId: 3,
    senderUserId: 'me',
    sentTime: 2,
    outgoing: true,
    recalled: 'visible',
    text: '消息已撤回',
  });
  // `raw` is put together anew for a recall and doesn't carry the recalled message along.
  expect(recall?.raw.originalMessage).toBeUndefined();
  expect(map({ messageType: RECALL, deleted: true })).toMatchObject({
    recalled: 'hidden',
    text: '',
  });
});

test('maps conversations; only groups carry topics, though they may be unknown', () => {
  const conversation = { targetId: 'g1', unreadCount: -1, mentionedCount: 2, lastMessage: MESSAGE };
  const group = toNativeImConversation(
    { ...conversation, conversationType: ImConversationType.GROUP, top: true },
    'me',
  );
  expect(group).toMatchObject({ key: 'group:g1', unreadCount: 0, mentionCount: 2, pinned: true });
  expect(group?.latest?.text).toBe('Hi');
  // The key must be there even though its value is undefined, because hasTopicProjection asks with
  // `in`.
  expect(group).toHaveProperty('latestTopic', undefined);
  const conversationType = ImConversationType.PRIVATE;
  const chat = toNativeImConversation({ ...conversation, conversationType }, 'me');
  expect(chat).not.toHaveProperty('latestTopic');
  expect(chat?.pinned).toBe(false);
  // A type that stands for no kind of chat gives no conversation.
  expect(toNativeImConversation({ ...conversation, conversationType: 3 }, 'me')).toBeUndefined();
});
