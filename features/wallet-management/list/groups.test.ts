/*
 * Checks two pure functions on made-up rows: how wallets and accounts are grouped for the list,
 * and which account is selected after a deletion.
 */
import { Network, WalletType } from '@/config/network';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { resolveNextWalletSelectionAfterDelete } from '../detail/resolveNextWalletSelectionAfterDelete';
import { selectWalletManagementGroups } from './selectWalletManagementGroups';

const address = '0xAb5801a7D398351b8bE11C439e05C5B3259aeC9B';

test('each wallet of the chosen type lists its accounts once, and the index that comes next', () => {
  // The letters run through the wallets of both types: 'key' takes B, so the HD list shows A, C
  // and D. 'sol' has no account and is in neither list.
  const wallets = [
    walletRow('legacy', { sort: 1 }),
    walletRow('key', { sort: 2, wallet_type: WalletType.PRIVATE_KEY }),
    walletRow('pi', { sort: 3, ext: { ecosystem: 'pi' } }),
    walletRow('old', { sort: 4 }),
    walletRow('sol', { sort: 5, ext: { ecosystem: 'solana' } }),
  ];
  // 'bsc' and 'eth' share an address but for letter case, and are listed once, as 'eth'. The
  // highest index in 'legacy' is 2, so 3 comes next and the gap at 1 isn't filled.
  const accounts = [
    accountRow('legacy', 'bsc', { network: Network.BSC, address: address.toLowerCase(), sort: 1 }),
    accountRow('legacy', 'eth', { address, ext: { derivationIndex: 0 }, sort: 2 }),
    accountRow('legacy', 'third', { ext: { derivationIndex: 2 }, sort: 3 }),
    accountRow('legacy', 'sol-1', { network: Network.SOLANA, sort: 4 }),
    accountRow('key', 'k'),
    accountRow('pi', 'p', { network: Network.PI }),
    accountRow('old', 'without-index'),
  ];
  // Gives the next index where an account can be added, and false where it can't.
  const show = (walletType: WalletType) =>
    selectWalletManagementGroups({ wallets, accounts, walletType }).map((group) => [
      group.wallet.id,
      group.walletSuffix,
      group.accounts.map(({ id }) => id).join(),
      group.canAddAccount && group.nextDerivationIndex,
    ]);
  expect(show(WalletType.HD)).toEqual([
    ['legacy', 'A', 'eth,third', 3],
    ['pi', 'C', 'p', false],
    ['old', 'D', 'without-index', 1],
  ]);
  expect(show(WalletType.PRIVATE_KEY)).toEqual([['key', 'B', 'k', false]]);
});

// In the second case the Solana account is passed over despite its sort of 1, and 'pi' with 2
// comes before 'late' with 3, although it belongs to another wallet.
test.each([
  ['another wallet is deleted', 'other', [accountRow('a', '1')], { kind: 'noop' }],
  [
    'the first account that can be used follows',
    'gone',
    [
      accountRow('a', 'solana', { network: Network.SOLANA, sort: 1 }),
      accountRow('a', 'late', { sort: 3 }),
      accountRow('b', 'pi', { network: Network.PI, sort: 2 }),
    ],
    { kind: 'setSelectedAccount', walletId: 'b', accountId: 'pi', network: Network.PI },
  ],
  [
    'no account is left that can be used',
    'gone',
    [accountRow('a', 'solana', { network: Network.SOLANA })],
    { kind: 'clearSelectedWallet' },
  ],
])('selection after a deletion: %s', (_, selectedWalletId, remainingAccounts, expected) => {
  const input = { deletedWalletId: 'gone', selectedWalletId, remainingAccounts };
  expect(resolveNextWalletSelectionAfterDelete(input)).toEqual(expected);
});
