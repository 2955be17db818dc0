/*
 * Checks the clock of a room against a fixed start, with the present given as an offset from it.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { elapsedTime } from './elapsedTime';

const START = '2026-01-01T00:00:00Z';
const HOUR = 3_600_000;

// The rows cover hours past 99, a pause that keeps counting, a clock behind the start, an
// unreadable start and an ended room with and without its end.
test.each([
  ['live', 100 * HOUR + 5000, {}, '100:00:05'],
  ['paused', 61_000, {}, '00:01:01'],
  ['live', -5000, {}, '00:00:00'],
  ['waiting', HOUR, {}, undefined],
  ['live', HOUR, { startedAt: 'soon' }, undefined],
  ['ended', 9 * HOUR, { endedAt: '2026-01-01T00:30:00Z' }, '00:30:00'],
  ['ended', 9 * HOUR, {}, undefined],
])('a room that is %s after %s ms', (broadcastStatus, elapsed, change, expected) => {
  // The change comes last, so a row can replace startedAt.
  const record = { id: 'r', name: 'Room', creatorUserId: 'u', startedAt: START, ...change };
  const room = parseImLiveRoomAccess({ ...record, broadcastStatus }) as ImLiveRoomAccess;
  expect(elapsedTime(room, Date.parse(START) + elapsed)).toBe(expected);
});
