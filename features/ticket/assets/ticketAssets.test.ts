import { parseTicketAssetActivities } from './ticketAssetActivities';
import { parseTicketAssetSummary } from './ticketAssetSummary';

const summary = {
  ticketYieldCreditedPTS: '1.5',
  ticketYieldYesterdayPTS: '0',
  ptsYesterdayCredited: '0',
  packageYesterdayPTS: '0',
  activePackageCount: '2',
  sealedBoxCount: '0',
  businessDay: '2024-05-01',
  serverTime: '2024-05-01T15:59:59Z',
};

test('the market’s day ends at midnight of its own clock', () => {
  expect(parseTicketAssetSummary({ ...summary, more: 1 })).toEqual(summary);
  const next = { ...summary, serverTime: '2024-05-01T16:00:00Z' };
  expect(() => parseTicketAssetSummary(next)).toThrow('Invalid Ticket asset business day');
  const count = { ...summary, activePackageCount: '01' };
  expect(() => parseTicketAssetSummary(count)).toThrow('Invalid Ticket asset count');
});

const movement = {
  id: '9223372036854775807',
  kind: 'buy',
  change: '-5',
  createdAt: '2024-05-01T00:00:00Z',
};
const parse = (items: object[], asset: 'ticket' | 'pts' = 'pts', nextPage: number | null = null) =>
  parseTicketAssetActivities({ asset, page: 2, nextPage, items }, asset, 2).items;

test.each<[string, object]>([
  ['an id beyond all ids', { id: '9223372036854775808' }],
  ['no change', { change: '-0.00' }],
  ['a plus sign', { change: '+5' }],
  ['half a Ticket', { change: '1.5' }],
  ['a whole one of the old kind', { quantityBasis: 'legacy_ticket_balance' }],
  ['an unknown basis', { quantityBasis: 'box' }],
])('a Ticket movement with %s is refused', (_name, change) => {
  expect(parse([movement], 'ticket')).toEqual([movement]);
  expect(() => parse([{ ...movement, ...change }], 'ticket')).toThrow(
    'Invalid Ticket asset movement',
  );
});

test('old fractions of a Ticket pass, and only Tickets have a basis', () => {
  const legacy = {
    ...movement,
    change: '1.5',
    kind: 'tessamund_principal_ticket',
    quantityBasis: 'legacy_ticket_balance',
  };
  expect(parse([legacy], 'ticket')).toEqual([legacy]);
  expect(parse([legacy])[0]).not.toHaveProperty('quantityBasis');
});

test.each([
  [19, 3],
  [20, 4],
  [21, null],
])('a page of %i movements before page %s is refused', (count, nextPage) => {
  const items = Array.from({ length: count }, () => movement);
  expect(parse(items.slice(0, 20), 'pts', items.length < 20 ? null : 3)).toHaveLength(
    Math.min(count, 20),
  );
  expect(() => parse(items, 'pts', nextPage)).toThrow('Invalid Ticket asset activities');
});
