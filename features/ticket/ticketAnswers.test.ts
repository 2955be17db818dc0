/*
 * Checks how answers of the Ticket service are parsed: accounts with their holdings, market
 * snapshots, amounts and times. Each table starts from one valid answer and changes a single part
 * of it, so the expected message tells which rule refused it.
 */
import { calcPlatformAssetValueInUSD, parsePlatformTicketAccount } from './platformTicketAccount';
import { parseTicketSnapshot } from './ticketSnapshot';
import { ticketAmount, ticketTime } from './ticketValues';

const tier = (name: string, rate: string, held: string, available = '0') => ({
  tier: name,
  baseDailyRate: rate,
  heldQuantity: held,
  availableQuantity: available,
  frozenQuantity: '0',
  averageCost: null,
  currentPrice: null,
  marketValue: null,
});

/**
 * The tiers hold 3 + 1 + 0 = 4, which has to equal revealedQuantity; the sealed ones stay out of
 * the sum. Of the three in T1, two are available.
 */
const holdings = {
  basis: 'revealed_entitlements',
  inventoryBasis: 't1_entitlement_v1',
  quantityUnit: 'ticket',
  tradingEnabled: true,
  revealedQuantity: '4',
  sealedQuantity: '2',
  tiers: [tier('T1', '0.005', '3', '2'), tier('T2', '0.006', '1'), tier('T3', '0.007', '0')],
};

const account = {
  availableStandard: '2.5',
  frozenStandard: '0.5',
  ptsAvailable: '1.25',
  ptsFrozen: '0',
  ticketCashAvailable: '9',
  ticketCashFrozen: '0',
  usdtAvailable: '10',
  usdtFrozen: '0.1',
  holdings,
};

// Totals join the available and the frozen part: 2.5 + 0.5 gives 3 Tickets, and 10 + 0.1 gives
// 10.1 USDT.
test('an account adds up and is valued', () => {
  const parsed = parsePlatformTicketAccount(account);
  expect(parsed.totals).toEqual({ ticket: '3', pts: '1.25', ticketCash: '9', usdt: '10.1' });
  expect(calcPlatformAssetValueInUSD(parsed, '0.5')).toEqual({
    totalUSD: '13.35',
    ticketPriceUnavailable: false,
  });
  expect(calcPlatformAssetValueInUSD(parsed, null).ticketPriceUnavailable).toBe(true);
});

// The reversed tiers fail because they are matched by position, and T3 stands where T1 is
// expected. The changed T2 has one available out of one held, so it breaks only the rule that no
// tier but T1 may have an inventory.
test.each([
  [{ availableStandard: '1.25' }, 'Invalid Ticket precision'],
  [{ ptsAvailable: 1 }, 'Invalid platform balance'],
  [{ usdtFrozen: '.5' }, 'Invalid platform balance'],
  [{ holdings: { ...holdings, revealedQuantity: '5' } }, 'Invalid Ticket holdings total'],
  [{ holdings: { ...holdings, inventoryBasis: undefined } }, 'Invalid Ticket holdings basis'],
  [{ holdings: { ...holdings, tiers: [null, null, null] } }, 'Invalid Ticket holdings tier'],
  [
    { holdings: { ...holdings, tiers: [...holdings.tiers].reverse() } },
    'Invalid Ticket holdings tier',
  ],
  [
    {
      holdings: {
        ...holdings,
        tiers: [holdings.tiers[0], tier('T2', '0.006', '1', '1'), holdings.tiers[2]],
      },
    },
    'Invalid Ticket source inventory',
  ],
])('an account with %j is refused', (change, message) => {
  expect(() => parsePlatformTicketAccount({ ...account, ...change })).toThrow(message);
});

/**
 * Seven levels with rising prices, 1.0 to 1.6: the right order for asks and, further down, the
 * wrong one for bids.
 */
const asks = Array.from({ length: 7 }, (_, index) => ({ price: `1.${index}`, quantity: '1' }));
const snapshot = {
  symbol: 'TICKET/USDT',
  session: 'open',
  serverTime: '2026-01-01T00:00:01Z',
  nextOpenAt: null,
  asOf: '2026-01-01T00:00:00Z',
  quote: null,
  book: { asks, bids: null },
};

test('a snapshot keeps the five best levels', () => {
  expect(parseTicketSnapshot(snapshot).book?.asks.map(({ price }) => price)).toEqual([
    '1.0',
    '1.1',
    '1.2',
    '1.3',
    '1.4',
  ]);
});

// The snapshot time is one second after serverTime in the third row, and a book time without a
// book is refused in the fourth.
test.each([
  [{ book: { asks: null, bids: asks } }, 'Invalid Ticket depth order'],
  [{ book: { asks: [...asks, ...asks], bids: null } }, 'Invalid Ticket depth'],
  [{ asOf: '2026-01-01T00:00:02Z' }, 'Invalid Ticket snapshot time'],
  [{ book: null, bookAsOf: '2026-01-01T00:00:00Z' }, 'Invalid Ticket book time'],
  [{ quote: undefined }, 'Invalid Ticket data'],
])('a snapshot with %j is refused', (change, message) => {
  expect(() => parseTicketSnapshot({ ...snapshot, ...change })).toThrow(message);
});

// "0.0" is refused only because a positive amount is asked for; the others are badly written.
test.each(['1.', '.5', '+1', '1e3', ' 1', '0.0'])('"%s" is no positive amount', (text) => {
  expect(() => ticketAmount(text, true)).toThrow('Invalid Ticket amount');
});

// 2023 has no 29 February. Date would read 24:00:00 as the next midnight, and the last one is
// refused for its milliseconds.
test.each(['2023-02-29T12:00:00Z', '2024-01-01T24:00:00Z', '2024-01-01T00:00:00.000Z'])(
  '"%s" is no time',
  (text) => {
    expect(() => ticketTime(text)).toThrow('Invalid Ticket time');
  },
);
