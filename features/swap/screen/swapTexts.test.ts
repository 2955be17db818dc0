/*
 * Pins how a typed slippage turns into basis points, and how quotes turn into the rate and minimum
 * lines. Plain state objects go straight to the functions, with no rendering. The two fixture
 * quotes hold the same price from opposite directions, so one expected text serves both.
 */
import { createTestQuote, TEST_COIN, TEST_TOKEN } from '../testing/swapFixtures';
import { customSlippageBps } from './slippage';
import { describeMinimum, describeRate } from './swapTexts';

// "0,5" becomes 0 * 100 + 50 = 50. "1.555" already fails the pattern, while "0", "12" and "5.01"
// match it and are refused by range, as 0, 1200 and 501.
test.each([
  ['0,5', 50],
  [',5', 50],
  ['5', 500],
  [' 1.25 ', 125],
  ['5.01', null],
  ['0', null],
  ['12', null],
  ['1.555', null],
  ['', null],
  ['.', null],
])('a tolerance of "%s" percent is %p basis points', (text, basisPoints) => {
  expect(customSlippageBps(text)).toBe(basisPoints);
});

const NO_QUOTE = { quote: null, expired: false, reference: null };
const SELECTED = { srcToken: TEST_COIN, dstToken: TEST_TOKEN };
/** 2000 tokens for one coin. */
const QUOTE = createTestQuote({ dstAmount: '2000000000', minDstAmount: '1980000000' });
/** The other way round: one token for 0.0005 coins. */
const REVERSED = createTestQuote({
  srcToken: TEST_TOKEN,
  dstToken: TEST_COIN,
  amount: '1000000',
  dstAmount: '500000000000000',
});

// The last case has no reference to fall back on, so the expired quote leaves the dash.
test.each([
  ['a quote', { ...NO_QUOTE, quote: QUOTE, reference: REVERSED }, '1 BNB ≈ 2,000 TKN'],
  ['a reference for the reversed pair', { ...NO_QUOTE, reference: REVERSED }, '1 BNB ≈ 2,000 TKN'],
  ['an expired quote alone', { ...NO_QUOTE, quote: QUOTE, expired: true }, '—'],
])('the rate of %s reads in the selected direction', (_name, quotes, text) => {
  expect(describeRate({ ...quotes, ...SELECTED }, 'en')).toBe(text);
});

test('an expired quote promises no minimum', () => {
  expect(describeMinimum({ quote: QUOTE, expired: false }, 'en')).toBe('1,980 TKN');
  expect(describeMinimum({ quote: QUOTE, expired: true }, 'en')).toBe('—');
});
