/*
 * Checks wallet lettering, system names, the backup prompt and the recognition of private keys by
 * their form. The tests call plain functions on rows and keys built here, with no database behind
 * them.
 */
import { base58 } from '@scure/base';
import { Network, WalletType } from '@/config/network';
import type { WalletRow } from '@/wallet/db/schema';
import {
  getNetworkFromPrivateKey,
  normalizeEvmPrivateKeyHex,
  validatePrivateKeyForNetwork,
} from './privateKeyFormats';
import { listPrivateKeyImportFamilies } from './walletEcosystems';
import {
  getWalletDisplaySuffix,
  isSystemGeneratedWalletName,
  shouldRequireMnemonicBackup,
  toWalletAlphabeticSuffix,
} from './walletNames';

/**
 * Rows share name, sort and created_at by default, so each test states just the field that matters
 * to it.
 */
const wallet = (id: string, changes: Partial<WalletRow> = {}): WalletRow => ({
  id,
  name: 'W',
  wallet_type: WalletType.HD,
  encrypted_secret: null,
  secure_store_key: null,
  sort: 100,
  created_at: 1,
  ext: {},
  ...changes,
});

test('wallets are told apart by letters in display order', () => {
  // The ids run against the expected order: "b" and "a" tie on sort 100 and created_at puts "b"
  // first, while "c" comes last with 110.
  const wallets = [wallet('c', { sort: 110 }), wallet('b'), wallet('a', { created_at: 2 })];
  expect(wallets.map((row) => getWalletDisplaySuffix(wallets, row))).toEqual(['C', 'A', 'B']);
  expect(getWalletDisplaySuffix(wallets, wallet('none'))).toBe('A');
  // One letter covers indexes 0 to 25 and two letters the next 676, so 701 is the last with two.
  expect([0, 25, 26, 701, 702, -1, 1.5].map(toWalletAlphabeticSuffix)).toEqual([
    'A',
    'Z',
    'AA',
    'ZZ',
    'AAA',
    'A',
    'A',
  ]);
});

test.each([
  ['', true],
  [' HD Wallet ', true],
  ['Wallet AB', true],
  ['Wallet ab', false],
  ['Wallet 1', false],
  ['Savings', false],
])('the wallet name "%s" is the system’s own: %s', (name, expected) => {
  expect(isSystemGeneratedWalletName(name)).toBe(expected);
});

// The string 'true' doesn't count as backed up, and a private key wallet has no phrase to ask
// about.
test('only a phrase that was surely backed up needs no backup', () => {
  expect(shouldRequireMnemonicBackup(wallet('a', { ext: { mnemonicBackedUp: 'true' } }))).toBe(
    true,
  );
  expect(shouldRequireMnemonicBackup(wallet('a', { ext: { mnemonicBackedUp: true } }))).toBe(false);
  expect(shouldRequireMnemonicBackup(wallet('a', { wallet_type: WalletType.PRIVATE_KEY }))).toBe(
    false,
  );
});

const HEX = 'aB'.repeat(32);

// Each row gives a key, the network detected from it, and which of the five networks below accept
// it. A hex key is reported as Ethereum yet also fits Tron, since both write keys alike.
// Eighty-eight ones look like a Solana key in length, but each leading "1" in base58 is a whole
// byte, which makes 88 bytes and not 64.
test.each([
  [` 0X${HEX}\n`, Network.ETHEREUM, [Network.BSC, Network.TRON_NILE]],
  [`L${'a'.repeat(51)}`, Network.BTC, [Network.BTC]],
  [`S${'A2'.repeat(27)}A`, Network.PI, [Network.PI_TESTNET]],
  [base58.encode(new Uint8Array(64).fill(99)), Network.SOLANA, [Network.SOLANA_DEVNET]],
  // One in five has a digit less.
  [base58.encode(new Uint8Array(64).fill(9)), Network.SOLANA, [Network.SOLANA_DEVNET]],
  ['1'.repeat(88), undefined, []],
  [`0x${HEX}0`, undefined, []],
  // Too small and too great for the curve.
  ['0'.repeat(64), undefined, []],
  ['f'.repeat(64), undefined, []],
])('a key of the form %s', (key, network, accepted) => {
  expect(getNetworkFromPrivateKey(key)).toBe(network);
  const networks = [
    Network.BSC,
    Network.TRON_NILE,
    Network.BTC,
    Network.PI_TESTNET,
    Network.SOLANA_DEVNET,
  ];
  expect(networks.filter((each) => validatePrivateKeyForNetwork(key, each))).toEqual(accepted);
});

test('keys and families take one form', () => {
  // Spaces go and the prefix becomes lower case, while the digits keep their case.
  expect(normalizeEvmPrivateKeyHex(` 0X${HEX}`)).toBe(`0x${HEX}`);
  // Bitcoin has a family, so its absence here comes from isNetworkEnabled; the rest follow display
  // order, not the order passed in.
  expect(listPrivateKeyImportFamilies([Network.TRON, Network.BTC, Network.BSC])).toEqual([
    'evm',
    'tron',
  ]);
});
