/*
 * Pins down the plain text helpers of the amount line with tables of input and expected output,
 * from keypad typing to the parting of a fee from its symbol. No component is rendered.
 */
import BigNumber from 'bignumber.js';
import { type AmountKey, appendAmountKey } from './amountKeys';
import {
  formatAmountUsdApprox,
  formatTransferConfirmationAmount,
  splitTokenSendFeeCostStr,
} from './amountTexts';

test.each<[string, AmountKey, string]>([
  ['', '.', '0.'],
  ['', '5', '5'],
  ['0', '0', '0'],
  ['0', '7', '7'],
  ['0.', '7', '0.7'],
  ['1.5', '.', '1.5'],
  ['10', '0', '100'],
])('"%s" and the key %s make "%s"', (amount, key, expected) => {
  expect(appendAmountKey(amount, key)).toBe(expected);
});

// The long row would lose digits as a JavaScript number, and the small one would read "1e-9"
// through toString().
test.each([
  ['1.50', '1.5'],
  ['0.000000001', '0.000000001'],
  ['123456789012345678901.123456789', '123456789012345678901.123456789'],
  ['', '0'],
  ['0.', '0'],
  ['abc', '0'],
])('the amount "%s" is confirmed as %s', (amount, shown) => {
  expect(formatTransferConfirmationAmount(amount)).toBe(shown);
});

// 0.004 would round to 0.00, hence the "<0.01" text, from which a true zero is exempt.
test.each([
  ['0', '≈ 0.00 USD'],
  ['0.004', '<0.01 USD'],
  ['1234.505', '≈ 1,234.51 USD'],
])('%s dollars read "%s"', (usd, shown) => {
  expect(formatAmountUsdApprox(new BigNumber(usd))).toBe(shown);
});

test('a fee is split from its symbol', () => {
  expect(splitTokenSendFeeCostStr('0.000021 ETH')).toEqual({ amount: '0.000021', symbol: 'ETH' });
  expect(splitTokenSendFeeCostStr('0.1')).toEqual({ amount: '0.1', symbol: null });
  expect(splitTokenSendFeeCostStr(undefined)).toEqual({ amount: '-', symbol: null });
});
