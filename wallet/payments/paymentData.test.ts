/*
 * Checks that `recoveryPaymentProduct` reads the kind from a transfer's payment tail, and gives
 * null when that tail is missing, misplaced, too long or of another version.
 */
import { recoveryPaymentProduct } from './paymentData';

/**
 * The 64 filler bytes take the place of recipient and amount.
 */
const transfer = `0xa9059cbb${'12'.repeat(64)}`;
const reference = 'ab'.repeat(16);

test.each([
  ['a box payment', `${transfer}5a414e545041590108${reference}`, 8],
  ['a card payment', `${transfer}5a414e54504159010a${reference}`, 10],
  ['letters of another case', `${transfer}5A414E54504159010A${reference}`, 10],
  ['a plain transfer', transfer, null],
  ['another version', `${transfer}5a414e545041590208${reference}`, null],
  ['more than the order', `${transfer}5a414e545041590108${reference}00`, null],
  ['the tag elsewhere', `0x5a414e545041590108${reference}`, null],
  ['nothing', '0x', null],
])('%s', (_name, input, kind) => {
  expect(recoveryPaymentProduct(input)).toBe(kind);
});
