/*
 * Tests what leaves the token detail screen: texts passed to the clipboard and to the next route,
 * and the ways to the transfer. `open` renders the screen among stub routes, so a path or a stub's
 * text shows where a press has led. The balance update and the Pi balance module are mocked; each
 * Pi test sets its own answer to the activation check. The wallet must be filled before `open`,
 * because the token is looked up by the id in the route.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, useLocalSearchParams } from 'expo-router';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { clipboard } from '@/platform/clipboard/clipboard';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { isPiAccountActivated } from '@/wallet/pi/balance';
import { TokenDetailScreen } from './TokenDetailScreen';
import { openWalletWithTokens, tokenRow } from './testing/openWalletWithTokens';

// Balance updates finish at once and change nothing.
jest.mock('@/wallet/balances/updateTokenBalance', () => ({ updateTokenBalance: async () => {} }));
jest.mock('@/wallet/pi/balance');

const TRC20 = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';
/**
 * Full of characters with a meaning in URLs. Put into a query without encoding, the value would
 * end at the first "&" and arrive as "A".
 */
const SYMBOL = 'A&tokenSymbol=#?%';

beforeAll(initI18n);

/**
 * Shows the parameter as the route decoded it, to be compared with the original symbol.
 */
function Receive() {
  return <Text>{useLocalSearchParams().tokenSymbol}</Text>;
}

async function open(tokenId: string) {
  const app = renderRoutes(
    {
      home: () => <Text>Home</Text>,
      receive: Receive,
      'token/send-input-address': () => <Text>Recipient</Text>,
      'token/detail': () => (
        <QueryClientProvider client={new QueryClient()}>
          <TokenDetailScreen />
        </QueryClientProvider>
      ),
    },
    `/token/detail?tokenId=${tokenId}`,
  );
  await act(async () => {});
  return app;
}

test("a token's own texts reach the next screen and the clipboard unchanged", async () => {
  const network = Network.TRON;
  await openWalletWithTokens(
    [tokenRow({ id: 't', network, address: TRC20, symbol: SYMBOL })],
    network,
  );
  await open('t');
  // Copying takes two presses: the address first, then the copy button.
  fireEvent.press(screen.getByLabelText(t('token.copyTokenAddress')));
  fireEvent.press(screen.getByText(t('common.copy')));
  expect(await clipboard.read()).toBe(TRC20);
  fireEvent.press(screen.getByText(t('home.receive')));
  expect(screen.getByText(SYMBOL)).toBeTruthy();
});

// The activation answer, and the path expected after pressing send: without activation the detail
// screen stays.
test.each([
  [true, '/token/send-input-address'],
  [false, '/token/detail'],
])('Pi can be sent from an activated address only (%s)', async (isActivated, path) => {
  const network = Network.PI;
  jest.mocked(isPiAccountActivated).mockResolvedValue(isActivated);
  await openWalletWithTokens(
    [tokenRow({ id: 'pi', network, address: 'NATIVE', is_native: 1 })],
    network,
  );
  const app = await open('pi');
  fireEvent.press(screen.getByText(t('home.send')));
  // The check answers through a promise, so the path is settled only after this.
  await act(async () => {});
  expect(app.getPathname()).toBe(path);
});

test('a second press during the activation check does not open the transfer twice', async () => {
  const network = Network.PI;
  jest.mocked(isPiAccountActivated).mockResolvedValue(true);
  await openWalletWithTokens(
    [tokenRow({ id: 'pi', network, address: 'NATIVE', is_native: 1 })],
    network,
  );
  const app = await open('pi');
  fireEvent.press(screen.getByText(t('home.send')));
  // Pressed again while the first check is still pending.
  fireEvent.press(screen.getByText(t('home.send')));
  await act(async () => {});
  expect(app.getPathname()).toBe('/token/send-input-address');
  // One step back must reach the detail screen; a transfer opened twice would still show its
  // second copy here.
  act(() => router.back());
  expect(app.getPathname()).toBe('/token/detail');
});

test('an unknown token leads back', async () => {
  await openWalletWithTokens([tokenRow({ id: 'usdt' })]);
  // The wallet does hold a token, so the id counts as unknown and not as still loading.
  expect((await open('nonsense')).getPathname()).toBe('/home');
});
