/*
 * Pins down the text that the amount, number, address and version helpers give, mostly in tables
 * of input and expected output. The amount helpers do not share one rule: some cases round, others
 * cut and mark the cut with dots, so an expectation from one table does not carry over to another.
 */
import { compareVersion } from './compareVersion';
import { formatAddress, formatAddressForFontScale } from './formatAddress';
import {
  formatAssetListBalance,
  formatSendAvailableBalance,
  formatTxDetailAmount,
  formatTxListAmount,
  truncateTxHeroAmount,
} from './formatAmount';
import { formatCurrency, formatNumber, formatPercentage, getCurrencySymbol } from './numbers';

// The decimals kept depend on the size: two at 1234, four at 12 and six for the tiny value. Text
// that already has a comma comes back as it was.
test.each([
  ['1234.5678', '1,234.57'],
  ['12.3456789', '12.3457'],
  ['0.00001234', '0.000012'],
  ['1,000', '1,000'],
  [0, '0'],
  [undefined, ''],
])('the asset list shows %s as %s', (value, shown) => {
  expect(formatAssetListBalance(value)).toBe(shown);
});

// Above 1 the cases round to three decimals, so 999.9995 carries over to 1,000; below 1 they are
// cut after six and marked with dots. The 16-digit amount keeps its fraction, which a double could
// not hold exactly.
test.each([
  ['1234', '1234'],
  ['1234.5678', '1,234.568'],
  ['999.9995', '1,000'],
  ['1234567890123456.789', '1,234,567,890,123,456.789'],
  ['-1.5', '-1.5'],
  ['0.1200', '0.12'],
  ['0.123456789', '0.123456...'],
  ['-0.0000001', '-0.000000...'],
  ['1e-7', '0.000000...'],
  ['-0.0', '0'],
  ['pending', 'pending'],
])('the transaction list shows %s as %s', (value, shown) => {
  expect(formatTxListAmount(value)).toBe(shown);
});

// Nothing is rounded here: exponents are written out and zeros at the end go. The extreme exponent
// comes back as text, since writing it out would take about a billion zeros.
test.each([
  ['1.2300', '1.23'],
  ['12.0', '12'],
  ['-0.000', '0'],
  ['1e-9', '0.000000001'],
  ['2.5e3', '2500'],
  ['1.25E1', '12.5'],
  ['+.5', '0.5'],
  ['+1.123456789012345678', '1.123456789012345678'],
  ['1e-999999999', '1e-999999999'],
  [1e-7, '0.0000001'],
])('a transaction detail shows %s as %s', (value, shown) => {
  expect(formatTxDetailAmount(value)).toBe(shown);
});

// Cut after nine decimals, with dots only where a digit other than zero is lost: 1.1234567890000
// loses just zeros, 1.1000000000001 loses a 1.
test.each([
  ['+0.1234567891234', '+0.123456789...'],
  ['1.1234567890000', '1.123456789'],
  ['1.1000000000001', '1.100000000...'],
  ['5', '5'],
])('the large amount cuts %s to %s', (value, shown) => {
  expect(truncateTxHeroAmount(value)).toBe(shown);
});

// An amount too small for the decimals shows as less than the smallest step, not as zero; the step
// follows the decimals, nine when none are given.
test.each([
  ['0.0000000001', undefined, '<0.000000001'],
  ['0.0000000001', 8, '<0.00000001'],
  ['1.1234567891', undefined, '1.123456789'],
  ['0.1000000001', undefined, '0.100000000'],
  [undefined, undefined, '0'],
])('the available balance %s shows with %s decimals as %s', (value, decimals, shown) => {
  expect(formatSendAvailableBalance(value, decimals)).toBe(shown);
});

test('numbers follow the en-US conventions', () => {
  expect(formatNumber('1234.5')).toBe('1,234.5');
  // In binary 2.005 is held slightly low, so a plain toFixed(2) would give 2.00.
  expect(formatNumber(2.005, 2, false)).toBe('2.01');
  expect(formatNumber('12 USD')).toBe('12');
  expect(formatNumber('--')).toBe('--');
  expect(formatCurrency(1234.5)).toBe('$1,234.50');
  expect([getCurrencySymbol('usd'), getCurrencySymbol('CNY')]).toEqual(['$', '¥']);
});

// The sign comes from the value before rounding: -0.001 keeps its minus, while an exact zero gets
// no plus.
test.each([
  [1.234, true, '+1.23%'],
  [-0.5, true, '-0.50%'],
  [0, true, '0.00%'],
  [-0.001, true, '-0.00%'],
  [1.234, false, '1.23%'],
])('the change %s (signed: %s) shows as %s', (value, signed, shown) => {
  expect(formatPercentage(value, 2, signed)).toBe(shown);
});

test('addresses are shortened, more so in large text', () => {
  const address = '0x00112233445566778899aabbccddeeff00112233';
  expect(formatAddress(address)).toBe('0x00112233...00112233');
  // At 18 characters, the 10 in front and 8 at the end already cover the whole address.
  expect(formatAddress('0x0011223344556677')).toBe('0x0011223344556677');
  expect(formatAddressForFontScale(address, 16 / 14)).toBe('0x0011...112233');
});

// Parts compare as numbers: 10 beats 9, where text order would say the reverse.
test.each([
  ['1.10.0', '1.9.9', 1],
  ['1.2', '1.2.0', 0],
  [undefined, '0.0.1', -1],
])('version %s against %s gives %s', (a, b, order) => {
  expect(compareVersion(a, b)).toBe(order);
});
