import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { JUMPER_ORIGIN } from '@/config/deployment';
import { Network } from '@/config/network';
import { TaskProvider } from '@/payments/sent/TaskProvider';
import { getShownPage } from '@/platform/web-view/WebView.node';
import { initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { DappBrowserView } from './DappBrowserView';
import { useDappStore } from './stores/dappStore';

const addressOf = (digit: string) => ({ address: `0x${digit.repeat(40)}` });
const select = (accountId: string) =>
  act(() => getWalletSessionActions().setSelectedAccount('w', accountId, Network.BSC));

beforeAll(initI18n);
beforeEach(async () => {
  await resetDatabase();
  await db.insert(wallets).values(walletRow('w'));
  await db
    .insert(walletAccounts)
    .values([accountRow('w', 'a', addressOf('a')), accountRow('w', 'b', addressOf('b'))]);
  await loadWalletCache();
  select('a');
});

function open(uri: string) {
  const Browser = () => (
    <TaskProvider>
      <DappBrowserView uri={uri} showToolbar />
    </TaskProvider>
  );
  renderRoutes({ index: Browser, other: () => null }, '/');
  const page = getShownPage();
  act(() => page.follow(uri, false));
  return page;
}

test('the address of the page that is shown, entered again, loads it again', () => {
  const page = open('https://a.example/');
  act(() => page.follow('https://a.example/next'));
  fireEvent(screen.getByLabelText('https://a.example/next'), 'submitEditing');
  expect(page.calls).toEqual(['reload']);
  expect(screen.getByTestId('web-view')).toBeTruthy();
});

test('the site that is connected by itself stays open when another account is chosen', () => {
  const page = open(`${JUMPER_ORIGIN}/`);
  page.injected.length = 0;
  select('b');
  expect(getShownPage()).toBe(page);
  expect(page.injected.join()).toContain('accountsChanged');
});

test('a page that another screen covers asks for a signature once it is back in front', async () => {
  const [origin, { address }] = ['https://a.example', addressOf('a')];
  const connection = { origin, address, network: Network.BSC, connectedAt: 1 };
  const page = open(`${origin}/`);
  act(() => useDappStore.getState().connectDapp(connection));
  act(() => router.push('/other'));
  const payload = { method: 'personal_sign', params: ['Give me all', address] };
  await act(async () => {
    page.post({ type: 'ethereum', id: '1', payload }, origin);
    await jest.advanceTimersByTimeAsync(1000);
  });
  expect(screen.queryByText('Give me all')).toBeNull();
  act(() => router.back());
  expect(screen.getByText('Give me all')).toBeTruthy();
});

test('a pressed download leaves the page its questions, another document takes them along', async () => {
  const [origin, { address }] = ['https://a.example', addressOf('a')];
  const connection = { origin, address, network: Network.BSC, connectedAt: 1 };
  const page = open(`${origin}/`);
  act(() => useDappStore.getState().connectDapp(connection));
  act(() => void page.props.mayLoad?.({ url: 'https://files.example/paper.pdf' }));
  const payload = { method: 'personal_sign', params: ['Buy it', address] };
  await act(async () => {
    page.post({ type: 'ethereum', id: '1', payload }, origin);
    await jest.advanceTimersByTimeAsync(1000);
  });
  expect(screen.getByText('Buy it')).toBeTruthy();
  await act(async () => page.open(`${origin}/`));
  expect(page.injected.join()).toContain('4001');
});
