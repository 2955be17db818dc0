/*
 * Pins down what the parsers for orders, record pages and agreements accept and what they refuse.
 * Each table row lays a small change over a valid fixture, so the change alone decides the
 * outcome. Refusals are matched by message, which ties a row to one particular check instead of to
 * just some error. The fixtures build on each other, so editing `order` shifts the meaning of
 * nearly all rows below it.
 */
import { parseTicketAgreement } from './parseTicketAgreement';
import { parseTicketOrder } from './parseTicketOrder';
import { parseTicketOrders, parseTicketTrades } from './parseTicketRecords';

/**
 * The numbers belong together: 4 filled and 6 remaining make up the quantity of 10. A row that
 * changes only one of them breaks this sum.
 */
const order = {
  inventoryBasis: 't1_entitlement_v1',
  id: 'order-1',
  time: '2026-05-06T08:00:00Z',
  side: 'buy',
  type: 'limit',
  quantity: '10.00',
  price: '1.50',
  filledQuantity: '4',
  remainingQuantity: '6',
  status: 'partial',
  canCancel: true,
};
/**
 * A market buy carries a budget in `maxPay` where a limit order carries a price, and it can't be
 * canceled.
 */
const marketBuy = { ...order, type: 'market', canCancel: false, price: null, maxPay: '20.5' };
/**
 * Nothing remains to be filled. With 4 of 10 filled, the sum of 4 + 0 is accepted for a canceled
 * order.
 */
const ended = { remainingQuantity: '0', canCancel: false };
/**
 * This basis allows fractions: 4 filled and 6.5 remaining make 10.50.
 */
const legacy = { inventoryBasis: 'legacy_standard_shares' };

test('an order is taken over, whole quantities without decimals', () => {
  // Fields that the answer lacks get defaults: the requested type falls back to `type`, and the
  // rest to false or null.
  expect(parseTicketOrder(order, 'order-1')).toEqual({
    ...order,
    quantity: '10',
    requestedType: 'limit',
    resumePending: false,
    maxPay: null,
    agreementRef: null,
  });
});

test.each([
  ['a market order that runs as a limit order', { ...order, requestedType: 'market' }],
  ['a market order without a price', marketBuy],
  ['a canceled order of which a part was filled', { ...order, ...ended, status: 'canceled' }],
  ['decimals of older units', { ...order, ...legacy, quantity: '10.50', remainingQuantity: '6.5' }],
  ['an order without a basis', { ...order, inventoryBasis: '' }],
])('%s is valid', (_name, value) => {
  expect(() => parseTicketOrder(value)).not.toThrow();
});

// Some rows break more than one rule, so the message also fixes which check speaks first. A
// quantity of '30001' no longer equals 4 + 6 either, yet the complaint has to be about the
// quantity itself.
test.each([
  ['Invalid Ticket inventory basis', { inventoryBasis: 'other' }],
  ['Invalid Ticket order', { id: 'no spaces' }],
  ['Invalid whole Ticket quantity', { quantity: '10.5' }],
  ['Invalid whole Ticket quantity', { quantity: '30001' }],
  ['Invalid Ticket requested order type', { ...marketBuy, requestedType: 'limit' }],
  ['Invalid Ticket order budget', { maxPay: '20' }],
  ['Invalid Ticket order budget', { ...marketBuy, side: 'sell' }],
  ['Invalid Ticket order quantities', { remainingQuantity: '5' }],
  ['Invalid Ticket order quantities', { status: 'expired' }],
  ['Invalid Ticket resumption state', { status: 'suspended', resumePending: true }],
  ['Invalid Ticket order status', { ...marketBuy, canCancel: true }],
  ['Invalid Ticket order status', { status: 'filled', canCancel: false }],
  ['Invalid Ticket order status', { ...ended, filledQuantity: '10', status: 'open' }],
  ['Invalid Ticket order status', { status: 'lost' }],
  ['Invalid Ticket agreement reference', { agreementRef: 'ta-1' }],
  ['Invalid Ticket amount', { price: null }],
])('"%s": %j', (message, change) => {
  expect(() => parseTicketOrder({ ...order, ...change })).toThrow(message);
});

test('another order than the one asked for is refused', () => {
  // The order is valid in itself; only the id asked for differs.
  expect(() => parseTicketOrder(order, 'order-2')).toThrow('Invalid Ticket order identity');
});

const filters = { view: 'current', side: 'buy', type: 'all' } as const;
/**
 * The item has to suit the filters as well: it is a buy and still partly open, as the current view
 * demands.
 */
const page = { ...filters, page: 2, nextPage: 3, items: [order] };

test('a page holds what was asked for', () => {
  expect(parseTicketOrders(page, 2, filters)).toMatchObject({
    page: 2,
    items: [{ id: 'order-1' }],
  });
  // A trade without a known fee passes; null is a valid value there.
  const trade = { ...order, amount: '15', fee: null };
  expect(parseTicketTrades({ ...page, items: [trade] }, 2, filters).items).toHaveLength(1);
});

// Both the filters echoed by the page and each item are held against the request. After page 2 the
// next page can be 3 but not 4.
test.each([
  ['Invalid Ticket record filters', { side: 'all' }],
  ['Invalid Ticket record filters', { items: [{ ...order, side: 'sell' }] }],
  ['Invalid Ticket record filters', { items: [{ ...order, ...ended, status: 'canceled' }] }],
  ['Invalid Ticket page', { page: 1 }],
  ['Invalid Ticket page', { nextPage: 4 }],
  ['Invalid Ticket page', { items: Array(21).fill(order) }],
])('"%s" for a page with %j', (message, change) => {
  expect(() => parseTicketOrders({ ...page, ...change }, 2, filters)).toThrow(message);
});

/**
 * The reference is 'ta-' followed by 64 characters. Line breaks and tabs are fine inside the body.
 */
const agreement = {
  ref: `ta-${'0f'.repeat(32)}`,
  locale: 'en',
  version: '2026.1',
  title: 'Terms',
  body: 'First\n\tSecond',
};
const answer = { locale: 'en', available: true, agreement };

test('an agreement, or none in this language', () => {
  expect(parseTicketAgreement(answer, 'en')).toEqual(agreement);
  expect(parseTicketAgreement({ ...answer, available: false, agreement: null }, 'en')).toBeNull();
});

// The flag and the agreement must agree, and the language is checked both on the answer and on the
// agreement in it. A tab in the title or a line break at the end of the body is refused.
test.each([
  ['Ticket agreement language mismatch', { locale: 'zh-Hans' }],
  ['Invalid Ticket agreement availability', { available: false }],
  ['Invalid Ticket agreement material', { agreement: { ...agreement, ref: null } }],
  ['Invalid Ticket agreement material', { agreement: { ...agreement, locale: 'zh-Hans' } }],
  ['Invalid Ticket agreement material', { agreement: { ...agreement, title: 'Te\trms' } }],
  ['Invalid Ticket agreement material', { agreement: { ...agreement, body: 'Text\n' } }],
])('"%s" for an agreement with %j', (message, change) => {
  expect(() => parseTicketAgreement({ ...answer, ...change }, 'en')).toThrow(message);
});
