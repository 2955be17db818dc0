/*
 * Tests the shop's arithmetic and text rules, the rule for letting go of a pending request, and
 * the readers for orders, configuration, appearances and pending records. Most of them start from
 * one good value and patch it, so that a refusal can be traced to the patch.
 */
import { validatePendingShopOperation } from './pendingShopOperation';
import { parseShopAppearances, parseShopConfig, parseShopOrder } from './shopRecords';
import {
  isInvitationSuffix,
  isPublicInvitationCode,
  isShopInteger,
  shopMayReleasePending,
  shopPointsShortfall,
  shopTopupUnits,
} from './shopRules';

const REQUEST_ID = '5a3c9b52-8f7e-4d1a-9c0b-1234567890ab';
const ORDER = {
  id: '1',
  requestId: REQUEST_ID,
  operation: 'purchase',
  status: 'completed',
  points: '300',
  units: '0',
  createdAt: '2026-01-31T10:00:00Z',
  productId: 'moon',
};

// Amounts may have 31 digits but not 32, and the number 5 fails because only strings count. A
// leading zero spoils an amount yet is fine in an invitation suffix, where one digit is too few
// and seven are too many. A public code needs its capital P and all eight digits.
test('amounts are whole numbers in digits, of any usual size', () => {
  const values = ['0', '9'.repeat(31), '007', '-1', '1.5', '9'.repeat(32), 5, '', '1\n'];
  expect(values.filter(isShopInteger)).toEqual(['0', '9'.repeat(31)]);
  expect(['1', '01', '011718', '0117180', '1a'].filter(isInvitationSuffix)).toEqual([
    '01',
    '011718',
  ]);
  expect(['P00001718', 'p00001718', 'P0001718'].filter(isPublicInvitationCode)).toEqual([
    'P00001718',
  ]);
});

test('points have an exact price, or none', () => {
  // At 100 points a unit, 1000 points cost 10 units, which is 1000 in the smallest part with two
  // decimals. 1001 points would cost 10.01, and with no decimals that has no exact form, so the
  // call throws and does not round.
  expect(shopTopupUnits('1000', '100', 2)).toBe('1000');
  expect(() => shopTopupUnits('1001', '100', 0)).toThrow('SHOP_AMOUNT_INVALID');
  expect(() => shopTopupUnits('1000', '0', 2)).toThrow('SHOP_AMOUNT_INVALID');
  expect(shopPointsShortfall('100', '30')).toBe('70');
  // More points than needed give "0", not "-70".
  expect(shopPointsShortfall('30', '100')).toBe('0');
});

// The columns are repeated, status, code and the expected answer. Only a first request refused
// with 409 for lack of points counts as proof; another code or status leaves open what happened,
// so the pending record has to stay.
test.each([
  [false, 409, 'SHOP_POINTS_INSUFFICIENT', true],
  // The first request may have been done.
  [true, 409, 'SHOP_POINTS_INSUFFICIENT', false],
  [false, 500, 'SHOP_INVALID', false],
  [false, 409, 'SHOP_CONFLICT', false],
])('a refusal (repeated: %s) with %s %s proves that nothing was done: %s', (...refusal) => {
  const [isRetry, status, code, isProof] = refusal;
  expect(shopMayReleasePending(isRetry, status, code)).toBe(isProof);
});

// Each row patches a valid purchase. The top-up has an asset but no `ratioVersion`, and the
// invitation passes without a product.
test.each([
  ['as it should be', {}, true],
  ['that is still at work', { status: 'pending' }, false],
  ['for an unknown product', { productId: 'sun' }, false],
  ['for an invitation code', { operation: 'invitation', productId: undefined }, true],
  ['for points without a rate', { operation: 'topup', asset: 'USDT' }, false],
])('an order %s', (_, changes, isValid) => {
  // Wrapped in a function so that `expect` can catch what it throws.
  const read = () => parseShopOrder({ ...ORDER, ...changes });
  if (isValid) expect(read).not.toThrow();
  else expect(read).toThrow('SHOP_RESPONSE_INVALID');
});

test('a shop that means another network sells nothing', () => {
  const config = {
    network: { chainId: 56 },
    ratioVersion: '1',
    topupsEnabled: true,
    tiers: ['1000'],
    ratios: { USDT: '100', USDC: '100', BNB: '50000' },
    catalog: [],
  };
  expect(parseShopConfig(config).tiers).toEqual(['1000']);
  const isRefused = (changes: object, code: string) =>
    expect(() => parseShopConfig({ ...config, ...changes })).toThrow(code);
  // A wrong or missing network has its own error code, unlike the faults of shape below.
  isRefused({ network: { chainId: 97 } }, 'NETWORK_POLICY_MISMATCH');
  isRefused({ network: undefined }, 'NETWORK_POLICY_MISMATCH');
  isRefused({ tiers: [] }, 'SHOP_RESPONSE_INVALID');
  isRefused({ ratios: { ...config.ratios, BNB: '0' } }, 'SHOP_RESPONSE_INVALID');
});

test('nobody wears anything that was not asked about', () => {
  const worn = (userId: string, assets: object) => ({ items: [{ userId, assets }] });
  const frame = { frame: 'shop.frame.moon.v1' };
  expect(parseShopAppearances(worn('a', frame), ['a', 'b']).get('a')).toEqual(frame);
  expect(() => parseShopAppearances(worn('c', frame), ['a', 'b'])).toThrow();
  // The owner was asked about, but "hat" is not a known kind, and that alone fails the reply.
  expect(() => parseShopAppearances(worn('a', { hat: 'x' }), ['a', 'b'])).toThrow();
});

test('a pending record keeps what is known of its kind', () => {
  const input = { productId: 'moon', version: '1', points: '300' };
  const record = { kind: 'purchase', requestId: REQUEST_ID, input };
  const stored = { ...record, note: 'x', input: { ...input, token: 'x' } };
  // The extra `note` and the `token` inside `input` are gone from the result: a record is rebuilt
  // from known fields on both levels.
  expect(validatePendingShopOperation(stored)).toEqual(record);
  for (const broken of [
    { ...record, kind: 'gift' },
    { ...record, requestId: 'short' },
    { ...record, input: { ...input, points: '-1' } },
    { ...record, kind: 'recharge' },
    null,
  ]) {
    expect(() => validatePendingShopOperation(broken)).toThrow('SHOP_PENDING_INVALID');
  }
});
