/*
 * Checks the size estimate of a message, the window of one conversation and the budget over all of
 * them. The order of keys in a map stands for activity, with the latest last, so many checks
 * compare key order. Where a list may stay as it is, the tests ask for the very same object,
 * because a new list would count as a change on the next pass.
 */
import {
  boundNativeImMessages,
  NativeImMessageCapacityError,
  type NativeImMessageMap,
  nativeImMessageBytes,
  retainNativeImMessageWindow,
} from './messageBudget';
import type { NativeImMessage } from './nativeImMessage';
import { manyMessages, receivedMessage, unsentMessage } from './testing/messageFixtures';

const HUGE = 'x'.repeat(300_000);
const ids = (messages: readonly NativeImMessage[] = []) => messages.map((message) => message.id);

function conversations(count: number): NativeImMessageMap {
  return new Map(Array.from({ length: count }, (_, index) => [`c${index}`, [receivedMessage()]]));
}

function nested(depth: number): Record<string, unknown> {
  return depth === 0 ? {} : { a: nested(depth - 1) };
}

test('estimates what a message takes, and gives up on what is too large or deep', () => {
  // The same message with empty fields is subtracted, so only the entries are left.
  const size = (fields: Record<string, unknown>) =>
    nativeImMessageBytes(receivedMessage({ raw: { fields } })) -
    nativeImMessageBytes(receivedMessage({ raw: { fields: {} } }));
  const shared = {};
  expect(size({ a: 'bc' })).toBe(18 + 20);
  expect(size({ a: [1, 2] })).toBe(18 + 116);
  // An object met twice is counted once: 18 for each of the two keys and 64 for the one object.
  expect(size({ a: shared, b: shared })).toBe(18 + 64 + 18);
  expect(size({ a: HUGE })).toBeGreaterThan(524_288);
  // 22 levels are still measured. One more gives infinity, which exceeds any limit, so the message
  // counts as too large.
  expect(size(nested(22))).toBeLessThan(3000);
  expect(size(nested(23))).toBe(Number.POSITIVE_INFINITY);
});

test('a window keeps one end of the settled messages, and all unsent ones', () => {
  const settled = manyMessages(1501);
  const unsent = [
    unsentMessage({ id: 'u1', sentTime: 1 }),
    unsentMessage({ id: 'u2', sentTime: 2000 }),
  ];
  // 1500 settled messages and two unsent ones: the unsent don't count towards the window, so
  // nothing is cut.
  const full = [unsent[0], ...settled.slice(1), unsent[1]].filter((message) => !!message);
  expect(retainNativeImMessageWindow(full)).toBe(full);
  expect(ids(retainNativeImMessageWindow(settled, 'earlier')).at(-1)).toBe('m1500');
  // The limit of 2 leaves m1500 and m1501; both unsent ones stay and are sorted in by their times,
  // 1 and 2000.
  const cut = ids(retainNativeImMessageWindow([...settled, ...unsent], 'latest', 2));
  expect(cut).toEqual(['u1', 'm1500', 'm1501', 'u2']);
});

test('the least recently active conversation goes first, the active one never', () => {
  // One conversation over the limit of 64, with c0 the least recently active.
  const full = conversations(65);
  const bounded = boundNativeImMessages(full);
  expect([...bounded.keys()]).toEqual([...full.keys()].slice(1));
  // Being active puts c0 first in line, so c1 falls out instead, and c0 ends up last in the map.
  const keys = [...boundNativeImMessages(full, undefined, 'c0').keys()];
  expect(keys).toHaveLength(64);
  expect(keys).not.toContain('c1');
  expect(keys.at(-1)).toBe('c0');
});

test('a conversation that changed becomes the latest, and the others keep their lists', () => {
  const held = boundNativeImMessages(conversations(3));
  // Setting an existing key leaves c0 at the front of the map; only the comparison with the held
  // lists moves it to the end.
  const next = new Map(held).set('c0', [receivedMessage(), receivedMessage({ sentTime: 6 })]);
  const bounded = boundNativeImMessages(next, held);
  expect([...bounded.keys()]).toEqual(['c1', 'c2', 'c0']);
  for (const [key, messages] of bounded) expect(messages).toBe(next.get(key));
});

test('beyond the budget for all conversations only unsent messages stay', () => {
  const messages = manyMessages(1500);
  const unsent = unsentMessage({ id: 'u1' });
  const bounded = boundNativeImMessages(
    new Map([
      ['c0', [unsent]],
      ['c1', [receivedMessage(), unsent]],
      ['c2', [receivedMessage()]],
      ['c3', messages],
      ['c4', messages],
    ]),
  );
  // c4 and c3 use up all 3000 messages. c1 then loses its settled message, c2 has nothing unsent
  // and disappears, and the unsent-only conversations come before the others.
  expect([...bounded].map(([key, list]) => [key, list.length])).toEqual([
    ['c1', 1],
    ['c0', 1],
    ['c3', 1500],
    ['c4', 1500],
  ]);
});

test.each(['latest', 'earlier'] as const)(
  'a message that is too large hides no other in the %s window',
  (direction) => {
    const [first, ...rest] = manyMessages(3);
    const huge = receivedMessage({ id: 'huge', sentTime: 1, text: HUGE });
    // The huge message stands second, so there are others behind it from either end.
    const messages = [first ?? huge, huge, ...rest];
    // The result is not needed: the call sets the direction that boundNativeImMessages looks up
    // for this list when it cuts.
    retainNativeImMessageWindow(messages, direction);
    const bounded = boundNativeImMessages(new Map([['c', messages]]));
    expect(ids(bounded.get('c'))).toEqual(['m1', 'm2', 'm3']);
  },
);

test('refuses the 65th unsent message over all conversations, and one that is too large', () => {
  const half = manyMessages(32, unsentMessage);
  const full = new Map([
    ['c1', half],
    ['c2', half],
  ]);
  expect(boundNativeImMessages(full).size).toBe(2);
  // A new key c3 brings the count to 65. Replacing the list of c2 leaves only 33, so there the
  // size alone is refused.
  const bound = (key: string, message: NativeImMessage) => () =>
    boundNativeImMessages(new Map(full).set(key, [message]));
  expect(bound('c3', unsentMessage())).toThrow(new NativeImMessageCapacityError('pending'));
  expect(bound('c2', unsentMessage({ text: HUGE }))).toThrow('IM_UI_MESSAGE_TOO_LARGE');
});

test('an unsent message keeps only what sending it again needs, and is not copied twice', () => {
  const pendingTransport = { clientMessageId: 'c1', objectName: 'RC:TxtMsg', content: {} };
  const raw = { targetId: 'you', rawData: HUGE, pendingTransport };
  const bounded = boundNativeImMessages(new Map([['c', [unsentMessage({ raw })]]]));
  const list = bounded.get('c');
  expect(list?.[0]).toMatchObject({ pendingTransport, raw: { clientMessageId: 'c1' } });
  expect(list?.[0]?.raw).not.toHaveProperty('rawData');
  // A second pass finds nothing left to strip and gives back the same list.
  expect(boundNativeImMessages(bounded).get('c')).toBe(list);
});

test('a list whose messages share a time is put in order once', () => {
  const messages = [receivedMessage({ id: 'a' }), receivedMessage({ id: 'b' })];
  const bounded = boundNativeImMessages(new Map([['c', messages]]));
  expect(bounded.get('c')).toEqual(messages);
  // The first pass may build a new list, but remembers it as ordered, so the next one returns it
  // untouched.
  expect(boundNativeImMessages(bounded).get('c')).toBe(bounded.get('c'));
});
