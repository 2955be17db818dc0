/*
 * Checks which texts count as a local time, and which forms may be saved as a draft or published
 * at a fixed moment.
 */
import { formatLocalDateTime, parseLocalDateTime } from '../../messaging-kit/localDateTime';
import { checkAnnouncement } from './checkAnnouncement';

// February 29 exists in 2024 but not in 2023, April has 30 days, and a JavaScript `Date` built
// from the year 50 lands in 1950.
test.each([
  ['2024-02-29 23:59', true],
  ['  2024-02-29 23:59 ', true],
  ['2023-02-29 10:00', false],
  ['2024-04-31 10:00', false],
  ['2024-04-30 24:00', false],
  ['2024-4-30 10:00', false],
  ['0050-01-01 10:00', false],
])('%s is a local time: %s', (text, isTime) => {
  const date = parseLocalDateTime(text);
  expect(date && formatLocalDateTime(date)).toBe(isTime ? text.trim() : undefined);
});

const now = new Date(2026, 0, 1, 12).getTime();
/**
 * Exactly `now`, not earlier: an expiry must lie after the present moment to be published.
 */
const past = '2026-01-01 12:00';

test.each([
  ['active', 'News', '', '', 'Required'],
  ['draft', 'News', '', '', null],
  ['draft', ' ', ' ', '', 'DraftRequired'],
  ['active', 'News', 'Text', past, 'ExpiryInvalid'],
  ['draft', 'News', 'Text', past, null],
  ['draft', 'News', 'Text', 'soon', 'ExpiryInvalid'],
  ['active', 'News', 'Text', ' ', null],
] as const)('%s with “%s”, “%s” and “%s”: %s', (status, title, content, expiry, problem) => {
  const checked = checkAnnouncement({ title, content, expiry }, status, now);
  expect(checked.problem).toBe(problem && `social.groupAnnouncement${problem}`);
});
