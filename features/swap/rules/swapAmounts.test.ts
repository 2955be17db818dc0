/*
 * Checks how a swap's real amounts are drawn from logs and balances, and how amounts and rates are
 * written. The inputs are small numbers chosen so that each source gives a different result, which
 * shows whether a figure was measured, came from the transaction or came from the quote. The
 * formatting tables sit close to the limits where the notation changes.
 */
import { pad, toHex } from 'viem';
import type { SwapReceiptLog } from '../execution/swapOutcome';
import { TEST_COIN, TEST_ROUTER, TEST_TOKEN, TEST_WALLET } from '../testing/swapFixtures';
import { extractActualSwapAmounts, type SwapAmountsInput } from './extractActualSwapAmounts';
import { formatSwapAmount } from './formatSwapAmount';
import { formatSwapUnitRate } from './formatSwapUnitRate';

const OTHER_TOKEN = { ...TEST_TOKEN, address: `0x${'cd'.repeat(20)}` };
const TRANSFER = '0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef';
const WITHDRAWAL = '0x7fcf532c15f0a6db0bd6d0e038bea71d30d808c7d98cb3bf7268a95bf5081b65';

/**
 * Pads the address on the left to 32 bytes, the form in which an indexed address stands in a log.
 */
const topic = (address: string) => pad(address.toLowerCase() as `0x${string}`);
const transfer = (token: string, from: string, to: string, amount: number): SwapReceiptLog => ({
  address: token.toLowerCase(),
  topics: [TRANSFER, topic(from), topic(to)],
  data: toHex(amount, { size: 32 }),
});
/**
 * The holder is the router and not the owner; the amount counts all the same.
 */
const withdrawal = (amount: number): SwapReceiptLog => ({
  address: TEST_ROUTER,
  topics: [WITHDRAWAL, topic(TEST_ROUTER)],
  data: toHex(amount),
});

/**
 * Makes a fee of 100 * 1 = 100, which the balance cases below rely on.
 */
const RECEIPT = { gasUsed: 100n, effectiveGasPrice: 1n, logs: [] as SwapReceiptLog[] };
const INPUT: SwapAmountsInput = {
  ownerAddress: TEST_WALLET,
  srcToken: TEST_TOKEN,
  dstToken: OTHER_TOKEN,
  quotedSrcUnits: 1001n,
  quotedDstUnits: 2002n,
  txValue: 0n,
  receipt: RECEIPT,
  nativeBalanceBefore: null,
  nativeBalanceAfter: null,
};
/**
 * 7 differs from the quoted 1001, so a result of 7 shows that the transaction's value was used.
 */
const COIN_TO_TOKEN = { ...INPUT, srcToken: TEST_COIN, txValue: 7n };
const TOKEN_TO_COIN = { ...INPUT, dstToken: TEST_COIN };
const balances = (before: bigint, after: bigint) => ({
  nativeBalanceBefore: before,
  nativeBalanceAfter: after,
});
const logs = (...list: SwapReceiptLog[]) => ({ receipt: { ...RECEIPT, logs: list } });

// In the first row 1000 go out and 5 come back, while the 300 sent to oneself cancel out: 995
// paid. The log with 65 hex digits is too long for 256 bits and adds nothing to the 990. With
// balances, paid coin is 1000 - 400 - 100 = 500 and received coin is 1900 - 1000 + 100 = 1000. A
// fall of 50 is less than the fee of 100, so nothing counts as paid and the transaction's 7 is
// used.
test.each<[string, SwapAmountsInput, [bigint, boolean], [bigint, boolean]]>([
  [
    'what came back is not paid, and other contracts count for nothing',
    {
      ...INPUT,
      ...logs(
        transfer(TEST_TOKEN.address, TEST_WALLET, TEST_ROUTER, 1000),
        transfer(TEST_TOKEN.address, TEST_ROUTER, TEST_WALLET, 5),
        transfer(TEST_TOKEN.address, TEST_WALLET, TEST_WALLET, 300),
        transfer(TEST_ROUTER, TEST_WALLET, TEST_ROUTER, 800),
        transfer(OTHER_TOKEN.address, TEST_ROUTER, TEST_WALLET, 990),
        {
          ...transfer(OTHER_TOKEN.address, TEST_ROUTER, TEST_WALLET, 0),
          data: `0x${'1'.repeat(65)}`,
        },
      ),
    },
    [995n, true],
    [990n, true],
  ],
  ['without logs the quote counts', INPUT, [1001n, false], [2002n, false]],
  [
    'paid coin is the balance less the fee',
    { ...COIN_TO_TOKEN, ...balances(1000n, 400n) },
    [500n, true],
    [2002n, false],
  ],
  [
    'a balance that hardly fell tells nothing',
    { ...COIN_TO_TOKEN, ...balances(1000n, 950n) },
    [7n, false],
    [2002n, false],
  ],
  [
    'received coin is the balance and the fee',
    { ...TOKEN_TO_COIN, ...balances(1000n, 1900n) },
    [1001n, false],
    [1000n, true],
  ],
  [
    'else it is what was unwrapped',
    { ...TOKEN_TO_COIN, ...logs(withdrawal(300), withdrawal(200)) },
    [1001n, false],
    [500n, true],
  ],
  [
    'without a known fee, balances tell nothing',
    { ...COIN_TO_TOKEN, ...balances(1000n, 400n), receipt: { gasUsed: 100n, logs: [] } },
    [7n, false],
    [2002n, false],
  ],
  [
    'an unknown owner has the quote',
    { ...COIN_TO_TOKEN, ownerAddress: '', ...balances(9n, 0n) },
    [7n, false],
    [2002n, false],
  ],
])('%s', (_name, input, paid, received) => {
  const actual = extractActualSwapAmounts(input);
  expect([actual.srcAmountUnits, actual.srcFromLogs]).toEqual(paid);
  expect([actual.dstAmountUnits, actual.dstFromLogs]).toEqual(received);
});

// Place 8 is the last one written out; from place 9 on an exponent is used. Digits are cut, so
// 1234567890123 reads 1.234e+12 although the next digit is a 5.
test.each([
  ['1234.56789', '1,234.56789'],
  ['12345.678901', '12,345.6789'],
  ['0.0123456789', '0.0123'],
  ['0.000012345678', '0.0000123'],
  ['0.000001234', '0.00000123'],
  ['0.00000001', '0.00000001'],
  ['0.000000009', '9e-9'],
  ['0.000000001234', '1.234e-9'],
  ['0.00000000005', '5e-11'],
  ['1.00000001', '1'],
  ['0', '0'],
  ['999999999999.999', '999,999,999,999.999'],
  ['1000000000000', '1e+12'],
  ['1234567890123', '1.234e+12'],
  ['1200000000000', '1.2e+12'],
])('%s tokens read %s', (amount, text) => {
  const [whole = '', fraction = ''] = amount.split('.');
  // Filling the fraction up to 18 digits turns the readable amount into base units without any
  // floating-point step.
  expect(formatSwapAmount(BigInt(whole + fraction.padEnd(18, '0')), 18, 'en')).toBe(text);
});

// Vietnamese swaps the roles of point and comma, and the comma must also appear before an
// exponent.
test('amounts follow the locale and need no decimals', () => {
  expect(formatSwapAmount(1234567n, 3, 'vi')).toBe('1.234,567');
  expect(formatSwapAmount(1234567890123n, 0, 'vi')).toBe('1,234e+12');
  expect(formatSwapAmount(12n, 0, 'en')).toBe('12');
});

// Plain rates are cut, but those with an exponent are rounded to four digits: 1.2345e-8 becomes
// 1.235e-8, and 9.99999e-8 carries over to 1e-7. Exactly one in ten million is still written out.
test.each<[bigint, number, bigint, number, string | null]>([
  [10n ** 18n, 18, 2500123456n, 6, '2,500.123456'],
  [3n, 0, 1n, 0, '0.3333'],
  [2500123456n, 6, 10n ** 18n, 18, '0.000399'],
  [10n ** 7n, 0, 1n, 0, '0.0000001'],
  [10n ** 8n, 0, 1n, 0, '1e-8'],
  [10n ** 12n, 0, 12345n, 0, '1.235e-8'],
  [10n ** 13n, 0, 999999n, 0, '1e-7'],
  [5n, 0, 0n, 0, null],
])(
  '%s units (%s decimals) for %s (%s) are a rate of %s',
  (base, baseDecimals, quote, quoteDecimals, rate) => {
    expect(formatSwapUnitRate(base, baseDecimals, quote, quoteDecimals, 'en')).toBe(rate);
  },
);
