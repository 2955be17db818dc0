/*
 * Checks the figures and the blocking issue of an order, then the helpers that step, share out and
 * pick its values. The cases start from one open market and one affordable limit buy, and change
 * only what they are about, so the expected numbers can be worked out from the fixtures.
 */
import type { TicketOrderDraft } from '../shared/orderDraft';
import type { TicketSnapshot } from '../ticketSnapshot';
import { analyzeTicketOrder, type TicketOrderAnalysisInput } from './analyzeTicketOrder';
import { pickTicketLimitPrice, stepTicketOrderValue, ticketOrderRatio } from './orderInput';

const time = '2026-05-06T08:00:00Z';
/**
 * The band runs from 1.00 to 3.00 and the best ask offers 5 at 2.00; the expected figures below
 * rest on these.
 */
const open: TicketSnapshot = {
  symbol: 'TICKET/USDT',
  session: 'open',
  serverTime: time,
  nextOpenAt: null,
  asOf: time,
  bookAsOf: null,
  quote: {
    lastPrice: '2',
    previousClose: '2',
    upperLimit: '3.00',
    lowerLimit: '1.00',
    volume: '1',
    changePercent: '0',
  },
  book: { asks: [{ price: '2.00', quantity: '5' }], bids: [] },
};
const limit: TicketOrderDraft = { side: 'buy', type: 'limit', price: '1.50', quantity: '10' };
const market: TicketOrderDraft = { side: 'buy', type: 'market', price: '', quantity: '5' };

function analyze(
  draft: Partial<TicketOrderDraft>,
  change: Partial<Omit<TicketOrderAnalysisInput, 'draft'>> = {},
) {
  return analyzeTicketOrder({
    draft: { ...limit, ...draft },
    market: open,
    usdtAvailable: '100',
    t1Available: '20',
    agreementVersion: 'ta-1',
    acceptedAgreementVersion: 'ta-1',
    ...change,
  });
}

test('a limit order pays the fee on top, a sale out of it', () => {
  // One unit costs 1.50 × 1.03 = 1.545, and 100 / 1.545 = 64.7 gives at most 64. The fee is 3 % of
  // 15, and the leading zero of '010' is dropped.
  expect(analyze({ quantity: '010' })).toEqual({
    price: '1.50',
    quantity: '10',
    maxQuantity: '64',
    notional: '15',
    fee: '0.45',
    total: '15.45',
    budget: '15.45',
    issue: null,
    canReview: true,
  });
  // A sale is bounded by the 20 that can be sold, and the fee comes off: 15 − 0.45 = 14.55.
  expect(analyze({ side: 'sell' })).toMatchObject({
    maxQuantity: '20',
    total: '14.55',
    budget: null,
  });
});

test('a market buy counts with the best ask only where that suffices', () => {
  // The ask covers all 5, so a unit costs 2 × 1.03 = 2.06: 5 units need 10.3, and 100 buys 48.
  expect(analyze(market)).toMatchObject({ budget: '10.3', notional: null, maxQuantity: '48' });
  // 8 is more than the ask's 5, so the upper limit counts: 3 × 1.03 = 3.09, hence 24.72 for all
  // and at most 32.
  expect(analyze({ ...market, quantity: '8' })).toMatchObject({
    budget: '24.72',
    maxQuantity: '32',
  });
});

const emptyBook = { ...open, book: null };
const band = (lowerLimit: string, upperLimit: string) =>
  ({ ...open, quote: { ...open.quote, lowerLimit, upperLimit } }) as TicketSnapshot;

// The rows follow the order of the checks. Where two faults meet, as with a quantity of 30001 and
// no market, the earlier one must be named.
test.each<[string | null, Partial<TicketOrderDraft>, Partial<TicketOrderAnalysisInput>?]>([
  ['invalidPrice', { price: '', quantity: '' }],
  ['invalidPrice', { price: '1.505' }],
  ['invalidQuantity', { quantity: '1.0' }],
  ['invalidQuantity', { quantity: '30001' }, { market: undefined }],
  ['marketUnavailable', {}, { market: undefined }],
  ['marketUnavailable', {}, { market: band('3', '1') }],
  ['marketUnavailable', market, { market: emptyBook }],
  [null, { ...market, side: 'sell' }, { market: emptyBook }],
  [null, { price: '3' }],
  ['outsideBand', { price: '3.01' }],
  ['marketClosed', {}, { market: { ...open, session: 'break' } }],
  ['balanceUnavailable', {}, { usdtAvailable: null }],
  ['insufficientBalance', { quantity: '1' }, { usdtAvailable: '0' }],
  ['insufficientBalance', { quantity: '65' }],
  ['agreementUnavailable', {}, { agreementVersion: ' ' }],
  ['agreementRequired', {}, { acceptedAgreementVersion: 'ta-0' }],
])('%s: %j', (issue, draft, change = {}) => {
  expect(analyze(draft, change)).toMatchObject({ issue, canReview: issue === null });
});

// Steps stop at the bottom, 0.01 or 0, but not at the largest quantity, and text that doesn't fit
// the field stays as it is.
test.each([
  ['price', '', -1, '0.01'],
  ['price', '0.01', -1, '0.01'],
  ['price', '1.5', 1, '1.51'],
  ['price', '1.505', 1, '1.505'],
  ['quantity', '', -1, '0'],
  ['quantity', '30000', 1, '30001'],
  ['quantity', 'x', 1, 'x'],
] as const)('%s "%s" %i gives "%s"', (field, value, direction, stepped) => {
  expect(stepTicketOrderValue({ field, value, direction })).toBe(stepped);
});

test('shortcuts to a part of the most; a price from the book', () => {
  // Half of 7 is 3.5, rounded down to whole units.
  expect(ticketOrderRatio('7', 50)).toBe('3');
  expect(() => ticketOrderRatio('7', 30)).toThrow('Invalid Ticket quantity ratio');
  expect(() => ticketOrderRatio('7.5', 50)).toThrow('Invalid Ticket quantity ratio');
  expect(pickTicketLimitPrice(limit, '2.5')).toEqual({ ...limit, price: '2.50' });
  // `toBe` asks for the same object: a draft that can't take the price is given back untouched.
  expect(pickTicketLimitPrice(market, '2.5')).toBe(market);
  expect(pickTicketLimitPrice(limit, '2.505')).toBe(limit);
});
