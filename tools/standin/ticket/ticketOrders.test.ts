/*
 * Checks how orders move the money and Tickets of an account: freezing, filling, amending,
 * cancelling and refusing. Every test starts with new conditions, a fixed clock and a newly opened
 * account of 10000 USDT and 120 T1. Orders that wait are moved on only by calling
 * `orders.advance()`, after the conditions have been changed to bring about the wanted outcome.
 */
import { Conditions } from '../conditions';
import { findAgreement } from './agreements';
import type { TicketAccount } from './TicketAccount';
import { TicketAccounts } from './TicketAccounts';
import { TicketMarket } from './TicketMarket';
import { TicketOrders } from './TicketOrders';

let conditions: Conditions;
let orders: TicketOrders;
let account: TicketAccount;
/**
 * Not reset between tests, so each built request has a key of its own. Counting on from 10000
 * gives "to-10001", just the eight characters that a key needs at least.
 */
let keys = 0;

beforeEach(() => {
  conditions = new Conditions();
  // Other days have other prices and other offers.
  conditions.setClock('2026-03-02T10:00:00Z');
  // With the price at 15.00 the usual buy at 14.50 has to wait, and both lie within the limits.
  Object.assign(conditions.ticket, { price: '15.00', lowerLimit: '10.00', upperLimit: '20.00' });
  orders = new TicketOrders(conditions, new TicketMarket(conditions));
  account = new TicketAccounts(conditions, orders.ledger).open('0xa');
});

function build(terms: object) {
  const { agreement } = findAgreement('en', conditions.ticket.agreement) as {
    agreement: { ref: string };
  };
  keys += 1;
  const usual = { side: 'buy', type: 'limit', price: '14.50', quantity: '10', maxPay: '' };
  return { ...usual, idempotencyKey: `to-${10_000 + keys}`, agreementRef: agreement.ref, ...terms };
}
const place = (terms: object) => orders.place(account, build(terms));
/**
 * Written as available+frozen, USDT first and T1 second.
 */
const balances = () =>
  (['usdt', 'T1'] as const).map((asset) => {
    const { available, frozen } = account.balance(asset);
    return `${available.toFixed()}+${frozen.toFixed()}`;
  });

test('a waiting order freezes its cost, is filled when the price comes, and at its new price', () => {
  const buy = place({});
  // Ten at 14.50 cost 145, and 3% on top makes 149.35 frozen. At 14.00 it is 140 and 4.20, so the
  // amendment gives 5.15 back.
  expect(balances()).toEqual(['9850.65+149.35', '120+0']);
  orders.amend(buy, { price: '14.00', idempotencyKey: 'amend:1:abc' });
  expect(balances()).toEqual(['9855.8+144.2', '120+0']);
  // Half of the order is filled, 5 of 10, although the price is still 15.00. Half of the 144.2
  // stays frozen, and the available USDT doesn't change because the purchase is paid from what was
  // frozen.
  conditions.ticket.orders = 'partial';
  orders.advance();
  expect(buy).toMatchObject({ status: 'partial', filled: 5 });
  expect(balances()).toEqual(['9855.8+72.1', '125+0']);
  conditions.ticket.orders = 'usual';
  conditions.ticket.price = '13.80';
  orders.advance();
  expect(buy.status).toBe('filled');
  expect(account.balance('usdt').frozen.toFixed()).toBe('0');
});

test('a market order takes the offers within its budget, the rest of it ends', () => {
  const market = { type: 'market', price: '' };
  expect(place({ ...market, quantity: '500', maxPay: '8000' }).status).toBe('filled');
  // Five at about 15 cost some 75, more than the budget of 60, so nothing is bought.
  expect(place({ ...market, quantity: '5', maxPay: '60' })).toMatchObject({
    status: 'canceled',
    filled: 0,
  });
  // Sells from the 120 T1 of the start and the 500 just bought, which leaves 20.
  const sale = place({ ...market, side: 'sell', quantity: '600' });
  expect(sale.status).toBe('filled');
  expect(balances()).toMatchObject([expect.stringMatching(/\+0$/), '20+0']);
  const booked = account.movements.filter(({ asset }) => asset === 'usdt');
  // With nothing frozen, the booked changes must add up to the balance, the opening amount
  // included. They are summed as floating-point numbers, hence the comparison to 8 places.
  const sum = booked.reduce((total, { change }) => total + Number(change), 0);
  expect(sum).toBeCloseTo(account.balance('usdt').available.toNumber(), 8);
});

test('a repeated request makes no second order, one that was given up makes none', () => {
  const request = build({});
  // `toBe` asks for the very same order object, not for an equal one.
  expect(orders.place(account, request)).toBe(orders.place(account, request));
  const abandoned = build({});
  // Closing a key that has no order yet uses it up: the later `place` gets the cancelled order
  // back, and only the first request has frozen anything.
  expect(orders.close(account, abandoned).status).toBe('canceled');
  expect(orders.place(account, abandoned).status).toBe('canceled');
  expect(balances()).toEqual(['9850.65+149.35', '120+0']);
});

// The price of 99.00 is above the upper limit of 20.00, and 9000 at 14.50 would cost 130500 with
// just 10000 there.
test.each<[string, object, object]>([
  ['outside the limits', { price: '99.00' }, {}],
  ['without the money', { quantity: '9000' }, {}],
  ['while the market is closed', {}, { session: 'closed' }],
  ['under another agreement', { agreementRef: `ta-${'0'.repeat(64)}` }, {}],
])('an order %s is refused and freezes nothing', (_name, terms, changes) => {
  Object.assign(conditions.ticket, changes);
  const before = orders.ordersOf(account).length;
  expect(() => place(terms)).toThrow(expect.objectContaining({ code: 40005 }));
  expect(orders.ordersOf(account)).toHaveLength(before);
  expect(balances()).toEqual(['10000+0', '120+0']);
});
