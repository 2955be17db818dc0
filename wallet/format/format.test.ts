/*
 * Tests the helpers that compare token addresses and write times and durations, with plain inputs
 * and no shared state.
 */
import { formatEstimatedTime } from './formatEstimatedTime';
import { formatDateSlash, formatDateTime, getDateKey, resolveTxTimestamp } from './recordTime';
import {
  isNativeTokenAddress,
  normalizeTokenContractAddress,
  sameTokenContractAddress,
} from './tokenAddress';

const EVM = '0xdAC17F958D2ee523a2206206994597C13D831ec7';
const TRON = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';

// Surrounding whitespace goes and hex is lowered, but base58 keeps its case, and blank input
// becomes null.
test.each([
  [` ${EVM}\n`, EVM.toLowerCase()],
  [TRON, TRON],
  ['NATIVE', 'NATIVE'],
  ['  ', null],
  [undefined, null],
])('the address %j is kept as %j', (address, normalized) => {
  expect(normalizeTokenContractAddress(address)).toBe(normalized);
});

test('letter case tells base58 contracts apart, and no address is no contract', () => {
  // Upper-casing also changes the prefix to 0X, so it is put back and only the digits differ.
  expect(sameTokenContractAddress(EVM, EVM.toUpperCase().replace('0X', '0x'))).toBe(true);
  expect(sameTokenContractAddress(TRON, TRON.toLowerCase())).toBe(false);
  expect(sameTokenContractAddress(null, undefined)).toBe(false);
  expect(isNativeTokenAddress(EVM)).toBe(false);
});

test('a record has the time of its block, else its own, whichever the unit', () => {
  expect(resolveTxTimestamp({ block_timestamp: 1_700_000_000, created_at: 5 })).toBe(1.7e12);
  // A block time of 0 counts as none, so the record's own time is used.
  expect(resolveTxTimestamp({ block_timestamp: 0, created_at: 1_700_000_000_000 })).toBe(1.7e12);
  expect(resolveTxTimestamp({})).toBe(0);
});

test('days and times are written in the time of the user, from seconds and milliseconds alike', () => {
  // Month 0 is January. The date is built in local time, so the expected texts hold in any time
  // zone.
  const time = new Date(2026, 0, 5, 9, 7).getTime();
  expect([getDateKey(time), formatDateSlash(time / 1000), formatDateTime(time / 1000)]).toEqual([
    '2026-01-05',
    '2026/01/05',
    '2026/01/05 09:07',
  ]);
});

// Minutes are rounded up: 60 seconds are exactly 1m, 61 already 2m.
test.each([
  [0, '0s'],
  [45, '45s'],
  [60, '1m'],
  [61, '2m'],
])('%s seconds read %s', (seconds, text) => {
  expect(formatEstimatedTime(seconds)).toBe(text);
});
