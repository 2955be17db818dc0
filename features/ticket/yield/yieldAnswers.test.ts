/*
 * Exercises the status and payout parsers with sample answers that are sound until a row changes
 * them. One table lists answers that must pass, another those that must be refused, and the last
 * tries the limit on shares. The samples stand at 13:00Z on 6 May, so rows set at or after the
 * 14:00Z snapshot must move `serverTime` too, or they would fail for lying in the future.
 */
import { parseTicketYieldPayouts } from './parseTicketYieldPayouts';
import { parseTicketYieldStatus } from './parseTicketYieldStatus';
import {
  watchedYieldStatusAnswer,
  yieldPayoutAnswer,
  yieldStatusAnswer,
} from './testing/yieldAnswers';

const NOON = '2026-05-06T12:00:00Z';
const SNAPSHOT = '2026-05-06T14:00:00Z';
const AFTERNOON = '2026-05-06T15:00:00Z';

/**
 * 01:00Z falls on the business day of the same date, as that day begins at 16:00Z on the date
 * before.
 */
const checkin = (businessDay: string) => ({ businessDay, completedAt: `${businessDay}T01:00:00Z` });
const parse = (answer: object) => parseTicketYieldStatus(answer, 'en');
/**
 * Wraps one payout in a page, so that the page parser is tested along with the item parser.
 */
const parsePayout = (change: object) =>
  parseTicketYieldPayouts({ page: 1, nextPage: null, items: [yieldPayoutAnswer(change)] }, 1);

test('an older service tells no requirement and no check-ins but today’s', () => {
  expect(parse(yieldStatusAnswer())).toMatchObject({ watchRequirement: null, recentCheckins: [] });
  // The unknown `more` must vanish, and the missing list must be filled from `completedAt`.
  const status = parse(watchedYieldStatusAnswer(NOON, { more: 1 }));
  expect(status.recentCheckins).toEqual([{ businessDay: '2026-05-06', completedAt: NOON }]);
  expect(status).not.toHaveProperty('more');
});

// These rows sit on the borders. 16:00Z on 5 May already belongs to 6 May, and a watch at exactly
// 14:00Z passes both as met and as missed.
test.each<[string, object]>([
  ['the first second of the day', yieldStatusAnswer({ serverTime: '2026-05-05T16:00:00Z' })],
  [
    'a day with its payout',
    {
      ...yieldStatusAnswer({ serverTime: AFTERNOON }),
      todayPayout: yieldPayoutAnswer(),
      settlementStatus: 'credited',
    },
  ],
  ['a watch before the snapshot', watchedYieldStatusAnswer(NOON, { watchRequirement: 'met' })],
  [
    'a watch at the snapshot that counts',
    watchedYieldStatusAnswer(SNAPSHOT, { serverTime: SNAPSHOT, watchRequirement: 'met' }),
  ],
  [
    'a watch at the snapshot that came late',
    watchedYieldStatusAnswer(SNAPSHOT, { serverTime: SNAPSHOT, watchRequirement: 'missed' }),
  ],
  [
    'check-ins of past days',
    yieldStatusAnswer({ recentCheckins: [checkin('2026-05-05'), checkin('2026-05-01')] }),
  ],
])('%s passes', (_name, answer) => {
  expect(parse(answer)).toMatchObject({ businessDay: '2026-05-06' });
});

// Rows change related fields together where needed, so that the intended rule is the one broken:
// the payout of another day comes with "credited", which leaves only its date wrong. The late
// watch moves the clock to 15:00Z as well, so it fails for claiming "met" and not for lying ahead
// of the server.
test.each<[string, object]>([
  ['another language', yieldStatusAnswer({ locale: 'zh-Hans' })],
  ['a clock of the next day', yieldStatusAnswer({ serverTime: '2026-05-06T16:00:00Z' })],
  ['another snapshot', yieldStatusAnswer({ snapshotAt: AFTERNOON })],
  ['a watch without its time', yieldStatusAnswer({ videoCompleted: true })],
  ['a watch in the future', watchedYieldStatusAnswer(AFTERNOON)],
  [
    'the payout of another day',
    yieldStatusAnswer({
      settlementStatus: 'credited',
      todayPayout: yieldPayoutAnswer({ settleDate: '2026-05-05' }),
    }),
  ],
  ['a settlement without payout', yieldStatusAnswer({ settlementStatus: 'credited' })],
  ['no word on a requirement', yieldStatusAnswer({ watchRequirement: null })],
  [
    'a late watch that counts',
    watchedYieldStatusAnswer(AFTERNOON, { serverTime: AFTERNOON, watchRequirement: 'met' }),
  ],
  ['a day missed before its snapshot', yieldStatusAnswer({ watchRequirement: 'missed' })],
  [
    'a day open after its snapshot',
    yieldStatusAnswer({ serverTime: SNAPSHOT, watchRequirement: 'pending' }),
  ],
  [
    'check-ins in another order',
    yieldStatusAnswer({ recentCheckins: [checkin('2026-05-01'), checkin('2026-05-05')] }),
  ],
  [
    'a day that was checked in twice',
    yieldStatusAnswer({ recentCheckins: [checkin('2026-05-01'), checkin('2026-05-01')] }),
  ],
  ['a watch that the check-ins lack', watchedYieldStatusAnswer(NOON, { recentCheckins: [] })],
])('%s is refused', (_name, answer) => {
  expect(() => parse(answer)).toThrow('Invalid Ticket yield data');
});

// The limit itself passes; half a share or one share more does not.
test.each([
  ['30000', true],
  ['30000.5', false],
  ['30001', false],
])('%s whole Tickets in a payout: %s', (standardShares, isSound) => {
  const read = () => parsePayout({ standardShares });
  if (isSound) expect(read().items).toHaveLength(1);
  else expect(read).toThrow('Invalid Ticket yield data');
  // The same three amounts pass on the older basis, which shows that the refusals above come from
  // the share count alone.
  expect(parsePayout({ standardShares, basis: 'legacy_standard_shares' }).items).toHaveLength(1);
});
