import '@shopify/flash-list/jestSetup';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { PlatformWinddownContext } from '@/shell/winddown/usePlatformWinddown';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts } from '@/ui/toast/toasts';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { db } from '@/wallet/db/database';
import { assetTokens, tokens, walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { AssetHomeScreen } from './AssetHomeScreen';

const network = Network.PI;
const ADDRESS = 'GBRPYHIL2CI3FNQ4BXLFMNDLFJUNPU2HY3ZMFSHONUCEOASW7QC7OX2H';

/** What Pi's server says of the address. */
let accountStatus: number;

beforeAll(initI18n);
beforeEach(async () => {
  await resetDatabase();
  await db.insert(wallets).values(walletRow('w'));
  await db.insert(walletAccounts).values(accountRow('w', 'a', { network, address: ADDRESS }));
  const coin = { address: 'NATIVE', name: 'Pi', symbol: 'PI', decimals: 7, is_native: 1 };
  await db.insert(tokens).values({ ...coin, id: 'pi', network, created_at: 1 });
  await db.insert(assetTokens).values({ id: 'pi', token_id: 'pi', network, created_at: 1 });
  await loadWalletCache();
  getWalletSessionActions().setSelectedAccount('w', 'a', network);

  accountStatus = 200;
  resetHttp();
  setHttpHandler((url) => {
    if (url.endsWith('/app/market/quotes')) {
      const data = { items: [{ success: true, data: { usdPrice: 2, usdChange24h: 1 } }] };
      return Response.json({ success: true, data });
    }
    const balances = [{ asset_type: 'native', balance: '1.5000000' }];
    return Response.json({ sequence: '1', subentry_count: 0, balances }, { status: accountStatus });
  });
});

function open({ platformBlocked = false } = {}) {
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0, retryDelay: 0 } } });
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
      receive: () => <Text>Receive</Text>,
    },
    { initialUrl: '/home' },
  );
  // The router's test kit stops the clock.
  jest.useRealTimers();
}

test('the wallet is refreshed when its page opens', async () => {
  open({ platformBlocked: true });
  expect(screen.queryByRole('tab')).toBeNull();
  await screen.findByText('3.00');
  expect(screen.getByText('1.5')).toBeTruthy();
  expect(screen.getByText('≈ $2.00')).toBeTruthy();
});

test.each([
  [200, () => screen.findByText('Receive')],
  [404, () => screen.findByText(t('wallet.piActivationGuideTitle'))],
  [
    500,
    () =>
      waitFor(() => {
        expect(getToasts().at(-1)?.title).toBe(t('token.send.piActivationCheckFailed'));
      }),
  ],
])('receiving with a Pi address that answers %i', async (status, outcome) => {
  accountStatus = status;
  open();
  fireEvent.press(screen.getByTestId('asset-account-tab-onchain'));
  fireEvent.press(screen.getByRole('button', { name: t('home.receive') }));
  await outcome();
});

test('a pull that fails says so', async () => {
  accountStatus = 500;
  open();
  const { refreshControl } = screen.getByTestId('asset-home-scroll').props;
  await act(() => refreshControl.props.onRefresh());
  expect(getToasts().at(-1)?.title).toBe(t('home.refreshFailed'));
});
