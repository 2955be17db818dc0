/*
 * Checks three functions of the asset panel without rendering anything: the amounts in the
 * platform rows, the parsing of a bound asset and the status shown for it. `answer` is a valid
 * reply that the last two tests share; they spread it and spoil one field at a time.
 */
import { MarudoAssetOwnerMismatch, parseMarudoBoundAsset } from '../marudo/boundAsset';
import { resolveMarudoAssetStatus } from '../marudo/useMarudoBoundAsset';
import { formatPlatformBalance, listPlatformRows } from './platformRows';

const t = (key: string) => key;
const amounts = (holdings: Parameters<typeof listPlatformRows>[0]) =>
  listPlatformRows(holdings, t).map(({ amount }) => amount);

/**
 * The cast lets the fixture leave fields out. Null `holdings` leaves the ticket row unknown
 * although `totals.ticket` is '3', and without `rwa` in the totals that row is unknown too.
 */
const balances = {
  holdings: null,
  totals: { ticket: '3', pts: '12.345', ticketCash: '0', usdt: '7' },
} as unknown as Parameters<typeof listPlatformRows>[0]['balances'];

test('amounts are shown as far as they are known', () => {
  const summary = { activePackageCount: '2', sealedBoxCount: '0' };
  const boxUrl = 'https://a.example/b?c=1';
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
  // Balances are passed here as well, but they count only under 'ready'.
  expect(amounts({ status: 'unavailable', balances, boxUrl })).toEqual(Array(6).fill(undefined));
  expect(formatPlatformBalance('many')).toBe('many');
});

const answer = {
  piAddress: 'GA',
  address: '0x1',
  balance: '1.5',
  asset: { testAsset: true, networkName: 'BSC' },
};

test('a bound asset belongs to the selected Pi account', () => {
  expect(parseMarudoBoundAsset(answer, 'GA')).toMatchObject({ address: '0x1', balance: '1.5' });
  expect(() => parseMarudoBoundAsset(answer, 'GB')).toThrow(MarudoAssetOwnerMismatch);
  expect(() => parseMarudoBoundAsset({ ...answer, balance: 'x' }, 'GA')).toThrow();
});

// An owner mismatch reads like a missing token, while another error makes the asset unavailable.
// An empty address means unbound; a null balance does not.
test.each([
  [false, null, undefined, 'unsigned'],
  [true, new MarudoAssetOwnerMismatch(), undefined, 'unsigned'],
  [true, new Error('x'), undefined, 'unavailable'],
  [true, null, undefined, 'loading'],
  [true, null, { ...answer, address: '' }, 'unbound'],
  [true, null, { ...answer, balance: null }, 'unavailable'],
  [true, null, answer, 'ready'],
] as const)('token %s, error %s, answer %j: %s', (hasToken, error, data, status) => {
  expect(resolveMarudoAssetStatus(hasToken, error, data)).toBe(status);
});
