/*
 * Feeds hand-made frames to the envelope reader and checks what comes out. The first test shows
 * which fields fall back to the frame and which of the payload's own win. The table then spoils
 * one thing at a time in an otherwise sound message and expects null.
 */
import { readRealtimeEnvelope } from './realtimeEnvelope';

const PAYLOAD = { messageId: 'm1', objectName: 'RC:TxtMsg', content: { content: 'hi' } };
const MESSAGE = {
  sequence: 7,
  senderId: 'u1',
  clientNumber: 'n1',
  channelId: 'live:r1',
  channelType: 2,
  sentAt: 1767225600,
};
/**
 * `message` is spread last, so a case can replace even the payload, as 'no JSON' does.
 */
const read = (payload: object, message = {}) =>
  readRealtimeEnvelope({ ...MESSAGE, payload: JSON.stringify(payload), ...message });

test('what the payload leaves out comes from the frame', () => {
  const envelope = {
    ...PAYLOAD,
    senderId: 'u1',
    messageSeq: 7,
    clientMessageId: 'n1',
    targetId: 'r1',
    conversationType: 'CHATROOM',
    sentAt: 1767225600000,
  };
  // `toEqual` passes over keys that are undefined, so the envelope may have such keys beyond those
  // listed.
  expect(read(PAYLOAD)).toEqual(envelope);
  const own = { clientMessageId: 'c1', targetId: 'g1', conversationType: 'GROUP', sentAt: 5 };
  expect(read({ ...PAYLOAD, ...own })).toEqual({ ...envelope, ...own });
  expect(read(PAYLOAD, { channelId: 'u2', channelType: 1 })?.conversationType).toBe('PERSON');
});

// 2 ** 53 is the first whole number past `Number.MAX_SAFE_INTEGER`.
test.each([
  ['no JSON', PAYLOAD, { payload: 'hi' }],
  ['no content', { ...PAYLOAD, content: undefined }, {}],
  ['too much content', { ...PAYLOAD, content: { content: 'x'.repeat(70_000) } }, {}],
  ['an unknown kind of chat', { ...PAYLOAD, conversationType: 'CHANNEL' }, {}],
  ['a sender without end', PAYLOAD, { senderId: 'x'.repeat(257) }],
  ['a place that numbers can’t hold', PAYLOAD, { sequence: 2 ** 53 }],
])('a message with %s is dropped', (_case, payload, message) => {
  expect(read(payload, message)).toBeNull();
});
