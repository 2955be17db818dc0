/*
 * Mounts the asset home in a test router over a real test database and a fake HTTP layer, and
 * checks what the user sees. Before each test one Pi account with one native coin is stored,
 * loaded into the wallet cache and selected. The shared HTTP handler answers with whatever
 * accountStatus holds at the moment of the request, so a test sets it before calling open(), or
 * changes it midway to let a failing server recover. Toasts, recorded requests and the query
 * client are shared between tests and therefore cleared around each one.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { PlatformWinddownContext } from '@/frame/winddown/usePlatformWinddown';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { db } from '@/wallet/db/database';
import { assetTokens, tokens, walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { AssetHomeScreen } from './AssetHomeScreen';

// Nothing is laid out in a test, and the list draws only what it has room for.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  // A viewport of 900 with rows of 74 has room for about twelve rows, far more than the one token
  // that these tests store.
  const layout = { x: 0, y: 0, width: 400, height: 900 };
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: () => layout,
    measureFirstChildLayout: () => layout,
    measureItemLayout: () => ({ ...layout, height: 74 }),
  };
});

const network = Network.PI;
const ADDRESS = 'GBRPYHIL2CI3FNQ4BXLFMNDLFJUNPU2HY3ZMFSHONUCEOASW7QC7OX2H';

/**
 * With no retry delay, a query that fails on a 500 reaches its final error without waiting between
 * attempts.
 */
const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0, retryDelay: 0 } } });

/** What Pi's server says of the address. */
let accountStatus: number;

beforeAll(initI18n);
// The rows must be in the database before loadWalletCache reads them, and the account is selected
// once the cache holds it.
beforeEach(async () => {
  await resetDatabase();
  await db.insert(wallets).values(walletRow('w'));
  await db.insert(walletAccounts).values(accountRow('w', 'a', { network, address: ADDRESS }));
  const coin = { address: 'NATIVE', name: 'Pi', symbol: 'PI', decimals: 7, is_native: 1 };
  await db.insert(tokens).values({ ...coin, id: 'pi', network, created_at: 1 });
  await db.insert(assetTokens).values({ id: 'pi', token_id: 'pi', network, created_at: 1 });
  await loadWalletCache();
  getWalletSessionActions().setSelectedAccount('w', 'a', network);

  // Toasts live outside the rendered tree, so one left by an earlier test would break the checks
  // for an empty list.
  hideToast();
  accountStatus = 200;
  resetHttp();
  setHttpHandler((url) => {
    if (url.endsWith('/app/market/quotes')) {
      // With a price of 2 and the balance of 1.5 below, the coin is worth 3.00, the figure the
      // tests wait for.
      const data = { items: [{ success: true, data: { usdPrice: 2, usdChange24h: 1 } }] };
      return Response.json({ success: true, data });
    }
    const balances = [{ asset_type: 'native', balance: '1.5000000' }];
    // The status is read anew for each request, while the body stays the same. A 404 or 500 here
    // thus differs from a success by its status alone.
    return Response.json({ sequence: '1', subentry_count: 0, balances }, { status: accountStatus });
  });
});

// What the screen keeps for minutes would keep the test run waiting, too.
afterEach(() => client.clear());

function open({ platformBlocked = false } = {}) {
  // Neither blocked nor loading unless the test asks for it; the access check does nothing.
  const winddown = { platformBlocked, loading: false, requirePlatformAccess: () => {} };
  renderRouter(
    {
      _layout: () => (
        <QueryClientProvider client={client}>
          <UiKitProvider>
            <PlatformWinddownContext value={winddown}>
              <Stack />
            </PlatformWinddownContext>
          </UiKitProvider>
        </QueryClientProvider>
      ),
      home: AssetHomeScreen,
      // This and the next route are bare texts: finding one on the screen proves that the
      // navigation took place.
      receive: () => <Text>{t('receive.scanTitle')}</Text>,
      record: () => <Text>{t('home.record')}</Text>,
    },
    { initialUrl: '/home' },
  );
  // The router's test kit stops the clock, and the first refresh waits for a quiet moment.
  act(() => jest.advanceTimersByTime(300));
  // From here real time runs again, so that findByText can wait for answers.
  jest.useRealTimers();
}

test('the wallet is refreshed when its page opens', async () => {
  open({ platformBlocked: true });
  // Without the platform there is nothing to switch between, so the page has no tabs.
  expect(screen.queryByRole('tab')).toBeNull();
  // What was never read is not 0.
  expect(screen.getByText('—')).toBeTruthy();
  // 1.5 coins at 2 dollars each. The two lines below check the balance and the unit price that
  // make it up.
  await screen.findByText('3.00');
  expect(screen.getByText('1.5')).toBeTruthy();
  expect(screen.getByText('≈ $2.00')).toBeTruthy();
});

// An account that exists leads on to the receive page, a 404 opens the activation guide, and
// another failure says that the check failed.
test.each([
  [200, 'receive.scanTitle'],
  [404, 'wallet.piActivationGuideTitle'],
  [500, 'token.send.piActivationCheckFailed'],
] as const)('receiving with a Pi address that answers %i shows %s', async (status, text) => {
  accountStatus = status;
  open();
  // Here the platform is open, so the on-chain tab has to be chosen before receiving concerns the
  // Pi address.
  fireEvent.press(screen.getByTestId('asset-account-tab-onchain'));
  fireEvent.press(screen.getByRole('button', { name: t('home.receive') }));
  await screen.findByText(t(text));
});

test.each([
  ['leaves', () => router.push('/record')],
  [
    'selects another network',
    () => getWalletSessionActions().setSelectedNetwork(Network.PI_TESTNET),
  ],
])('who %s while a Pi address is being checked is not called back', async (_, turnAway) => {
  // The empty function only gives the variable a value until the promise below hands over its
  // resolver.
  let answer = (_: Response) => {};
  const answered = new Promise<Response>((resolve) => {
    answer = resolve;
  });
  // Every request waits for this one promise, so the check is certain to be still running when the
  // user turns away.
  setHttpHandler(() => answered);
  open({ platformBlocked: true });
  fireEvent.press(screen.getByRole('button', { name: t('home.receive') }));
  act(turnAway);
  // The asynchronous act lets the callbacks behind the late answer run before anything is checked.
  // A 404 would otherwise open the guide, as the table above shows.
  await act(async () => {
    answer(Response.json({}, { status: 404 }));
  });
  expect(screen.queryByText(t('wallet.piActivationGuideTitle'))).toBeNull();
  expect(getToasts()).toEqual([]);
});

test('a refresh that failed is repeated while its page is open, and no other is', async () => {
  accountStatus = 500;
  open({ platformBlocked: true });
  // open() has left the real clock running; the repeats are timed, so the test takes over the
  // clock again.
  jest.useFakeTimers();
  // The async variant also lets promises settle between timers, which a repeat needs: its request
  // has to end before the next one is planned.
  const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  await pass(1);
  await pass(10);
  expect(screen.queryByText('3.00')).toBeNull();
  // An automatic refresh fails silently; only a pull by the user, tested below, reports it.
  expect(getToasts()).toEqual([]);
  accountStatus = 200;
  await pass(20);
  expect(screen.getByText('3.00')).toBeTruthy();
  // Price requests are left out of the count, as they don't show whether the account was read
  // again.
  const accountReads = () => httpRequests.filter(({ url }) => url.includes('/accounts/')).length;
  const before = accountReads();
  await pass(60);
  // After a success a whole minute passes without another read, so the repeating ends with the
  // failure that caused it.
  expect(accountReads()).toBe(before);
  jest.useRealTimers();
});

test('a pull that fails says so', async () => {
  accountStatus = 500;
  open();
  // The pull gesture can't be made in a test, so its handler is taken from the refresh control and
  // called directly.
  const { refreshControl } = screen.getByTestId('asset-home-scroll').props;
  await act(() => refreshControl.props.onRefresh());
  await screen.findByText(t('home.refreshFailed'));
});
