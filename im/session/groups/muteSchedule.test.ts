/*
 * Checks at which moments a mute schedule is active, when that changes next, and how its minutes
 * are written.
 */
import { formatGroupMuteTime, groupMuteScheduleWindow } from './muteSchedule';

/** A time of day in the zone of schedules; hours over 24 are the next day's. */
const at = (hour: number, minute = 0) => Date.UTC(2026, 4, 1, hour - 8, minute);

// The night runs from 22:00 (1320) to 08:00 (480). At 23:00 it ends at(32), 08:00 on the next day.
// The start belongs to the window and the end doesn't.
test.each([
  ['night', 1320, 480, at(23), true, at(32), true],
  ['night', 1320, 480, at(7), true, at(8), false],
  ['night', 1320, 480, at(8), false, at(22), false],
  ['day', 540, 1080, at(9), true, at(18), false],
  ['day', 540, 1080, at(18), false, at(33), false],
])('by %s from %d to %d', (_name, startMinute, endMinute, now, active, nextAt, endsTomorrow) => {
  const window = groupMuteScheduleWindow({ enabled: true, startMinute, endMinute }, now);
  expect(window).toEqual({ active, nextAt, endsTomorrow });
});

test('a schedule that is off has no window; minutes show as times', () => {
  const off = { enabled: false, startMinute: 0, endMinute: 60 };
  expect(groupMuteScheduleWindow(off, at(0, 30))).toBeUndefined();
  expect([480, 1320, 5].map(formatGroupMuteTime)).toEqual(['08:00', '22:00', '00:05']);
});
