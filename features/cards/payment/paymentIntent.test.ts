/*
 * Runs validateUCardPreflight on a parsed order and a proposed payment, each case altering one of
 * the two. The first table moves the service's expiry and expects either a deadline or an error
 * code; the second spoils one property at a time within a window of 60,000 ms, which passes by
 * itself, so that the refusal comes from the spoilt property.
 */
import { SENDER } from '@/wallet/evm/testing/testChain';
import type { UCardPreflight } from '../api/orderRequests';
import { parseOrder } from '../records/order';
import { makeOrder, proposePayment } from '../testing/cardService';
import { validateUCardPreflight } from './paymentIntent';

const sent = makeOrder('request-1');
const order = parseOrder(sent);

/**
 * Returns the deadline on success and the error's message on failure, so one table can expect
 * either. With startedAt at 1000, a window of 60,000 gives 1000 + 55,000 = 56,000.
 */
function check(change: object = {}, transaction: object = {}): number | string {
  const preflight: UCardPreflight = {
    startedAt: 1000,
    order: parseOrder({ ...sent, ...change }),
    transaction: { ...proposePayment(sent), ...transaction },
  };
  try {
    return validateUCardPreflight(order, preflight, SENDER.address.toLowerCase()).expiresAt;
  } catch (error) {
    return (error as Error).message;
  }
}

const until = (window: number) => ({
  expiresAt: new Date(Date.parse(sent.serverTime) + window).toISOString(),
});

// Both bounds are met from either side: 5000 leaves nothing after the margin, while 5001 leaves 1
// ms. At 900,000 the cap of 90,000 applies, hence 91,000.
test.each([
  [5000, 'UCARD_INVALID_RESPONSE'],
  [5001, 1001],
  [60_000, 56_000],
  [900_000, 91_000],
  [900_001, 'UCARD_INVALID_RESPONSE'],
])('an order that is open for %i ms more may be signed until %s', (window, expected) => {
  expect(check(until(window))).toBe(expected);
});

/**
 * The last digit is swapped for one that surely differs, so the altered data keeps its length.
 */
const { data } = proposePayment(sent);
test.each<[string, object, object]>([
  ['has a payment already', { status: 'payment_submitted', txHash: `0x${'1'.repeat(64)}` }, {}],
  ['changed its terms', { paymentSnapshot: { ...sent.paymentSnapshot, amount: '11' } }, {}],
  ['is paid with coins, too', {}, { value: '0x1' }],
  ['is paid in another token', {}, { to: SENDER.address }],
  ['pays somebody else', {}, { data: data.replace('70997970', '70997971') }],
  ['pays another order', {}, { data: `${data.slice(0, -1)}${data.endsWith('0') ? 1 : 0}` }],
  ['carries more than the payment', {}, { data: `${data}00` }],
])('nothing is signed when the order %s', (_name, change, transaction) => {
  expect(check({ ...until(60_000), ...change }, transaction)).toBe('UCARD_INVALID_RESPONSE');
});
