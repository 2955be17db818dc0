import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, useLocalSearchParams } from 'expo-router';
import { Text } from 'react-native';
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { MARUDO_PRODUCTION_HOST, PRODUCTION_ACTIVITY_ORIGIN } from '@/config/deployment';
import { Network } from '@/config/network';
import { openedAddresses, resetOpenAddress } from '@/platform/open-address/openAddress.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { DiscoverScreen } from './DiscoverScreen';
import { BSC_EXPLORER_URL } from './discover/feed/builtInDapps';
import { useDappStore } from './stores/dappStore';

const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0, retryDelay: 0 } } });
const MINING_PAGE = `https://${MARUDO_PRODUCTION_HOST}/marudo`;

const select = (accountId: string, network = Network.BSC) =>
  act(() => getWalletSessionActions().setSelectedAccount('w', accountId, network));

beforeAll(initI18n);
beforeEach(async () => {
  await resetDatabase();
  await db.insert(wallets).values(walletRow('w'));
  await db
    .insert(walletAccounts)
    .values([accountRow('w', 'a'), accountRow('w', 'b', { sort: 101 })]);
  await loadWalletCache();
  select('a');
  resetOpenAddress();
  client.clear();
  useDappStore.setState(useDappStore.getInitialState());
  startBackend().on('/app/dapps', () =>
    success({ items: [{ code: 'swap', name: 'Swap', launchUrl: 'https://dapp.example/' }] }),
  );
  renderRoutes({ discover: Discover, 'dapp-browser': Browser }, '/discover');
  await screen.findByLabelText('Swap');
});

function Discover() {
  return (
    <QueryClientProvider client={client}>
      <DiscoverScreen />
    </QueryClientProvider>
  );
}

function Browser() {
  return <Text>page {useLocalSearchParams().url}</Text>;
}

const press = (label: string) => fireEvent.press(screen.getByLabelText(label));
const goToDapp = (name: string) => screen.getByLabelText(t('discover.goToDapp', { name }));
const introduction = () => screen.queryByText(t('discover.permissionTitle'));

function backOut() {
  // Screen readers leave by the back gesture: to them the sheet is all there is.
  const hidden = { includeHiddenElements: true };
  fireEvent.press(screen.getByTestId('introduction-backdrop', hidden));
}

function agree() {
  fireEvent.press(screen.getByText(t('discover.riskTitle')));
  press(t('discover.agree'));
}

function type(text: string) {
  const field = screen.getByPlaceholderText(t('discover.searchPlaceholder'));
  fireEvent.changeText(field, text);
  fireEvent(field, 'submitEditing');
}

test('a dapp opens after its risks were accepted, and at once when the account skips that', () => {
  press('Swap');
  fireEvent.press(screen.getByText(t('discover.riskTitle')));
  backOut();
  expect(goToDapp('Swap')).toBeDisabled();
  agree();
  fireEvent.press(screen.getByText(t('discover.skipIntroduction')));
  fireEvent.press(goToDapp('Swap'));
  expect(screen.getByText('page https://dapp.example/')).toBeOnTheScreen();

  act(() => router.back());
  press('Swap');
  expect(screen.getByText('page https://dapp.example/')).toBeOnTheScreen();

  act(() => router.back());
  select('b');
  press('Swap');
  expect(goToDapp('Swap')).toBeDisabled();
});

test('leaving the introduction keeps nothing', () => {
  press('Swap');
  agree();
  fireEvent.press(screen.getByText(t('discover.skipIntroduction')));
  backOut();
  expect(introduction()).toBeNull();
  press('Swap');
  expect(goToDapp('Swap')).toBeDisabled();
  expect(useDappStore.getState().introSkippedUrlsByAccount).toEqual({});
});

test.each(['', 'no address', 'https://me:pass@dapp.example'])('"%s" is no address', (text) => {
  type(text);
  expect(screen.getByText(t('browser.invalidUrl'))).toBeOnTheScreen();
  expect(introduction()).toBeNull();
});

test("a typed address is introduced, unless the page is the maker's own", () => {
  type(' typed.example/path ');
  expect(goToDapp('typed.example')).toBeDisabled();
  backOut();
  type(`${PRODUCTION_ACTIVITY_ORIGIN}/tasks`);
  expect(screen.getByText(`page ${PRODUCTION_ACTIVITY_ORIGIN}/tasks`)).toBeOnTheScreen();
});

test('the block explorer opens outside the app', () => {
  press(t('discover.bscExplorerTitle'));
  expect(openedAddresses).toEqual([BSC_EXPLORER_URL]);
  expect(introduction()).toBeNull();
});

test('the test network hides the mining service and closes its introduction, but not a typed one', () => {
  const title = t('discover.marudoMiningTitle');
  const record = { name: 'Marudo', url: MINING_PAGE, icon: '', description: '' };
  act(() => useDappStore.getState().addRecentDapp(record));
  press('Marudo');
  expect(goToDapp(title)).toBeOnTheScreen();
  select('a', Network.BSC_TESTNET);
  expect(introduction()).toBeNull();
  expect(screen.queryByText(title)).toBeNull();
  expect(screen.queryByLabelText('Marudo')).toBeNull();
  type(MINING_PAGE);
  expect(goToDapp(MARUDO_PRODUCTION_HOST)).toBeOnTheScreen();
});
