/*
 * Checks how a stored selection is resolved, mended and shared between screens, and how a
 * notification's address finds its account. Most tests pass rows straight to the functions; the
 * one about screens goes through the app store and the wallet cache. They share one set of rows,
 * whose sort values and networks decide which account comes first, so a changed row can shift
 * several expectations.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Network, WalletType } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { useAppStore } from '@/wallet/store/appStore';
import { resolveNotificationRecipientWallet } from './resolveNotificationRecipientWallet';
import {
  resolveCompatibleAccountForNetwork,
  resolveSelectedAccount,
} from './resolveSelectedAccount';
import { resolveSelectionCorrection } from './resolveSelectionCorrection';
import { accountRow, walletRow } from './testing/rows';
import { useSelectedAccount } from './useSelectedAccount';
import { getWalletSessionActions, subscribeWalletSessionSelection } from './walletSession';

const { BSC, BTC, ETHEREUM, PI, SOLANA, TRON } = Network;

const wallets = ['mixed', 'twins', 'tron', 'hidden', 'empty'].map((id) => walletRow(id));
/**
 * The two `twins` rows have the same address but for its case, so they stand for one account,
 * shown as `on-eth` although `on-bsc` sorts lower. No row belongs to `empty`.
 */
const accounts = [
  accountRow('mixed', 'evm', { sort: 100 }),
  accountRow('mixed', 'evm2', { sort: 110 }),
  accountRow('mixed', 'pi', { network: PI, sort: 120 }),
  accountRow('twins', 'on-bsc', { network: BSC, address: '0xAB', sort: 90 }),
  accountRow('twins', 'on-eth', { address: '0xab', sort: 95 }),
  accountRow('tron', 'trx', { network: TRON, sort: 130 }),
  accountRow('hidden', 'sol', { network: SOLANA, sort: 1 }),
  accountRow('hidden', 'btc', { network: BTC, sort: 2 }),
];

const set = (walletId: string, accountId: string, network: Network) => ({
  kind: 'setSelectedAccount',
  walletId,
  accountId,
  network,
});
/**
 * The rows of `hidden` sort lowest, at 1 and 2, but their networks are switched off. Next comes
 * the `twins` account at 90, on the network of its `on-eth` row.
 */
const FIRST_OF_ALL = set('twins', 'on-eth', ETHEREUM);

// After the name, each case gives the stored wallet, account and network, then the account id to
// show, then the correction. Showing and mending can differ: on TRON `mixed` shows no account, yet
// the correction moves to its `evm` on Ethereum rather than to the `tron` wallet.
test.each([
  ['a fitting account stays', 'mixed', 'evm2', BSC, 'evm2', { kind: 'noop' }],
  ['another chain takes the account there', 'mixed', 'evm2', PI, 'pi', set('mixed', 'pi', PI)],
  ['a lost account', 'mixed', 'gone', BSC, 'evm', set('mixed', 'evm', BSC)],
  ['a twin row', 'twins', 'on-bsc', BSC, 'on-eth', set('twins', 'on-eth', BSC)],
  ['a twin row, no network', 'twins', 'on-bsc', undefined, 'on-eth', FIRST_OF_ALL],
  ['a network that nothing fits', 'mixed', 'evm', TRON, undefined, set('mixed', 'evm', ETHEREUM)],
  ['a wallet on chains that are off', 'hidden', 'sol', SOLANA, undefined, FIRST_OF_ALL],
  ['a wallet without accounts', 'empty', 'evm', BSC, undefined, FIRST_OF_ALL],
  ['a deleted wallet', 'gone', 'evm', PI, undefined, FIRST_OF_ALL],
  ['nothing selected', undefined, undefined, PI, undefined, { kind: 'noop' }],
])('%s', (_name, selectedWalletId, selectedAccountId, selectedNetwork, shown, correction) => {
  const input = { selectedWalletId, selectedAccountId, selectedNetwork, wallets, accounts };
  expect(resolveSelectedAccount(input).selectedAccount?.id).toBe(shown);
  expect(resolveSelectionCorrection(input)).toEqual(correction);
});

test('without any account the selection is cleared', () => {
  const input = { selectedWalletId: 'mixed', wallets, accounts: [] };
  expect(resolveSelectionCorrection(input)).toEqual({ kind: 'clear' });
});

test('an account for a network comes from the selected wallet first', () => {
  const find = (selectedWalletId: string, selectedNetwork: Network) =>
    resolveCompatibleAccountForNetwork({ selectedWalletId, selectedNetwork, accounts })?.id;
  // BSC is served by the wallet itself and TRON by another one. The Solana row of `hidden` is not
  // offered.
  expect([find('mixed', BSC), find('mixed', TRON), find('mixed', SOLANA)]).toEqual([
    'evm',
    'trx',
    undefined,
  ]);
});

test('every screen sees one record, which changes with the selection only', () => {
  const { setSelectedAccount, clearSelectedWallet } = getWalletSessionActions();
  act(() => {
    useWalletCacheStore.getState().setWalletsAndAccounts(wallets, accounts);
    setSelectedAccount('twins', 'on-bsc', BSC);
  });
  const { result } = renderHook(useSelectedAccount);
  const other = renderHook(useSelectedAccount);
  const before = result.current;
  // The stored id is `on-bsc`, but the record shows `on-eth` and lists both ids, the shown one
  // first.
  expect(before).toMatchObject({
    selectedWallet: { id: 'twins' },
    selectedAccount: { id: 'on-eth' },
    selectedAccountIds: ['on-eth', 'on-bsc'],
    selectedAccountNumber: 1,
    selectedNetwork: BSC,
  });
  const onChange = jest.fn();
  const unsubscribe = subscribeWalletSessionSelection(onChange);
  // This changes the store but no selection field, so the listener must stay silent.
  act(() => useAppStore.getState().setHideBalance(true));
  // Selecting `evm` on BTC is expected to leave the stored selection as it was.
  act(() => setSelectedAccount('mixed', 'evm', BTC));
  expect(onChange).not.toHaveBeenCalled();
  // `toBe` compares identity: an equal copy would fail, as it would also rerun effects that depend
  // on the record.
  expect(result.current).toBe(before);
  expect(other.result.current).toBe(before);

  act(clearSelectedWallet);
  expect(onChange).toHaveBeenCalledTimes(1);
  // Clearing keeps the network. `toEqual` ignores keys that are undefined, so the absent wallet
  // and account need no mention.
  expect(result.current).toEqual({ selectedAccountIds: [], selectedNetwork: BSC });
  unsubscribe();
});

/**
 * Twenty times `aB` gives the 40 hex digits the address check asks for, in mixed case to test the
 * lowercasing.
 */
const ADDRESS = `0x${'aB'.repeat(20)}`;

// Each case gives the address received, the changes to the wallet row, the changes to the account
// row and the id expected. The first one is lowercased and padded with spaces, and must still
// match.
test.each([
  ['its signing account', ` ${ADDRESS.toLowerCase()} `, {}, {}, 'a'],
  ['nothing for a watched wallet', ADDRESS, { wallet_type: WalletType.WATCH }, {}, undefined],
  ['nothing without a key', ADDRESS, {}, { encrypted_private_key: null }, undefined],
  ['nothing for another kind of address', 'TAbc', {}, { address: 'TAbc' }, undefined],
])('a notification finds %s', (_name, recipient, wallet, account, expected) => {
  const rows = [accountRow('w', 'a', { address: ADDRESS, network: BSC, ...account })];
  const found = resolveNotificationRecipientWallet(recipient, [walletRow('w', wallet)], rows);
  expect(found?.accountId).toBe(expected);
});
