import { Network, WalletType } from '@/config/network';
import type { Translate } from '@/ui/i18n/t';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { isSameAccountAddress } from '@/wallet/format/isSameAccountAddress';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { buildWalletAccountGroups } from './accountGroups';
import { buildAccountItems, buildEvmAccountItems } from './accountItems';
import { getPreferredWalletSessionBalance, getWalletSessionBalances } from './sessionBalances';

/** "wallet.derivedAccountName(1)" */
const t: Translate = (key, values = {}) => `${key}(${Object.values(values).join(', ')})`;

const wallets = [
  walletRow('pi', { sort: 1, name: 'Wallet A', ext: { ecosystem: 'pi' } }),
  walletRow('hd', { sort: 2, name: 'Savings' }),
  walletRow('key', { sort: 3, wallet_type: WalletType.PRIVATE_KEY }),
];
const accounts = [
  accountRow('key', 'k'),
  accountRow('hd', 'second', { ext: { derivationIndex: 1 } }),
  accountRow('hd', 'first', { ext: { derivationIndex: 0 } }),
  accountRow('pi', 'p', { network: Network.PI }),
  accountRow('gone', 'g'),
];

test('accounts stand under their wallets, in the order of letters and numbers', () => {
  const groups = buildWalletAccountGroups(
    buildAccountItems({ shown: accounts, accounts, wallets }),
    t,
  );
  const shown = groups.map((group) => [
    group.walletLabel,
    group.accounts.map(({ id }) => id).join(),
    group.canAddAccount,
    group.ecosystem,
  ]);
  expect(shown).toEqual([
    ['wallet.generatedWalletName(A)', 'p', false, 'pi'],
    ['wallet.generatedWalletName(A)', 'g', false, null],
    ['wallet.namedWalletLabel(wallet.generatedWalletName(B), Savings)', 'first,second', true, null],
    ['wallet.generatedWalletName(C)', 'k', false, null],
  ]);
});

test('the letter Z comes before AA', () => {
  const many = Array.from({ length: 27 }, (_, index) => walletRow(`w${index}`, { sort: index }));
  const rows = many.map(({ id }) => accountRow(id, id)).reverse();
  const items = buildAccountItems({ shown: rows, accounts: rows, wallets: many });
  const suffixes = buildWalletAccountGroups(items, t).map(({ walletSuffix }) => walletSuffix);
  expect([suffixes.at(0), suffixes.at(25), suffixes.at(26)]).toEqual(['A', 'Z', 'AA']);
});

test('a page sees EVM wallets only, lettered among themselves', () => {
  const items = buildEvmAccountItems(wallets, accounts);
  expect(items.map(({ id, walletSuffix }) => id + walletSuffix).sort()).toEqual([
    'firstA',
    'gA',
    'kB',
    'secondA',
  ]);
});

test.each([
  ['0xAb', '0xaB', true],
  ['TAb', 'TaB', false],
  ['0xab', undefined, false],
])('%s and %s are one address: %s', (address, other, expected) => {
  expect(isSameAccountAddress(address, other)).toBe(expected);
});

test('a page is shown the USDT balance when it is among the first two', () => {
  const rows = [
    accountRow('w', 'a', { address: '0x1' }),
    accountRow('w', 'twin', { address: '0x1' }),
  ];
  const [account] = rows;
  if (!account) throw new Error('NO_ACCOUNT');
  const show = (...holdings: [symbol: string, balance: string | null, owner?: string][]) => {
    const tokens = holdings.map(
      ([symbol], id) => ({ id: `${id}`, symbol, network: Network.BSC }) as TokenRow,
    );
    const walletTokens = holdings.map(
      ([, ui_balance, wallet_account_id = 'a'], id) =>
        ({ token_id: `${id}`, wallet_account_id, ui_balance }) as WalletTokenRow,
    );
    const input = { account, accounts: rows, network: Network.BSC, tokens, walletTokens };
    return getPreferredWalletSessionBalance(getWalletSessionBalances(input));
  };
  expect(show(['ETH', '1'], [' USDT ', '0', 'twin'], ['USDT', '5'])).toEqual({
    symbol: 'USDT',
    value: '0',
  });
  expect(show(['ETH', '1'], ['BNB', '2'], ['USDT', '3'])?.symbol).toBe('ETH');
  expect(show(['ETH', null], ['USDT', '3', 'other'])).toBeUndefined();
});
