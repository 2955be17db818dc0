/*
 * Checks the edges of the wallet's amounts and of the policy that service answers are held
 * against. Amounts go from text to whole units and back. The policy cases start from a good answer
 * or token record and change what it says, to see which differences are let through.
 */
import {
  requireSocialWalletAssetDefinition,
  requireSocialWalletPolicyProof,
  SOCIAL_WALLET_ASSETS,
} from './socialWalletPolicy';
import { formatSocialWalletUnits, parseSocialWalletUnits } from './socialWalletUnits';

const { tokenAddress } = SOCIAL_WALLET_ASSETS.USDT;
const USDT = { asset: 'USDT', chainId: 56, unit: '0.01', scale: 2, contract: tokenAddress };

// With two decimals "1.5" is padded to "150" and gives 150n, while "1.505" is refused rather than
// rounded. At most 21 digits may stand before the point.
test.each([
  ['0', 'USDT', 0n],
  ['1.5', 'USDT', 150n],
  ['1.05', 'USDT', 105n],
  ['0.000001', 'BNB', 1n],
  ['9'.repeat(21), 'USDT', BigInt(`${'9'.repeat(21)}00`)],
  ...['1.505', '01', '-1', '1.', '.5', ' 1', '1e2', '', '9'.repeat(22), '1\n'].map(
    (text) => [text, 'USDT', undefined] as const,
  ),
] as const)('the amount %j of %s is %s units', (text, asset, units) => {
  expect(parseSocialWalletUnits(text, asset)).toBe(units);
});

test('amounts are written with all their decimals, and never below zero', () => {
  expect(formatSocialWalletUnits(5n, 'USDT')).toBe('0.05');
  expect(formatSocialWalletUnits(1_500_000n, 'BNB')).toBe('1.500000');
  expect(() => formatSocialWalletUnits(-1n, 'USDT')).toThrow('SOCIAL_WALLET_INVALID_AMOUNT');
});

test('an answer may leave out what it says of the network, but not contradict it', () => {
  expect(requireSocialWalletPolicyProof({ chainId: 56 }).networkKind).toBe('bsc-mainnet');
  // A field that is present must be strictly equal, so the text '56' and a null hash both fail.
  for (const reply of [
    { chainId: 97 },
    { chainId: '56' },
    { chainId: 56, testAsset: true },
    { chainId: 56, registryHash: null },
    [],
    null,
  ]) {
    expect(() => requireSocialWalletPolicyProof(reply)).toThrow('NETWORK_POLICY_MISMATCH');
  }
});

test.each([
  ['as it is', USDT, true],
  ['with a checksummed contract', { ...USDT, contract: tokenAddress.toUpperCase() }, true],
  ['of another scale', { ...USDT, scale: 6 }, false],
  ['with a second name', { ...USDT, symbol: 'USDC' }, false],
  ['with a second contract', { ...USDT, tokenAddress: '0x00' }, false],
  ['with no contract', { ...USDT, contract: undefined }, false],
  ['with an unknown name', { ...USDT, asset: 'toString' }, false],
  ['the coin with a contract', { ...USDT, asset: 'BNB', unit: '0.000001', scale: 6 }, false],
])('a token %s', (_, record, isKnown) => {
  const read = () => requireSocialWalletAssetDefinition(record);
  // The result is the app's own frozen definition, not an object built from the record.
  if (isKnown) expect(read()).toBe(SOCIAL_WALLET_ASSETS.USDT);
  else expect(read).toThrow('SOCIAL_WALLET_ASSET_POLICY_MISMATCH');
});
