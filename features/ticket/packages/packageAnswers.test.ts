/*
 * Pins down which answers of the ticket package service are accepted and how pages are put
 * together. The first tests feed the parsers directly, mostly with one sound answer and a small
 * change to it, so that a refusal can be traced to that change. The tests under 'pages' go through
 * fetchTicketPackages against a fake HTTP handler, which covers the split into pages of 10 and the
 * fallback for ended packages.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { ticketPackagePurchaseBalance, ticketPackageYesterdayPTS } from './packageAmounts';
import type { TicketPackageQueryStatus } from './packageRecords';
import { parseTicketPackageCatalog } from './parseTicketPackageOffers';
import { parseTicketPackagePayouts } from './parseTicketPackagePayouts';
import { parseTicketPackages } from './parseTicketPackages';
import { packageAnswer, packagePageAnswer } from './testing/packageAnswers';
import { fetchTicketPackages } from './ticketPackageClient';

const DATA = 'Invalid Ticket package data';

/**
 * Kind, source and policy have to fit each other, so these sets change them together; a changed
 * kind alone is among the refused cases below.
 */
const NODE = { kind: 'node', sourceType: 'mobile_node', releasePolicy: 'holding_1pct' };
const AIRDROP = {
  kind: 'airdrop',
  sourceType: 'exclusive_airdrop',
  releasePolicy: 'exclusive_1pct',
  requiredTickets: '3',
};
/**
 * Source, policy and basis are null together in a historical package. A null source alone is
 * refused as half a source.
 */
const HISTORICAL = { sourceType: null, releasePolicy: null, sourceBasisPTS: null };
const NOT_DECIDED = {
  todayDecision: null,
  todayHoldingPTS: null,
  todayStandardTickets: null,
  todayCoefficient: null,
  todayCutoffAt: null,
};
const EXPIRED = {
  status: 'expired',
  expiredAt: '2026-05-06T00:00:00Z',
  expiryReason: 'ticket_sold',
};
/**
 * Completed means that nothing remains: paid is the full 150 and the rest is zero, here written
 * with decimals.
 */
const COMPLETED = { status: 'completed', paidOutputPTS: '150', remainingOutputPTS: '0.00' };

test.each<[string, object]>([
  ['a bought package', {}],
  ['a node', NODE],
  ['an airdrop that asks for Tickets', AIRDROP],
  ['a historical package', { ...HISTORICAL, kind: 'vip_early' }],
  ['one without a decision yet', { ...NOT_DECIDED, todayPayoutPTS: null }],
  ['an expired one', EXPIRED],
  ['a completed one', COMPLETED],
  ['a converted one', { sourceGrossPTS: '170.5', sourceOffsetPTS: '20.50', sourceRef: '' }],
])('%s is understood', (_name, change) => {
  const { items } = parseTicketPackages(packagePageAnswer([packageAnswer(change)]), 1, 'all');
  // Amounts come back as they were written, '0.00' and '20.50' included, while an empty sourceRef
  // is turned into null.
  expect(items).toMatchObject([{ ...change, sourceRef: null }]);
});

// The message tells which check has refused. The conversion fails because 170 less 21 is 149,
// whereas the accepted 170.5 less 20.50 is 150. The last id is 2^63, one more than a signed 64-bit
// number can hold.
test.each<[string, object, string]>([
  ['a node that was bought', { kind: 'node' }, DATA],
  ['half a source', { sourceType: null }, DATA],
  ['an unknown source', { sourceType: 'gift' }, 'Invalid Ticket package source'],
  ['a missing source', { sourceType: undefined }, 'Invalid Ticket package source'],
  ['Tickets asked for by another source', { requiredTickets: '3' }, DATA],
  ['half a decision', { todayDecision: null }, DATA],
  ['outputs that do not add up', { remainingOutputPTS: '146' }, DATA],
  ['a completed one with a rest', { status: 'completed' }, DATA],
  ['more paid today than ever', { todayPayoutPTS: '3.01' }, DATA],
  ['no word about today', { todayPayoutPTS: undefined }, 'Invalid Ticket amount'],
  ['an expired one without its reason', { ...EXPIRED, expiryReason: null }, DATA],
  ['a running one with an end', { ...EXPIRED, status: 'producing' }, DATA],
  [
    'a conversion that does not add up',
    { sourceGrossPTS: '170', sourceOffsetPTS: '21' },
    'Invalid Ticket package conversion amount',
  ],
  ['an id beyond 64 bits', { id: '9223372036854775808' }, DATA],
])('%s is refused', (_name, change, message) => {
  const answer = packagePageAnswer([packageAnswer(change)]);
  expect(() => parseTicketPackages(answer, 1, 'all')).toThrow(message);
});

// The business day changes at 16:00 UTC, which is midnight at UTC+8. One second earlier it is
// still 6 May, and the parser refuses a day that doesn't match the server time.
test.each([
  ['2026-05-06T15:59:59Z', '2026-05-06', '2026-05-07'],
  ['2026-05-06T16:00:00Z', '2026-05-07', '2026-05-06'],
])('at %s it is %s', (serverTime, businessDay, otherDay) => {
  const parse = (day: string) =>
    parseTicketPackages(packagePageAnswer([], { serverTime, businessDay: day }), 1, 'all');
  expect(parse(businessDay)).toMatchObject({ businessDay });
  expect(() => parse(otherDay)).toThrow(DATA);
});

// The page carries the requested status each time, so a refusal can come from nothing but the
// package in it.
test.each<[TicketPackageQueryStatus, object, boolean]>([
  ['inactive', COMPLETED, true],
  ['inactive', {}, false],
  ['producing', {}, true],
  ['producing', COMPLETED, false],
])('a list of %s packages holds no others: %j', (status, change, isSound) => {
  const parse = () =>
    parseTicketPackages(packagePageAnswer([packageAnswer(change)], { status }), 1, status);
  if (isSound) expect(parse().items).toHaveLength(1);
  else expect(parse).toThrow(DATA);
});

test('only a full page has a next one', () => {
  // The same package fills all places, so a passing case also shows that repeated ids within a
  // page are accepted.
  const parse = (count: number, nextPage: number | null) =>
    parseTicketPackages(
      packagePageAnswer(Array(count).fill(packageAnswer()), { nextPage }),
      1,
      'all',
    );
  // A full page of 20 may name page 2 as the next. Refused are a next page after 19 items, a jump
  // to page 3, and 21 items on one page.
  expect(parse(20, 2).nextPage).toBe(2);
  expect(() => parse(19, 2)).toThrow(DATA);
  expect(() => parse(20, 3)).toThrow(DATA);
  expect(() => parse(21, null)).toThrow(DATA);
});

/**
 * Created at 16:05 UTC on 28 February, which is already 1 March at UTC+8; the sum has to go by
 * settleDate.
 */
const payout = (change: object) => ({
  id: '1',
  packageNo: 'P1',
  kind: 'regular_mid',
  sourceType: 'regular_purchase',
  releasePolicy: 'regular_2pct',
  coefficient: '1',
  settleDate: '2026-02-28',
  ptsAmount: '1.10',
  createdAt: '2026-02-28T16:05:00Z',
  ...change,
});

test("yesterday's payouts are summed when all payouts are known", () => {
  const items = [{}, { id: '2', ptsAmount: '2.2' }, { id: '3', settleDate: '2026-02-27' }].map(
    payout,
  );
  const page = parseTicketPackagePayouts({ page: 1, nextPage: null, items }, 1);
  // Yesterday is 28 February, as 2026 is no leap year: 1.10 and 2.2 count, the payout of the 27th
  // doesn't. Binary floating point would give 3.3000000000000003.
  expect(ticketPackageYesterdayPTS(page, '2026-03-01')).toBe('3.3');
  // No payouts at all is a known '0', while a further page makes the total unknown, hence null.
  expect(ticketPackageYesterdayPTS({ ...page, items: [] }, '2026-03-01')).toBe('0');
  expect(ticketPackageYesterdayPTS({ ...page, nextPage: 2 }, '2026-03-01')).toBeNull();
});

// The kind 'node' clashes with the purchase source of the sample, and 30 February has the right
// form but is no real day.
test.each<[object, string]>([
  [{ kind: null }, DATA],
  [{ kind: 'node' }, DATA],
  [{ coefficient: null }, DATA],
  [{ settleDate: '2026-02-30' }, 'Invalid Ticket time'],
])('a payout with %j is refused', (change, message) => {
  const answer = { page: 1, nextPage: null, items: [payout(change)] };
  expect(() => parseTicketPackagePayouts(answer, 1)).toThrow(message);
});

test('the catalog has one offer of each kind on sale', () => {
  const offer = (kind: string) => ({
    kind,
    principalPTS: '100',
    totalOutputPTS: '150',
    dailyOutputPTS: '3',
  });
  // The node offer is skipped without an error, and the others keep the order of the service.
  const items = ['regular_high', 'node', 'regular_mid', 'regular_basic'].map(offer);
  expect(parseTicketPackageCatalog({ items }).map(({ kind }) => kind)).toEqual([
    'regular_high',
    'regular_mid',
    'regular_basic',
  ]);
  expect(() => parseTicketPackageCatalog({ items: [...items, offer('regular_mid')] })).toThrow(
    DATA,
  );
  // Leaves out regular_high, so one kind on sale has no offer.
  expect(() => parseTicketPackageCatalog({ items: items.slice(1) })).toThrow(DATA);
});

// Trailing zeros vanish, '100.50' becoming '100.5'. A cost equal to the balance is still
// affordable, and a shortfall gives null, not a negative rest.
test.each([
  ['100.50', '0.5', { availablePTS: '100.5', remainingPTS: '100', sufficient: true }],
  ['100', '100.00', { costPTS: '100', remainingPTS: '0', sufficient: true }],
  ['99.99', '100', { remainingPTS: null, sufficient: false }],
])('with %s points, a package for %s', (available, cost, balance) => {
  expect(ticketPackagePurchaseBalance(available, cost)).toMatchObject(balance);
});

describe('pages', () => {
  /** Ids from the highest down; the service lists 20 of them on a page. */
  let lists: Partial<Record<TicketPackageQueryStatus, number[]>>;

  beforeEach(() => {
    resetHttp();
    // The handler looks at lists on each request, so a test can fill it after this setup.
    setHttpHandler((url) => {
      const { searchParams } = new URL(url);
      const page = Number(searchParams.get('page'));
      const status = searchParams.get('status') as TicketPackageQueryStatus;
      const ids = lists[status];
      // A status without a list is refused as unknown, which is how a test plays a service that
      // can't list 'inactive'.
      if (!ids) return refusal(40003, 'Unknown status');
      const items = ids
        .slice((page - 1) * 20, page * 20)
        .map((id) =>
          packageAnswer({ ...(status === 'completed' ? COMPLETED : {}), status, id: String(id) }),
        );
      const nextPage = ids.length > page * 20 ? page + 1 : null;
      return success(packagePageAnswer(items, { page, status, nextPage }));
    });
  });

  const read = async (page: number, status: TicketPackageQueryStatus, size: 10 | 20) => {
    const answer = await fetchTicketPackages(getAppApiBaseUrl(), 'token', page, status, size);
    return { ids: answer.items.map(({ id }) => Number(id)), nextPage: answer.nextPage };
  };
  const countDown = (from: number, count: number, step = 1) =>
    Array.from({ length: count }, (_, index) => from - index * step);

  test('a page of 10 is one half of a page of the service', async () => {
    // Ids 100 to 66. Page 2 of 10 is the second half of the service's first page, 90 to 81; pages
    // 3 and 4 share its second page, whose 15 ids leave 5 for the last.
    lists = { producing: countDown(100, 35) };
    expect(await read(2, 'producing', 10)).toEqual({ ids: countDown(90, 10), nextPage: 3 });
    expect(await read(3, 'producing', 10)).toEqual({ ids: countDown(80, 10), nextPage: 4 });
    expect(await read(4, 'producing', 10)).toEqual({ ids: countDown(70, 5), nextPage: null });
  });

  test('a service that knows no "inactive" gives its ended packages list by list', async () => {
    // Completed ids run over the even numbers from 100 to 42, terminated ones over the odd from 99
    // to 91. Merged, they alternate down to 91 and go on in steps of two.
    lists = { completed: countDown(100, 30, 2), terminated: countDown(99, 5, 2) };
    expect(await read(1, 'inactive', 20)).toEqual({
      ids: [...countDown(100, 10), ...countDown(90, 10, 2)],
      nextPage: 2,
    });
    // The requests add up to 7: each read first has 'inactive' refused, page 1 then takes one
    // request per list, and page 2 takes two for completed and one for terminated.
    expect(await read(2, 'inactive', 20)).toEqual({ ids: countDown(70, 15, 2), nextPage: null });
    // The short list isn't asked for a second page.
    expect(httpRequests).toHaveLength(2 + 1 + 1 + 3);
  });

  test('any other status that the service refuses is a failure', async () => {
    // With no list at all even 'producing' is refused, and the service's own message must reach
    // the caller.
    lists = {};
    await expect(read(1, 'producing', 10)).rejects.toThrow('Unknown status');
  });
});
