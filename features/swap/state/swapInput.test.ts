import { swapErrorKey } from './swapErrorKey';
import { cleanSwapInput, swapBalancePreset, toSwapUnits, truncateSwapInput } from './swapInput';

test.each([
  ['1.', 18, 10n ** 18n],
  ['.5', 6, 500_000n],
  ['12', 0, 12n],
  ['1.12', 0, null],
  ['1.1234567', 18, null],
  ['0', 18, null],
  ['1e3', 18, null],
  ['9'.repeat(80), 18, null],
  ['1', undefined, null],
])('"%s" with %s decimals is %s base units', (text, decimals, units) => {
  expect(toSwapUnits(text, decimals)).toBe(units);
});

test.each([
  ['0,1', '0.1'],
  ['1,234.5', '1234.5'],
  ['1.234,5', '1.2345'],
  ['1.5.', '1.5'],
  ['-1 BNB', '1'],
])('typed "%s" is the amount "%s"', (typed, amount) => {
  expect(cleanSwapInput(typed)).toBe(amount);
});

test.each([
  ['1.23456789', 18, '1.234567'],
  ['12.5', 0, '12'],
  ['5.', 18, '5.'],
  ['1.2', 8, '1.2'],
])('of "%s" the field takes %s decimals: "%s"', (text, decimals, cut) => {
  expect(truncateSwapInput(text, decimals)).toBe(cut);
});

test.each([
  [1_234_567_891_234_567_891n, 18, 50, '0.617283'],
  [1_234_567_891_234_567_891n, 18, 100, '1.234567'],
  [3n, 6, 25, null],
  [5n, 0, 50, '2'],
])('of %s at %s decimals, %s percent are %s', (balance, decimals, percent, text) => {
  expect(swapBalancePreset(balance, decimals, percent)).toBe(text);
});

test('an unknown failure has a text as well', () => {
  expect(swapErrorKey(new Error('SWAP_NO_ROUTE'))).toBe('routeUnsupported');
  expect(swapErrorKey(new Error('SWAP_NEW'))).toBe('requestFailed');
  expect(swapErrorKey('SWAP_NO_ROUTE')).toBe('requestFailed');
});
