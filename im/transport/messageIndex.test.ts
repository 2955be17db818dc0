/*
 * Checks how ImMessageIndex joins the copies of one message, gives out local ids, refuses what
 * doesn't fit and makes room. The helpers build messages of one private conversation, and each
 * test fills an index of its own, so no state passes between tests. Most checks compare what
 * remember returns with what values lists afterwards.
 */
import { ImConversationType, ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { advanceClock } from '@/platform/clock/clock.node';
import { IM_MESSAGE_INDEX_BUDGET, ImMessageIndex, messageIndexKey } from './messageIndex';

const message = (fields: ImTransportMessage): ImTransportMessage => ({
  conversationType: ImConversationType.PRIVATE,
  targetId: 'u1',
  senderUserId: 'me',
  messageType: ImMessageType.TEXT,
  sentStatus: ImSentStatus.SENT,
  ...fields,
});
/**
 * Both the sending status and pendingTransport are needed: the index counts a message as unsent
 * only when it has the two.
 */
const unsent = (id: string, fields: ImTransportMessage = {}) =>
  message({
    clientMessageId: id,
    sentStatus: ImSentStatus.SENDING,
    pendingTransport: { clientMessageId: id, objectName: 'RC:TxtMsg', content: {} },
    ...fields,
  });
const sent = (id: string, fields: ImTransportMessage = {}) =>
  message({ messageUId: id, ...fields });

test('the server copy of an unsent message takes its place and its local id', () => {
  const index = new ImMessageIndex();
  const { messageId } = index.remember(unsent('c', { text: 'hello' }));
  // The client id joins the copy to the unsent message. Its own messageId of 1 loses to the local
  // id given before.
  const copy = index.remember(sent('s', { clientMessageId: 'c', messageSeq: 3, messageId: 1 }));

  // The text comes from the known message, as the copy has none, and pendingTransport is dropped
  // because the message is now sent.
  expect(copy).toEqual(
    message({ messageId, messageUId: 's', clientMessageId: 'c', messageSeq: 3, text: 'hello' }),
  );
  expect(index.values()).toEqual([copy]);
  expect(index.getByLocalId(messageId ?? 0)).toBe(copy);
  index.delete('s');
  expect(index.getByLocalId(messageId ?? 0)).toBeUndefined();
});

test('local ids of an earlier run are not given again', () => {
  const earlier = new ImMessageIndex().remember(unsent('a')).messageId ?? 0;
  // An index starts its ids at the clock's time, so one made 1000 ms later begins above the single
  // id given before.
  advanceClock(1000);
  const index = new ImMessageIndex();
  const next = index.remember(unsent('b')).messageId ?? 0;
  expect(next).toBeGreaterThan(earlier);
  // Clearing forgets the messages but not the counter, so the same message gets a higher id.
  index.clear();
  expect(index.remember(unsent('b')).messageId).toBeGreaterThan(next);
});

const recall = sent('s', { messageType: ImMessageType.RECALL, text: '' });
// Each row has the known message, the copy that follows and whether the copy counts. An equal
// number counts, since only a higher known one outdates a copy. A recall counts without any
// number, and then not even number 9 brings the text back.
test.each<[string, ImTransportMessage, ImTransportMessage, boolean]>([
  ['a lower number', sent('s', { messageSeq: 5 }), sent('s', { messageSeq: 4 }), false],
  ['the same number', sent('s', { messageSeq: 5 }), sent('s', { messageSeq: 5 }), true],
  ['an unsent copy', sent('s'), sent('s', { sentStatus: ImSentStatus.FAILED }), false],
  ['a recall', sent('s', { messageSeq: 5 }), recall, true],
  ['a text after its recall', recall, sent('s', { messageSeq: 9 }), false],
])('%s counts as news or not', (_name, known, copy, isNews) => {
  const index = new ImMessageIndex();
  const before = index.remember(known);
  const after = index.remember({ ...copy, extra: 'new' });
  expect(after.extra).toBe(isNews ? 'new' : undefined);
  expect(after === before).toBe(!isNews);
  expect(after.messageId).toBe(before.messageId);
});

test('a known id of another sender is refused and changes nothing', () => {
  const index = new ImMessageIndex();
  const known = index.remember(sent('s'));
  // The check comes before anything is stored, so the higher number doesn't help the copy and the
  // known message stays.
  expect(() => index.remember(sent('s', { senderUserId: 'u2', messageSeq: 9 }))).toThrow(
    'IM_MESSAGE_IDENTITY_MISMATCH',
  );
  expect(index.values()).toEqual([known]);
});

test('the oldest settled messages make room, unsent ones never', () => {
  const index = new ImMessageIndex({ ...IM_MESSAGE_INDEX_BUDGET, messages: 5, perConversation: 3 });
  const keys = () => index.values().map((entry) => entry.messageUId ?? entry.clientMessageId);
  index.remember(unsent('draft'));
  index.remember(sent('other', { targetId: 'u2' }));
  for (const id of ['a', 'b', 'c']) index.remember(sent(id));
  // With 'c' the first conversation has 4 messages where 3 may stay. The draft is passed over as
  // unsent, 'other' belongs elsewhere, so 'a' goes.
  expect(keys()).toEqual(['draft', 'other', 'b', 'c']);
  for (const id of ['third', 'fourth']) index.remember(sent(id, { targetId: 'u3' }));
  // 'third' makes 5 in all and fits. 'fourth' makes 6, and now the oldest settled message of any
  // conversation goes, which is 'other'.
  expect(keys()).toEqual(['draft', 'b', 'c', 'third', 'fourth']);
});

test('with 64 unsent messages another one is refused, while those can still change', () => {
  const index = new ImMessageIndex();
  for (let id = 0; id < 64; id++) index.remember(unsent(`c${id}`));
  expect(() => index.remember(unsent('more'))).toThrow('IM_PENDING_MESSAGE_LIMIT');
  index.delete(messageIndexKey(unsent('c63')));
  index.remember(unsent('in its place'));
  // A message isn't counted against itself: beside c0 there are 63 unsent ones, so its change is
  // let through.
  const failed = index.remember(unsent('c0', { sentStatus: ImSentStatus.FAILED }));
  expect(failed.sentStatus).toBe(ImSentStatus.FAILED);
  // The server's copy settles c0, which leaves 63 unsent messages and room for one more.
  index.remember(sent('s', { clientMessageId: 'c0' }));
  expect(index.remember(unsent('more')).clientMessageId).toBe('more');
});
