/*
 * Renders the wallet switcher over a seeded wallet cache and checks what a press changes: the
 * selection in the session, the calls that the opener receives and the route that opens. The cache
 * gets an ordinary wallet with two accounts and a Pi wallet with one, and account "one" is
 * selected on BSC before each test. The router is a mock, so navigation is read from the arguments
 * of `push`.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Network } from '@/config/network';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { WalletsActionSheetContainer } from './WalletsActionSheetContainer';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));

const { BASE, BSC, PI } = Network;

beforeEach(() => {
  act(() => {
    useWalletCacheStore
      .getState()
      .setWalletsAndAccounts(
        [walletRow('hd'), walletRow('pi', { ext: { ecosystem: 'pi' } })],
        [accountRow('hd', 'one'), accountRow('hd', 'two'), accountRow('pi', 'pi', { network: PI })],
      );
    getWalletSessionActions().setSelectedAccount('hd', 'one', BSC);
  });
});

// Each case starts on BSC. With no target, "two" keeps BSC while "pi" moves the session to PI; a
// target of BASE replaces BSC for "one", although that account was selected already.
test.each([
  ['keeps the network that it fits', 'two', undefined, BSC],
  ['brings its own network', 'pi', undefined, PI],
  ['takes the network that a page asks for', 'one', BASE, BASE],
])('a chosen account %s', async (_name, accountId, targetNetwork, network) => {
  const calls: string[] = [];
  renderWithUi(
    <WalletsActionSheetContainer
      isOpen
      targetNetwork={targetNetwork}
      onAccountSelected={(account) => calls.push(`${account.accountId} ${account.network}`)}
      onClose={() => calls.push('closed')}
    />,
  );
  // An empty async `act` lets pending promises and the state updates they cause finish before the
  // sheet is searched.
  await act(async () => {});
  await act(async () => fireEvent.press(screen.getByTestId(`wallet-account-${accountId}`)));
  expect(getWalletSessionSnapshot()).toMatchObject({
    selectedAccountId: accountId,
    selectedNetwork: network,
  });
  // A page's request to switch is settled by the first call; closing alone refuses it.
  expect(calls).toEqual([`${accountId} ${network}`, 'closed']);
});

test('a page that needs a Pi wallet lists those alone and gets the user back', async () => {
  renderWithUi(
    <WalletsActionSheetContainer
      isOpen
      targetNetwork={PI}
      returnToUrl="https://a.b"
      onClose={jest.fn()}
    />,
  );
  await act(async () => {});
  expect(screen.queryByTestId('wallet-account-one')).toBeNull();
  // A Pi wallet has no row for another account, because `canAddAccount` accepts an HD wallet only
  // when its ecosystem is null or "evm".
  expect(screen.queryByTestId('add-account-action-pi')).toBeNull();
  await act(async () => fireEvent.press(screen.getByTestId('add-wallet-action')));
  expect(router.push).toHaveBeenCalledWith({
    pathname: '/create-or-import',
    params: { ecosystem: 'pi', returnTo: 'https://a.b' },
  });
});
