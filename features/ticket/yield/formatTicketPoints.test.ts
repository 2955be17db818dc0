/*
 * Covers grouping, rounding of halves away from zero, amounts with more digits than a double
 * holds, and the dash for missing or unreadable values.
 */
import { formatTicketPoints } from './formatTicketPoints';

test.each([
  ['0', '0.00'],
  ['12.5', '12.50'],
  ['999.995', '1,000.00'],
  ['1000000.005', '1,000,000.01'],
  ['-2.345', '-2.35'],
  ['1234567890123456789012345678.994999999999999999', '1,234,567,890,123,456,789,012,345,678.99'],
  ['', '—'],
  [null, '—'],
  ['many', '—'],
])('%s points show as %s', (value, text) => {
  expect(formatTicketPoints(value)).toBe(text);
});
