/*
 * Checks which typed starts parse to an ISO time, to none or to an unusable one.
 */
import { parseCommunitySchedule } from './communitySchedule';

/**
 * Months count from zero, so this is February; the last case is this very minute and fails.
 */
const now = new Date(2025, 1, 10, 12, 0).getTime();

test.each([
  [' 2025-03-01 16:00 ', new Date(2025, 2, 1, 16).toISOString()],
  ['  ', null],
  ['2025-02-30 16:00', undefined],
  ['2025-03-01 24:00', undefined],
  ['2025-03-01T16:00', undefined],
  ['2025-02-10 12:00', undefined],
])('the start "%s" of an event reads as %s', (text, start) => {
  expect(parseCommunitySchedule(text, now)).toBe(start);
});
