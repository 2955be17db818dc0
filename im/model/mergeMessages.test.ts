/*
 * Checks how two lists become one without double messages, and when two records count as one
 * message. The first tests take named stages of a single message and merge them in both orders,
 * since which copy stays may depend on the one that came first. Tests about places in a group
 * build raw service messages and convert them, because the order there also rests on the number in
 * the raw part. The last ones cover the window limit and the comparison of two single records.
 */
import { isSameNativeImMessage, mergeNativeImMessages } from './mergeMessages';
import type { NativeImMessage } from './nativeImMessage';
import { manyMessages, receivedMessage, unsentMessage } from './testing/messageFixtures';
import { toNativeImMessage } from './toNativeImMessage';
import type { ImTransportMessage } from './transportMessage';

const own = (change: Partial<NativeImMessage>) => unsentMessage({ delivery: 'sent', ...change });
const recall = (change: Partial<NativeImMessage>) => own({ recalled: 'visible', ...change });

/** The copies of one message, from the press of the button to its recall. */
const COPIES = {
  optimistic: unsentMessage({ id: 'local:1', clientMessageId: 'c1' }),
  failed: unsentMessage({
    id: 'me:5:7',
    clientMessageId: 'c1',
    sdkMessageId: 7,
    delivery: 'failed',
  }),
  sent: own({ id: 's1', messageUId: 's1', clientMessageId: 'c1', sdkMessageId: 7 }),
  stored: own({ id: 's1', messageUId: 's1' }),
  recalled: recall({ id: 's1', messageUId: 's1', sdkMessageId: 7, sentTime: 9 }),
  hidden: recall({ id: 's1', messageUId: 's1', sdkMessageId: 7, recalled: 'hidden', sentTime: 9 }),
};
type Copy = keyof typeof COPIES;

/**
 * The same objects are passed each time, so a difference in the result comes from the merge and
 * not from the fixtures.
 */
const merged = (existing: readonly Copy[], incoming: readonly Copy[]) =>
  mergeNativeImMessages(
    existing.map((name) => COPIES[name]),
    incoming.map((name) => COPIES[name]),
  );

// Only optimistic/failed and sent/stored depend on the order: neither copy outranks the other, so
// the later one stays. In the other rows one copy wins from both sides.
test.each<[Copy, Copy, Copy, Copy]>([
  // What stays of the first two in this order, then in the other.
  ['optimistic', 'failed', 'failed', 'optimistic'],
  ['optimistic', 'sent', 'sent', 'sent'],
  ['failed', 'sent', 'sent', 'sent'],
  ['failed', 'recalled', 'recalled', 'recalled'],
  ['failed', 'hidden', 'hidden', 'hidden'],
  ['sent', 'stored', 'stored', 'sent'],
  ['sent', 'recalled', 'recalled', 'recalled'],
  ['sent', 'hidden', 'hidden', 'hidden'],
  ['stored', 'recalled', 'recalled', 'recalled'],
  ['stored', 'hidden', 'hidden', 'hidden'],
  ['recalled', 'hidden', 'hidden', 'hidden'],
])('of the copies "%s" and "%s" one stays, whichever comes first', (one, other, last, first) => {
  // The time is left out on purpose: a recall takes over the sentTime of the copy it replaces, so
  // it would differ from the entry in COPIES.
  const names = ['id', 'clientMessageId', 'delivery', 'recalled'] as const;
  const identity = (message: NativeImMessage | undefined) => names.map((name) => message?.[name]);
  const there = merged([one], [other]);
  const back = merged([other], [one]);
  expect(there.map(identity)).toEqual([identity(COPIES[last])]);
  expect(back.map(identity)).toEqual([identity(COPIES[first])]);
});

test("in a private chat the other person's recall leaves alone what the user wrote", () => {
  const mine = own({ id: 's1', messageUId: 's1' });
  const { targetId } = mine;
  // The ids stay equal, so both are matched as copies. A sender equal to targetId is what makes
  // this the other person's recall.
  const theirs = { ...mine, senderUserId: targetId, outgoing: false, recalled: 'visible' } as const;
  expect(mergeNativeImMessages([mine], [theirs])).toEqual([mine]);
  expect(mergeNativeImMessages([theirs], [mine])).toEqual([mine]);
  // This sender is not the targetId, so the recall counts although the user didn't send it.
  const bySystem = { ...theirs, senderUserId: 'service' };
  expect(mergeNativeImMessages([mine], [bySystem])[0]?.recalled).toBe('visible');
});

test('the notice of a recall stands where the message stood', () => {
  // The recall itself says 9, but it takes the 5 of the message it replaces. With nothing to
  // replace, as in the next line, its own 9 stays.
  expect(merged(['sent'], ['recalled'])[0]?.sentTime).toBe(5);
  expect(merged([], ['recalled'])[0]?.sentTime).toBe(9);
});

test.each<[Copy, string | undefined]>([
  ['stored', undefined],
  ['recalled', 'visible'],
])('a copy may show that "%s" and an unsent one are one message', (held, recalled) => {
  // Without the device number the held copy knows only s1 and the optimistic one only c1.
  // COPIES.sent carries both, so its arrival joins them: it replaces both, or, when a recall is
  // held, the recall stays and the optimistic copy goes.
  const other = { ...COPIES[held], sdkMessageId: undefined };
  const list = mergeNativeImMessages([other, COPIES.optimistic], [COPIES.sent]);
  expect(list.map((message) => message.recalled)).toEqual([recalled]);
});

test('messages that share a number of this device are told apart by the server’s ids', () => {
  const one = own({ id: 's1', messageUId: 's1', sdkMessageId: 7 });
  const other = own({ id: 's2', messageUId: 's2', sdkMessageId: 7 });
  const unnamed = own({ id: 'me:5:7', sdkMessageId: 7 });
  // The unnamed message could be s1 or s2. With two candidates for number 7 no match is made, so
  // it stays as a message of its own.
  expect(mergeNativeImMessages([one], [other, unnamed])).toEqual([one, other, unnamed]);
  // The dropped copy told which message the unnamed one is.
  const dropped = unsentMessage({ id: 's1', messageUId: 's1', sdkMessageId: 7 });
  // The dropped copy loses to the unnamed one, which is already sent, but leaves s1 as its server
  // id. Otherwise s2 would be the only message to match number 7 and would replace it.
  expect(mergeNativeImMessages([unnamed], [dropped, other])).toEqual([unnamed, other]);
});

/** A message of a group, as the service tells it. */
function told(messageUId: string, messageSeq: number, change: ImTransportMessage = {}) {
  const chat = { conversationType: 2, messageType: 2, targetId: 'g1', senderUserId: 'me' } as const;
  // The change is spread last, so RECALLED can turn messageType 2 into 8.
  const raw = { ...chat, text: 'Hi', sentTime: 5, messageUId, messageSeq, ...change };
  return toNativeImMessage(raw, 'me') ?? receivedMessage();
}
const RECALLED = { messageType: 8, recallTime: 9 } as const;

test('messages of one time stand as the service numbers them, also recalled and unsent ones', () => {
  const list = [told('a', 1), told('b', 2), told('c', 3)];
  // All times are 5, so the numbers decide. The unsent message has number 0 and must still come
  // last, not before 'a'.
  const news = [told('new', 0, { sentStatus: 0 }), told('a', 1, RECALLED)];
  const ids = mergeNativeImMessages(list, news).map(({ id }) => id);
  expect(ids).toEqual(['a', 'b', 'c', 'new']);
});

test('a recalled message keeps its place beside a copy that tells only when it was recalled', () => {
  const copy = told('a', 1, RECALLED);
  const inPlace = mergeNativeImMessages([told('a', 1), told('b', 2)], [copy]);
  // The reverse of the merge above: the bare copy is held first, and the one that already has its
  // place arrives. The held copy must not pass on a place it doesn't know.
  const ids = mergeNativeImMessages([copy], inPlace).map(({ id }) => id);
  expect(ids).toEqual(['a', 'b']);
});

test('a recall also replaces the copy of which this device believes that it was never sent', () => {
  // Only c1 links the two: the server id is empty here, and the device numbers 7 and 99 differ.
  const unsent = told('', 0, { clientMessageId: 'c1', messageId: 7, sentStatus: 1 });
  const recalled = told('a', 1, { ...RECALLED, clientMessageId: 'c1', messageId: 99 });
  expect(mergeNativeImMessages([unsent], [recalled])).toHaveLength(1);
});

const CALL = {
  summaryId: 'call-summary:r1',
  reservationId: 'r1',
  callerUserId: 'me',
  calleeUserId: 'you',
  mediaType: 'audio',
  outcome: 'missed',
  endedAt: 5,
  durationSeconds: 0,
} as const;

test.each<[string, Partial<NativeImMessage>, number]>([
  // What two copies with different ids come to.
  ['a red packet', { redPacket: { version: 2, packetId: 'p1' } }, 1],
  ['a call', { callSummary: CALL }, 1],
  ['a call in a group', { callSummary: CALL, conversationKind: 'group' }, 2],
  ['older history', { clientMessageId: 'c1', historySource: 'rongcloud' }, 2],
])('merges %s by its own keys', (_case, fields, count) => {
  const copies = [receivedMessage({ ...fields, id: 'a' }), receivedMessage({ ...fields, id: 'b' })];
  // Where the copies merge, the later one, 'b', stays; where they don't, slice(-2) expects both.
  expect(mergeNativeImMessages([], copies)).toEqual(copies.slice(-count));
});

test('gives the very list when nothing is new, and keeps messages of one time in place', () => {
  const list = ['a', 'b', 'c'].map((id) => own({ id, clientMessageId: id }));
  // Identity matters here: the same objects change nothing, so the caller gets its own list back.
  // The new text below replaces 'a' under its old id, which keeps its position in the map.
  expect(mergeNativeImMessages(list, list.slice(0, 2))).toBe(list);
  const again = mergeNativeImMessages(list, [own({ id: 'a', clientMessageId: 'a', text: 'Ho' })]);
  expect(again.map((message) => message.id)).toEqual(['a', 'b', 'c']);
});

test('keeps the wanted end of a long conversation', () => {
  // One more than the window holds. In the 'earlier' direction the added first message stays and
  // the last one falls out.
  const messages = manyMessages(1501);
  const list = mergeNativeImMessages(messages.slice(1), messages.slice(0, 1), 'earlier');
  expect(list).toEqual(messages.slice(0, 1500));
});

// A device number counts only while neither record has a server id, hence the false in the fourth
// row. Keys that both records lack prove nothing, as the last row shows.
test.each<[Partial<NativeImMessage>, Partial<NativeImMessage>, boolean]>([
  [{ messageUId: 's1' }, { messageUId: 's1' }, true],
  [{ clientMessageId: 'c1' }, { clientMessageId: 'c1', messageUId: 's1' }, true],
  [{ sdkMessageId: 7 }, { sdkMessageId: 7 }, true],
  [{ sdkMessageId: 7 }, { sdkMessageId: 7, messageUId: 's1' }, false],
  [{ messageUId: 's1' }, { messageUId: 's1', historySource: 'rongcloud' }, false],
  [{ messageUId: 's1' }, { messageUId: 's1', targetId: 'other' }, false],
  [{}, {}, false],
])('whether %j and %j are one message', (one, other, isSame) => {
  // The ids are set last and always differ, so equal ids can't decide the outcome.
  const message = receivedMessage({ ...one, id: 'a' });
  expect(isSameNativeImMessage(message, receivedMessage({ ...other, id: 'b' }))).toBe(isSame);
});
