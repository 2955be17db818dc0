/*
 * Pins down which amounts the six platform rows show, in row order, for a ready account, for no
 * account and for an unavailable one, and how a balance is rounded. An undefined entry stands for
 * an amount that is not known, as opposed to a known zero.
 */
import { formatPlatformBalance, listPlatformRows } from './platformRows';

const t = (key: string) => key;
const amounts = (holdings: Parameters<typeof listPlatformRows>[0]) =>
  listPlatformRows(holdings, t).map(({ amount }) => amount);

const balances = {
  holdings: null,
  totals: { ticket: '3', pts: '12.345', ticketCash: '0', usdt: '7' },
} as unknown as Parameters<typeof listPlatformRows>[0]['balances'];

test('amounts are shown as far as they are known', () => {
  const summary = { activePackageCount: '2', sealedBoxCount: '0' };
  const boxUrl = 'https://a.example/b?c=1';
  // '12.345' becomes '12.35' since half rounds up; counts from `summary` pass through unrounded.
  expect(amounts({ status: 'ready', balances, summary, boxUrl })).toEqual([
    undefined,
    '12.35',
    '7.00',
    undefined,
    '2',
    '0',
  ]);
  expect(amounts({ status: 'noFundsAccount', balances: null, boxUrl })).toEqual([
    '0',
    '0.00',
    '0.00',
    '0',
    '0',
    '0',
  ]);
  expect(amounts({ status: 'unavailable', balances, boxUrl })).toEqual(Array(6).fill(undefined));
  expect(formatPlatformBalance('many')).toBe('many');
});
