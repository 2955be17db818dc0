/*
 * Pins down how figures become text and what the chart is given for a candle. The tables put
 * inputs beside exact outputs and sit close to the points where the rounding, the unit or the sign
 * changes.
 */
import { DARK_BRAND_TOKENS, DARK_TEXT_TOKENS } from '@/ui/theme/purpleTheme';
import { formatCandlePrice } from './CandlePrices';
import { buildCandlePayload } from './candlePayload';
import { compactUsd, formatMemeChange, formatMemePrice } from './memeTexts';

// With one decimal, "M" starts at 1,000,000 - 1,000 / 20 = 999,950. So 999,960 is already "$1M",
// while 999,940 stays in thousands.
test.each([
  [null, undefined, '—'],
  [950, undefined, '$950'],
  [1_234, undefined, '$1.2K'],
  [1_000_000, undefined, '$1M'],
  [999_960, undefined, '$1M'],
  [999_940, undefined, '$999.9K'],
  [12_345, 'zh-Hans', '$1.2万'],
  [9_999, 'zh-Hans', '$9,999'],
  [123_456_789, 'zh-Hant', '$1.2億'],
  [1_234_567, 'vi', '$1,2 Tr'],
])('%p in "%s" is %s', (value, locale, text) => {
  expect(compactUsd(value, locale)).toBe(text);
});

// The last change rounds to zero and must lose its minus sign.
test.each([
  [null, '—'],
  [0, '0%'],
  [0.0523, '+5.23%'],
  [-0.5, '-50%'],
  [-0.000001, '0%'],
])('a change of %p is %s', (change, text) => {
  expect(formatMemeChange(change)).toBe(text);
});

test('prices keep the digits that matter', () => {
  expect(formatMemePrice(0.00001234567)).toBe('$0.0000123457');
  expect(formatCandlePrice(0.0000012346, 'en')).toBe('1.235e-6');
  expect(formatCandlePrice(0.0123456, 'en')).toBe('0.012346');
});

/**
 * The four prices are equal, so the close alone decides the price step.
 */
const chart = (close: number, turnover?: number | null) =>
  buildCandlePayload({
    items: [{ ts: 60, open: close, high: close, low: close, close, turnover }],
    period: '1d',
    resetVersion: 0,
    fontScale: 0.5,
    locale: 'en',
    brand: DARK_BRAND_TOKENS,
    text: DARK_TEXT_TOKENS,
  });

test.each([
  [0.00012345, 1e-10],
  [2.5, 1e-6],
  [9999.99, 1e-3],
  [25_000, 1e-2],
  [1e-15, 1e-16],
])('a close of %p makes price steps of %p', (close, minMove) => {
  expect(chart(close).market?.minMove).toBe(minMove);
});

// Without a turnover the volume is null, not zero.
test('the chart shows volume only where there is some', () => {
  expect(chart(1, 5)).toMatchObject({ showVolume: true, fontSize: 9, intraday: false });
  expect(chart(1)).toMatchObject({ showVolume: false, items: [{ time: 60, volume: null }] });
});
