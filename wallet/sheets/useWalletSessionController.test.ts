/*
 * Runs the controller hook without a sheet and records its callbacks in order, each with the
 * account that was selected at that moment. The cache holds a wallet with an EVM and a Tron
 * account, and a watch-only wallet with an account on BSC. `open` mounts the hook with callbacks
 * that write to the shared `calls`, which is emptied before each test.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Network, WalletType } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import {
  useWalletSessionController,
  type WalletSessionSheetOptions,
} from './useWalletSessionController';

const { BSC, ETHEREUM, TRON } = Network;

let calls: string[];

beforeEach(() => {
  calls = [];
  act(() => {
    useWalletCacheStore
      .getState()
      .setWalletsAndAccounts(
        [walletRow('hd'), walletRow('seen', { wallet_type: WalletType.WATCH })],
        [
          accountRow('hd', 'evm'),
          accountRow('hd', 'trx', { network: TRON }),
          accountRow('seen', 'watched', { network: BSC }),
        ],
      );
    // The start on Tron matters: an EVM account can't keep that network, so each choice below has
    // to bring a network of its own.
    getWalletSessionActions().setSelectedAccount('hd', 'trx', TRON);
  });
});

function open(options: Pick<WalletSessionSheetOptions, 'mode' | 'initialStep'>) {
  const report = (name: string) => (value?: string) => {
    const { selectedAccountId } = getWalletSessionSnapshot();
    // The filter drops a missing argument, so `onSwitchStart` with "trx" selected is recorded as
    // "switch trx".
    calls.push([name, value, selectedAccountId].filter(Boolean).join(' '));
  };
  const callbacks = {
    onClose: report('close'),
    onConnected: report('connected'),
    onDisconnect: report('disconnect'),
    onSwitchStart: report('switch'),
    onAccountChanged: report('changed'),
    onWalletSelected: report('selected'),
  };
  return renderHook(
    ({ isOpen }: { isOpen: boolean }) =>
      useWalletSessionController({ isOpen, ...options, ...callbacks }),
    { initialProps: { isOpen: true } },
  );
}

test('a page that connects hears of it once the whole app works with the account', () => {
  const { result } = open({ mode: 'connect', initialStep: 'detail' });
  // "connect" opens on the accounts even though `initialStep` asks for the details.
  expect(result.current.step).toBe('account');
  // The Tron account is not among the EVM items, so this call does nothing.
  act(() => result.current.chooseAccount('hd', 'trx'));
  expect(calls).toEqual([]);
  act(() => result.current.chooseAccount('hd', 'evm'));
  expect(calls).toEqual(['selected signable evm', 'connected evm']);
  expect(getWalletSessionSnapshot().selectedNetwork).toBe(ETHEREUM);

  // Choosing the account that is already selected must still report a connection, though the
  // selected id doesn't change.
  act(() => result.current.chooseAccount('hd', 'evm'));
  expect(calls.slice(2)).toEqual(['selected signable evm', 'connected evm']);
});

test('a connected page hears of the new address; each opening starts at its first step', () => {
  const { result, rerender } = open({ mode: 'manage' });
  act(() => result.current.startSwitch('provider'));
  act(() => result.current.goTo('account'));
  act(() => result.current.chooseAccount('seen', 'watched'));
  expect(calls).toEqual([
    'switch trx',
    'selected watch_only watched',
    'changed 0xwatched watched',
    'connected watched',
  ]);
  // BSC comes from the row of the watched account.
  expect(getWalletSessionSnapshot().selectedNetwork).toBe(BSC);
  // Closing clears the remembered opening, so the same options count as a new one and the step
  // goes from "account" back to "detail".
  rerender({ isOpen: false });
  rerender({ isOpen: true });
  expect(result.current.step).toBe('detail');
});
