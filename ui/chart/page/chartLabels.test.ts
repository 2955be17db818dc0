/*
 * Checks the labels for times and prices, with payloads cut down to the fields that the label
 * functions read.
 */
import type { Time } from 'lightweight-charts';
import type { FinancialChartPayload } from '../financialChartPayload';
import { buildPriceFormat, buildTimeLabels, resolveClockShift } from './chartLabels';

/**
 * Already midnight of 7 May in UTC+8, so a missing shift would show up as the wrong day.
 */
const START = Date.parse('2026-05-06T16:00:00Z') / 1000;
const payload = (changes: Partial<FinancialChartPayload>) =>
  ({ intraday: true, items: [{ time: START }], ...changes }) as FinancialChartPayload;

test.each([
  [true, '2026-05-07 00:00'],
  [false, '2026-05-07'],
])('Ticket candles are told by the clock of the market (intraday: %s)', (intraday, label) => {
  const chart = payload({ intraday });
  // Shifted first, as the chart does, because the formatters write UTC.
  const shown = (START + resolveClockShift(chart)) as Time;
  const { formatTime, formatMark } = buildTimeLabels(chart);
  expect(formatTime(shown)).toBe(label);
  expect([0, 1, 2, 3].map((mark) => formatMark?.(shown, mark))).toEqual([
    '2026',
    '2026-05',
    '05-07',
    '00:00',
  ]);
});

test('prices of small coins keep the digits that move', () => {
  // A smallest step of 1e-12 allows 12 decimals, and a market's prices aren't padded with zeros;
  // without a market there are exactly two.
  const { formatter } = buildPriceFormat(payload({ market: { locale: 'en', minMove: 1e-12 } }));
  expect(formatter(0.00000087125)).toBe('0.00000087125');
  expect(buildPriceFormat(payload({})).formatter(15)).toBe('15.00');
});
