/*
 * Rows of inputs and expected results for the parts of a payment that ask no node: recognising and
 * building its calldata, turning a decimal amount into base units, and matching a token's
 * contract. Each row pins one rule, so a failing row names the rule that changed.
 */
import { isGenuineStableToken } from './isGenuineStableToken';
import { buildPaymentData, PaymentKind, recoveryPaymentProduct } from './paymentData';
import { paymentUnits } from './paymentUnits';

/**
 * The selector and two 32-byte arguments, 128 hex digits in all; the pattern doesn't look at what
 * they say.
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
  // The pattern spans the whole input: one byte more at the end, or a tag with no transfer before
  // it, gives null.
  expect(recoveryPaymentProduct(input)).toBe(kind);
});

test('payment data holds receiver, amount, kind and order, byte by byte', () => {
  const data = buildPaymentData({
    kind: PaymentKind.UsdtDeposit,
    receiver: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
    amount: 1_500_000n,
    // The digest of the empty text is the best known one.
    reference: '',
  });
  // 1,500,000 is 0x16e360, padded to 32 bytes; the receiver loses its checksum capitals.
  expect(data).toBe(
    '0xa9059cbb' +
      '00000000000000000000000070997970c51812dc3a010c7d01b50e0d17dc79c8' +
      '000000000000000000000000000000000000000000000000000000000016e360' +
      '5a414e54504159' +
      '0109' +
      'c5d2460186f7233c927e7db2dcc703c0',
  );
});

test.each([
  ['1.5', 6, 1_500_000n],
  ['1.5000000', 6, 1_500_000n],
  ['007', 0, 7n],
  ['0.000000000000000001', 18, 1n],
  ['1.0000001', 6, null],
  ['0.0', 6, null],
  ['-1', 6, null],
  ['1e3', 6, null],
  ['.5', 6, null],
  ['1.', 6, null],
  ['0x10', 6, null],
  [String(2n ** 256n), 0, null],
  [`1.${'0'.repeat(80)}`, 6, null],
])('%s with %d decimals is %s units', (amount, decimals, units) => {
  // Surplus decimal places pass only as zeros: 1.5000000 drops its seventh, 1.0000001 is refused.
  // The last row has 82 characters, more than the 80 allowed here.
  expect(paymentUnits(amount, decimals, 80)).toBe(units);
});

test.each([
  ['the USDT of the chain', 56, '0x55d398326f99059ff775485246999027b3197955', 18, true],
  ['another contract', 56, '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', 18, false],
  ['other decimals', 56, '0x55d398326f99059fF775485246999027B3197955', 6, false],
  ['a chain without a known one', 97, '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', 6, true],
])('as USDT, %s', (_name, chainId, address, decimals, isGenuine) => {
  expect(isGenuineStableToken({ chainId, symbol: 'USDT', address, decimals })).toBe(isGenuine);
});
