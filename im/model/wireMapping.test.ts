/*
 * Checks the mapping of transport envelopes from both sides: what a good message or conversation
 * turns into, and which error code a broken one throws. Two complete envelopes serve as the base,
 * and the cases overwrite single fields of them through small helpers. Content is treated more
 * gently than the envelope around it, so its table expects missing fields where the others expect
 * errors.
 */
import { ImConversationType, ImMessageDirection, ImMessageType, ImSentStatus } from './imEnums';
import type { ImTransportConversationEnvelope, ImTransportEnvelope } from './transportEnvelope';
import { contentFields, mapTransportConversation, mapTransportMessage } from './wireMapping';

jest.mock('@/config/environment', () => ({
  ...jest.requireActual('@/config/environment'),
  // The plain http address in the `remote` table is accepted because its origin equals this one;
  // the other http address there is refused.
  getAppApiBaseUrl: () => 'http://localhost:4000/api',
}));

const FILE = `${'0a'.repeat(16)}.jpg`;

/**
 * The sender is the user the helpers map for, so this is an own message unless a case changes
 * `senderId`. `secret` has no field of its own in the result and shows up only in `rawData` and
 * `fields`.
 */
const MESSAGE: ImTransportEnvelope = {
  messageId: 'm1',
  senderId: 'me',
  targetId: 'you',
  objectName: 'RC:TxtMsg',
  conversationType: 'PERSON',
  messageSeq: 5,
  sentAt: '2026-03-02T10:00:00.000Z',
  content: { content: 'Hello', secret: 1 },
};
const GROUP: ImTransportConversationEnvelope = {
  targetId: 'g1',
  conversationType: 'GROUP',
  unreadCount: 2,
  readSeq: 3,
  pinned: true,
  muted: true,
};

/**
 * The loose type of `change` lets cases carry values that the envelope's type forbids.
 */
const message = (change: object) => mapTransportMessage({ ...MESSAGE, ...change }, 'me');
const conversation = (change: object) => mapTransportConversation({ ...GROUP, ...change }, 'me');

test('maps a sent text', () => {
  // `toEqual` passes over properties that are undefined, so the content fields that are absent
  // here needn't be listed.
  expect(message({})).toEqual({
    messageType: ImMessageType.TEXT,
    conversationType: ImConversationType.PRIVATE,
    targetId: 'you',
    senderUserId: 'me',
    messageUId: 'm1',
    messageSeq: 5,
    sentTime: Date.parse('2026-03-02T10:00:00.000Z'),
    content: 'Hello',
    text: 'Hello',
    messageIdentifier: 'RC:TxtMsg',
    objectName: 'RC:TxtMsg',
    rawData: '{"content":"Hello","secret":1}',
    fields: MESSAGE.content,
    direction: ImMessageDirection.SEND,
    sentStatus: ImSentStatus.SENT,
  });
});

// `constructor` is a name that plain objects inherit, so it shows that the lookup finds only
// listed names. The recalled case keeps the text's object name, and the recall still decides the
// type.
test.each([
  [{ objectName: 'RC:HQVCMsg' }, ImMessageType.VOICE],
  [{ objectName: 'RC:GrpNtf' }, ImMessageType.NATIVE_CUSTOM],
  [{ objectName: 'constructor' }, ImMessageType.NATIVE_CUSTOM],
  [{ recalled: true }, ImMessageType.RECALL],
])('%j is of type %i', (change, type) => {
  expect(message(change).messageType).toBe(type);
});

// Sending again takes an own message, a client id that isn't empty, and a state of sending, which
// a sequence of 0 is enough for. The failed case keeps the sequence 5, so it isn't sending and has
// nothing pending.
test.each([
  ['an own unsent message', { messageSeq: 0, clientMessageId: 'c' }, ImSentStatus.SENDING, true],
  ['an own one without an id', { messageSeq: 0, clientMessageId: '' }, ImSentStatus.SENDING, false],
  [
    "somebody else's",
    { messageSeq: 0, clientMessageId: 'c', senderId: 'you' },
    ImSentStatus.SENDING,
    false,
  ],
  ['a failed one', { deliveryStatus: 'failed', clientMessageId: 'c' }, ImSentStatus.FAILED, false],
])('tells whether %s can be sent again', (_case, change, status, canBeSentAgain) => {
  const mapped = message(change);
  expect(mapped.sentStatus).toBe(status);
  expect(mapped.pendingTransport !== undefined).toBe(canBeSentAgain);
});

// The time 9e15 is a finite number but lies beyond the latest date of 8.64e15. The empty array
// fails on the content check, which has its own code, although the envelope around it is sound.
test.each([
  [{ content: [] }, 'IM_CONTENT_INVALID'],
  [{ messageId: '' }, 'IM_MESSAGE_ENVELOPE_INVALID'],
  [{ senderId: 'a'.repeat(257) }, 'IM_MESSAGE_ENVELOPE_INVALID'],
  [{ conversationType: 'toString' }, 'IM_MESSAGE_ENVELOPE_INVALID'],
  [{ messageSeq: 1.5 }, 'IM_MESSAGE_ENVELOPE_INVALID'],
  [{ clientMessageId: 1 }, 'IM_MESSAGE_ENVELOPE_INVALID'],
  [{ sentAt: -1 }, 'IM_MESSAGE_TIME_INVALID'],
  [{ sentAt: 'soon' }, 'IM_MESSAGE_TIME_INVALID'],
  [{ sentAt: 9e15 }, 'IM_MESSAGE_TIME_INVALID'],
])('refuses a message with %j', (change, code) => {
  expect(() => message(change)).toThrow(code);
});

// A field that doesn't fit becomes undefined, which `toEqual` treats as absent, hence the empty
// results. One wrong entry in `userIdList` drops the whole mention. In the nested quote the type 2
// is known and kept while the file name is dropped; the outer quote has no type and becomes
// UNKNOWN.
test.each([
  [{ remote: 'https://A.example' }, { remote: 'https://a.example/' }],
  [{ remote: 'http://a.example' }, {}],
  [{ remote: 'http://localhost:4000/a' }, { remote: 'http://localhost:4000/a' }],
  [{ remote: 'https://me@a.example' }, {}],
  [{ remote: 'https://a.example/#b' }, {}],
  [{ remote: 'a' }, {}],
  [{ file: FILE }, { file: FILE }],
  [{ file: FILE.toUpperCase() }, {}],
  [{ mediaId: `${FILE}23456789` }, {}],
  [{ duration: '3', name: 1, other: 'a' }, {}],
  [{ mentionedInfo: { type: 0 } }, { mentionedInfo: { type: 0 } }],
  [{ mentionedInfo: { type: 2 } }, {}],
  [{ mentionedInfo: { type: 1, userIdList: ['a', 1] } }, {}],
  [
    { referenceMessage: { content: 'a', referenceMessage: { messageType: 2, file: 'b' } } },
    {
      referenceMessage: {
        content: 'a',
        text: 'a',
        messageType: ImMessageType.UNKNOWN,
        referenceMessage: { messageType: ImMessageType.TEXT },
      },
    },
  ],
])('keeps of %j what fits', (content, fields) => {
  expect(contentFields(content)).toEqual(fields);
});

test('maps a group with its topics', () => {
  // A latest message has to carry the target and type of its conversation, so the private text is
  // readdressed to the group.
  const latest = { ...MESSAGE, conversationType: 'GROUP', targetId: 'g1' };
  expect(conversation({ latest, topicsCount: 1, latestTopic: topic({}) })).toEqual({
    targetId: 'g1',
    conversationType: ImConversationType.GROUP,
    unreadCount: 2,
    readSeq: 3,
    mentionedCount: 0,
    top: true,
    notificationLevel: 1,
    lastMessage: expect.objectContaining({ text: 'Hello' }),
    topicsCount: 1,
    latestTopic: { id: 't1', title: 'News', sentTime: 7, messageId: 'm2', preview: 'Hi' },
  });
});

test('cuts previews between characters, and shows none of a recalled message', () => {
  const latestTopic = topic({ content: { content: `a${'😀'.repeat(300)}` } });
  // The expected preview holds 240 characters, the `a` and 239 emoji, which are 479 UTF-16 units.
  // It ends on a whole emoji and not on half of a surrogate pair.
  expect(conversation({ latestTopic }).latestTopic?.preview).toBe(`a${'😀'.repeat(239)}`);
  const recalled = conversation({ latestTopic: topic({ recalled: true }) }).latestTopic;
  expect(recalled).toEqual({
    id: 't1',
    title: 'News',
    sentTime: 7,
    messageId: 'm2',
    recalled: true,
  });
});

// Topics are refused for a private conversation even when their count is 0. The sequence here is
// one higher than the fixture's, which is accepted. The last case fails because the private
// message belongs to `you` and not to g1.
test.each([
  [{ targetId: '' }, 'IM_CONVERSATION_ENVELOPE_INVALID'],
  [{ topicsCount: -1 }, 'IM_TOPIC_ACTIVITY_INVALID'],
  [{ conversationType: 'PERSON', topicsCount: 0 }, 'IM_TOPIC_ACTIVITY_SCOPE_INVALID'],
  [{ latestTopic: topic({ targetId: 't2' }) }, 'IM_TOPIC_ACTIVITY_SCOPE_INVALID'],
  [{ latestTopic: topic({ sequence: '18446744073709551616' }) }, 'IM_TOPIC_ACTIVITY_SCOPE_INVALID'],
  [{ latestTopic: { ...topic({}), title: '😀'.repeat(81) } }, 'IM_TOPIC_ACTIVITY_SCOPE_INVALID'],
  [{ latestTopic: topic({ content: 'a' }) }, 'IM_CONTENT_INVALID'],
  [{ latestTopic: topic({ sentAt: 0.5 }) }, 'IM_TOPIC_ACTIVITY_TIME_INVALID'],
  [{ latest: MESSAGE }, 'IM_CONVERSATION_MESSAGE_SCOPE_INVALID'],
])('refuses a conversation with %j', (change, code) => {
  expect(() => conversation(change)).toThrow(code);
});

/**
 * `change` goes into the topic's latest message, so a case about the title has to spread the
 * result and overwrite it outside. The sequence is a string because a number would round it up to
 * 18446744073709551616, the very value that is refused.
 */
function topic(change: object) {
  const latest = {
    conversationType: 'CHANNEL',
    targetId: 't1',
    messageId: 'm2',
    senderId: 'you',
    objectName: 'RC:TxtMsg',
    sequence: '18446744073709551615',
    content: { content: 'Hi' },
    sentAt: 7,
  };
  return { id: 't1', title: 'News', latest: { ...latest, ...change } };
}
