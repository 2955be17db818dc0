/*
 * Checks the home total and its explanation for known, partial, missing and closed parts.
 */
import { describeHomeTotals } from './homeTotals';

/**
 * Adding 0.1 and 0.2 as plain numbers gives 0.30000000000000004, so the expected '0.3' proves
 * decimal addition.
 */
const platform = { totalUSD: '0.1', ticketPriceUnavailable: false };
/**
 * The base case; each row overrides only what it tests.
 */
const open = { hasAccount: true, isPlatformOpen: true, platform, onchainValue: 0.2 };

test.each([
  ['both parts', open, '0.3', undefined],
  [
    'a platform value without Tickets',
    { ...open, platform: { ...platform, ticketPriceUnavailable: true } },
    '0.3',
    'platformAccount.ticketPriceUnavailable',
  ],
  ['no platform value', { ...open, platform: null }, null, 'platformAccount.totalUnavailable'],
  ['a closed platform', { ...open, isPlatformOpen: false }, 0.2, undefined],
  [
    'no account',
    { ...open, hasAccount: false, platform: null },
    null,
    'platformAccount.totalUnavailable',
  ],
])('the total of %s', (_name, assets, total, description) => {
  const totals = describeHomeTotals(assets);
  expect([totals.total, totals.description]).toEqual([total, description]);
});
