import { clock } from '@/platform/clock/clock';
import { backendLead, learnBackendTime } from './backendTime';
import { advanceClock } from './clock.node';

const SERVER_TIME = Date.parse('2026-03-02T10:00:00Z');
const DATE = new Date(SERVER_TIME).toUTCString();

/** The phone is so far ahead of the backend when an answer comes, which took so long. */
const hear = (ahead: number, took: number) =>
  learnBackendTime(DATE, SERVER_TIME + ahead - took, SERVER_TIME + ahead);

// Back to a phone that is right.
beforeEach(() => hear(0, 0));

test.each([
  ['a slow network', 0, 14_000],
  ['the rest of the second', 999, 0],
])('a right clock stays where it is, whatever %s adds', (_case, ahead, took) => {
  hear(ahead, took);
  expect(backendLead()).toBe(0);
});

test.each([
  ['an hour slow', -3_600_000, 3_600_000],
  ['a minute fast', 60_000, -59_001],
])('a phone that is %s is put right once, by the least that explains the answers', (...args) => {
  const [, ahead, lead] = args;
  hear(ahead, 0);
  hear(ahead, 300);
  expect(backendLead()).toBe(lead);
});

test('an answer without a time of its own teaches nothing', () => {
  for (const date of [null, 'soon']) learnBackendTime(date, 0, 0);
  expect(backendLead()).toBe(0);
});

test("the phone's own time doesn't follow", () => {
  const before = clock.phoneNow();
  learnBackendTime(new Date(before + 3_600_000).toUTCString(), before, before);
  expect(clock.now() - clock.phoneNow()).toBeGreaterThan(3_500_000);
  expect(clock.phoneNow() - before).toBeLessThan(60_000);
  advanceClock(60_000);
  expect(clock.phoneNow() - before).toBeGreaterThanOrEqual(60_000);
});
