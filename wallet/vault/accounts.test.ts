/*
 * Checks the rules that turn stored account rows into the accounts a user sees: which rows count
 * as one account, how accounts are numbered and named, which networks an account fits and which
 * chains a wallet still lacks. The functions get plain rows from one helper, which lays a test's
 * changes over a complete HD Ethereum row.
 */
import { Network, WalletType } from '@/config/network';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { getAccountNamespace, isAccountCompatibleWithNetwork } from './accountNamespaces';
import {
  collectHdWalletDerivationIndices,
  getAccountDisplayNumber,
  getNextEvmDerivationIndex,
  isSystemGeneratedAccountName,
} from './accountNumbers';
import { buildEvmDerivationPath, parseEvmDerivationIndex } from './derivationIndex';
import {
  getAccountIdentityMemberIds,
  resolveCanonicalAccount,
  selectLogicalAccounts,
} from './logicalAccounts';
import { findMissingHdNamespaceNetworks } from './missingHdAccounts';

/**
 * The address is built from the id, so two rows are separate accounts unless a test gives them the
 * same address.
 */
const account = (id: string, changes: Partial<WalletAccountRow> = {}): WalletAccountRow => ({
  id,
  name: id,
  wallet_id: 'w',
  wallet_type: WalletType.HD,
  network: Network.ETHEREUM,
  address: `0x${id}`,
  encrypted_private_key: null,
  bip44_path: null,
  sort: 100,
  created_at: 1,
  ext: {},
  ...changes,
});

test('rows of one address are one account, told by its Ethereum row', () => {
  const rows = [
    account('bsc', { network: Network.BSC, address: '0xAB', sort: 1 }),
    account('eth', { address: ' 0xab', sort: 200 }),
    account('late', { address: '0xAB', sort: 200, created_at: 2 }),
    account('other', { wallet_id: 'v', address: '0xab' }),
    account('pi', { network: Network.PI, address: 'GA' }),
    account('pi-lower', { network: Network.PI, address: 'ga' }),
  ];
  // EVM addresses match regardless of case and outer spaces, but only within one wallet; Pi
  // addresses differ by case. The merged account stands where its Ethereum row sorts, at 200, not
  // at the BSC row's 1, so it comes last.
  expect(selectLogicalAccounts(rows).map(({ id }) => id)).toEqual([
    'other',
    'pi',
    'pi-lower',
    'eth',
  ]);
  expect(resolveCanonicalAccount(rows, 'late')?.id).toBe('eth');
  expect(getAccountIdentityMemberIds(rows, account('late', { address: '0xab' }))).toEqual([
    'late',
    'bsc',
    'eth',
  ]);
});

test('a Solana account stays hidden while its chain is off', () => {
  const rows = [account('s', { network: Network.SOLANA })];
  expect(selectLogicalAccounts(rows)).toHaveLength(1);
  // Listing still returns the row; resolving it by id gives nothing.
  expect(resolveCanonicalAccount(rows, 's')).toBeUndefined();
});

test('accounts are numbered by index, else by position', () => {
  const indexed = [
    account('a', { ext: { derivationIndex: 0 } }),
    account('b', { bip44_path: "m/44'/60'/0'/0/2" }),
  ];
  // The highest index is 2, one from ext and one from the path, so the next is 3; the gap at 1 is
  // not filled.
  expect(getNextEvmDerivationIndex(indexed, 'w')).toBe(3);
  expect(collectHdWalletDerivationIndices('w', indexed)).toEqual([0, 2]);
  expect(collectHdWalletDerivationIndices('v', indexed)).toEqual([0]);
  expect(indexed.map((row) => getAccountDisplayNumber(indexed, row))).toEqual([1, 3]);

  const plain = [account('a'), account('b', { sort: 110 })];
  // Without any index the number of rows decides: two rows give 2.
  expect(getNextEvmDerivationIndex(plain, 'w')).toBe(2);
  expect(plain.map((row) => getAccountDisplayNumber(plain, row))).toEqual([1, 2]);
});

test('the stored namespace counts before the network, when it is one', () => {
  const stellar = account('a', { ext: { accountNamespace: 'stellar' } });
  expect(isAccountCompatibleWithNetwork(stellar, Network.PI_TESTNET)).toBe(true);
  expect(isAccountCompatibleWithNetwork(stellar, Network.ETHEREUM)).toBe(false);
  expect(isAccountCompatibleWithNetwork(stellar, undefined)).toBe(true);
  // The stored 'evm' is not a namespace, so the row's network decides.
  expect(getAccountNamespace(account('b', { ext: { accountNamespace: 'evm' } }))).toBe('eip155');
});

test('EVM paths', () => {
  expect(parseEvmDerivationIndex(` ${buildEvmDerivationPath(7)} `)).toBe(7);
  // Refused in turn: a missing level, an account level other than 0, an empty index and no path at
  // all.
  for (const path of ["m/44'/60'/0'/7", "m/44'/60'/1'/0/7", "m/44'/60'/0'/0/", null]) {
    expect(parseEvmDerivationIndex(path)).toBeNull();
  }
  for (const index of [-1, 1.5]) {
    expect(() => buildEvmDerivationPath(index)).toThrow('INVALID_DERIVATION_INDEX');
  }
});

test('missing chains are those that are enabled and lack a first account', () => {
  expect(findMissingHdNamespaceNetworks('w', [])).toEqual([Network.PI, Network.TRON]);
  // This row has neither index nor path and still counts as the first Pi account.
  const rows = [account('pi', { network: Network.PI })];
  expect(findMissingHdNamespaceNetworks('w', rows)).toEqual([Network.TRON]);
  expect(findMissingHdNamespaceNetworks('w', rows, { enabledMainNetworks: [Network.PI] })).toEqual(
    [],
  );
});

// A missing or blank name counts as generated. The form 'tBNB Account' is what `createWallet`
// builds from a network symbol, and 'eth Account' shows that not just any word may stand before
// it.
test.each([
  [undefined, true],
  [' ', true],
  ['account  12', true],
  ['tBNB Account', true],
  ['Account', false],
  ['My Account', false],
  ['eth Account', false],
])('the account name %s is the system’s own: %s', (name, expected) => {
  expect(isSystemGeneratedAccountName(name)).toBe(expected);
});
