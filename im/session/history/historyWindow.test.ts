/*
 * Checks the rules for windows and page merges on small lists in which a message's time also gives
 * its id. Only the last test needs a store and a writer, because forgetting a window also changes
 * what screens know.
 */
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import {
  isNativeImHistoryWindowRetained,
  mergeNativeImHistoryPage,
  nativeImWindowStart,
  retainNativeImHistoryWindows,
} from './historyWindow';

const at = (sentTime: number, change = {}) =>
  receivedMessage({ id: `m${sentTime}`, sentTime, ...change });
const LEGACY = { historySource: 'rongcloud' } as const;

test('a window begins with the earliest message of the service', () => {
  // Neither the unsent message nor the older service's counts, so 7 is the start, and without it
  // there is none.
  const others = [unsentMessage({ sentTime: 1 }), at(2, LEGACY)];
  expect([nativeImWindowStart([...others, at(7)]), nativeImWindowStart(others)]).toEqual([7, 0]);
  expect(isNativeImHistoryWindowRetained(others, 7)).toBe(false);
  expect(isNativeImHistoryWindowRetained(undefined, 0)).toBe(true);
});

const [legacy, old, gone, seen, arrived, later] = [
  at(1, LEGACY),
  at(2),
  at(12),
  at(14),
  at(13),
  at(30),
];

// The page ends at 20. In the first case 14 is shared, so 2 and 30 stay while 12 goes. In the
// second nothing is shared, so 2 goes too; the older service's 1 stays in both.
test.each([
  // The page tells of the time from 10 to 20.
  ['with a message in common', [legacy, old, gone, seen, later], [1, 2, 10, 14, 20, 30]],
  ['without one, what is older and what the page lacks go', [legacy, old, gone], [1, 10, 14, 20]],
  ['what arrived meanwhile stays', [gone, arrived], [10, 13, 14, 20]],
])('the latest page: %s', (_case, list, times) => {
  const page = { messages: [at(10), at(14), at(20)], start: 10, isEarlier: false };
  // Stands for the list when the page was asked for; 13 is missing from it and therefore counts as
  // newly arrived.
  const base = list.filter((message) => message !== arrived);
  const merged = mergeNativeImHistoryPage(list, page, base);
  expect(merged.map(({ sentTime }) => sentTime)).toEqual(times);
});

test('the message at which the user reads keeps what is around it', () => {
  const list = [old, at(3)];
  const page = { messages: [at(10)], start: 10, isEarlier: false };
  // 'm3' lies before 10 and saves 2 and 3 beside the page; 'm9' isn't in the list, so only the
  // page is left.
  expect(mergeNativeImHistoryPage(list, page, list, 'm3')).toHaveLength(3);
  expect(mergeNativeImHistoryPage(list, page, list, 'm9')).toHaveLength(1);
});

test('windows that the messages no longer reach are forgotten, and the oldest of many', () => {
  const writer = createNativeImWriter(createNativeImStore(firstNativeImState()));
  const keys = Array.from({ length: 65 }, (_, index) => `private:${index}`);
  const windows = new Map(keys.map((key) => [key, { windowStart: 0 }]));
  // Setting an existing key keeps its place, so this window isn't lost for age but because its
  // messages begin at 6, after 5.
  windows.set('private:9', { windowStart: 5 });
  writer.write({ historyHasMore: new Map(keys.map((key) => [key, true])) });
  retainNativeImHistoryWindows(windows, new Map([['private:9', [at(6)]]]), writer);
  const { historyHasMore } = writer.getState();
  // Two of 65 go: the first for being over the budget, and the one whose messages fall short. The
  // others start at 0 and need no messages.
  expect([historyHasMore.size, windows.size]).toEqual([63, 63]);
  expect([windows.has('private:0'), historyHasMore.has('private:9')]).toEqual([false, false]);
});
