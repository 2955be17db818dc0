/*
 * Checks how a list of messages becomes the rows of a chat: which rows tell the time, which join
 * notices share a row, when a built timeline is handed out again, and which stretch of messages
 * comes first. The last two tests turn to the time formatter and its calendar days. Dates are
 * built from local parts, so the expected days and clock times follow the zone the tests run in.
 */
import type { NativeImMessage } from './nativeImMessage';
import { manyMessages, receivedMessage } from './testing/messageFixtures';
import { createNativeImTimeFormatter } from './timeFormatter';
import {
  buildNativeImTimeline,
  nativeImViewportMessageSample,
  readNativeImTimeline,
} from './timeline';

const MINUTE = 60_000;
/**
 * Months count from zero here, so 4 is May; the helper `at` further down takes them from one.
 */
const NOON = new Date(2026, 4, 20, 12).getTime();
/**
 * The midnight that ends the day of NOON.
 */
const MIDNIGHT = new Date(2026, 4, 21).getTime();
const JOINED = { kind: 'group_join', operation: 'Add' } as const;

const text = (sentTime: number, change: Partial<NativeImMessage> = {}) =>
  receivedMessage({ conversationKind: 'group', targetId: 'g1', sentTime, ...change });
/**
 * `change` is spread last, so a case can still replace the event itself.
 */
const join = (sentTime: number, change: Partial<NativeImMessage> = {}) =>
  text(sentTime, { system: true, systemEvent: JOINED, ...change });

// The gap counts from five minutes on: 299,999 ms gives no label, 300,000 ms does. A message
// without a time gets no label and isn't compared with, so the last row of 'no time' is measured
// from NOON, one minute before it. A hidden message leaves no row and doesn't move the last time
// either: the third message comes two minutes after it, but six after the first, and so gets a
// label.
test.each<[string, readonly NativeImMessage[], readonly boolean[]]>([
  ['a short pause', [text(NOON), text(NOON + 5 * MINUTE - 1)], [true, false]],
  ['five minutes', [text(NOON), text(NOON + 5 * MINUTE)], [true, true]],
  ['a new day', [text(MIDNIGHT - MINUTE), text(MIDNIGHT + MINUTE)], [true, true]],
  ['no time', [text(0), text(NOON), text(0), text(NOON + MINUTE)], [false, true, false, false]],
  [
    'a message that nobody sees',
    [text(NOON), text(NOON + 4 * MINUTE, { recalled: 'hidden' }), text(NOON + 6 * MINUTE)],
    [true, true],
  ],
])('which rows tell the time after %s', (_case, messages, labels) => {
  expect(buildNativeImTimeline(messages).map((row) => row.showTime)).toEqual(labels);
});

test('members who join within two hours share a row, whatever is written between', () => {
  // The window is measured from the first notice, not from the one before: minute 120 still
  // belongs to it, minute 121 opens a new row.
  const messages = [0, 30, 119, 120, 121].map((minutes) => join(NOON + minutes * MINUTE));
  const withText = [...messages.slice(0, 2), text(NOON + 31 * MINUTE), ...messages.slice(2)];
  const sizes = (list: readonly NativeImMessage[], foldJoinNotices = true) =>
    buildNativeImTimeline(list, { foldJoinNotices }).map((row) => row.joinNotices?.length);
  expect(sizes(withText)).toEqual([4, undefined, 1]);
  // A message of another group ends the fold, even at the very same time.
  expect(sizes([join(NOON), text(NOON, { targetId: 'g2' }), join(NOON)])).toEqual([
    1,
    undefined,
    1,
  ]);
  // A notice older than the first of the fold doesn't join it.
  expect(sizes([join(NOON), join(NOON - 1)])).toEqual([1, 1]);
  expect(sizes(messages.slice(0, 2), false)).toEqual([undefined, undefined]);
});

test('a timeline is kept until the time zone changes', () => {
  // Two notices make one row when folded and two when not, so the lengths tell the two variants
  // apart.
  const messages = [join(NOON), join(NOON)];
  const folded = readNativeImTimeline(messages, true, 'UTC');
  expect(readNativeImTimeline(messages, false, 'UTC')).toHaveLength(2);
  // Compares identity: reading the unfolded variant in between must not push out the folded one.
  expect(readNativeImTimeline(messages, true, 'UTC')).toBe(folded);
  expect(readNativeImTimeline(messages, true, 'Asia/Bangkok')).not.toBe(folded);
});

test('a chat opens where the user left it, else at its end', () => {
  // The ids count from m1, so m3 stands at index 2. A page holds 20 messages: 2 to 21 from the
  // anchor on, or the last 20 when the anchor is gone.
  const messages = manyMessages(100);
  expect(nativeImViewportMessageSample(messages, 'm3')).toEqual(messages.slice(2, 22));
  expect(nativeImViewportMessageSample(messages, 'gone')).toEqual(messages.slice(80));
});

const at = (year: number, month: number, day: number) =>
  new Date(year, month - 1, day, 9, 5, 7).getTime();

// NOON falls on a Wednesday. Six days before is the last day that goes by its weekday; a week
// before would be a Wednesday again, so it gets a date. Days that are still to come get a date
// too.
test.each([
  ['the same day', at(2026, 5, 20), '09:05', '09:05'],
  ['the day before', at(2026, 5, 19), 'Yesterday', 'Yesterday 09:05'],
  ['six days before', at(2026, 5, 14), 'Thu', 'Thursday 09:05'],
  ['a week before', at(2026, 5, 13), '5/13', '5/13 09:05'],
  ['a later day', at(2026, 5, 22), '5/22', '5/22 09:05'],
  ['another year', at(2025, 5, 19), '5/19/2025', '5/19/2025 09:05'],
  ['no day at all', 0, '', ''],
])('tells the time of a message from %s', (_case, time, short, long) => {
  const formatter = createNativeImTimeFormatter('en', 'Yesterday');
  expect(formatter.conversation(time, NOON)).toBe(short);
  expect(formatter.separator(time, NOON)).toBe(long);
});

test('around New Year yesterday is yesterday, and the day before tells its year', () => {
  const { conversation, exact } = createNativeImTimeFormatter('en', 'Yesterday');
  const newYear = at(2026, 1, 1);
  expect(conversation(at(2025, 12, 31), newYear)).toBe('Yesterday');
  // Two days before would go by its weekday within one year, but another year comes first.
  expect(conversation(at(2025, 12, 30), newYear)).toBe('12/30/2025');
  expect(exact(newYear)).toBe('1/1/2026 09:05:07');
  // One millisecond more than a Date can hold.
  expect(exact(8_640_000_000_000_001)).toBe('');
});
