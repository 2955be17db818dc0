/*
 * Follows the number of HTTP requests while a screen using the hook goes through the app's states:
 * in front, in the background, on another network, on all networks and left for another route. The
 * steps build on one another, since the count is never reset between them.
 */
import { act } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, resetHttp } from '@/platform/http/http.node';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow } from '@/wallet/db/schema';
import { useAppStore } from '@/wallet/store/appStore';
import { useExtraTokenPricesQuery } from './useExtraTokenPricesQuery';

function Prices() {
  useExtraTokenPricesQuery();
  return null;
}

test('core prices are renewed every minute while someone can see them', async () => {
  // A core market token has to be in the cache, as the hook starts no timer without one.
  const token = { id: 't', network: Network.BSC, address: BSC_CORE_MARKET.marudo } as TokenRow;
  useWalletCacheStore.getState().setTokens([token]);
  useAppStore.setState({ selectedNetwork: Network.BSC });
  resetHttp();
  const wait = (minutes: number) => act(() => jest.advanceTimersByTimeAsync(minutes * 60_000));

  renderRouter({ home: Prices, elsewhere: () => null }, { initialUrl: '/home' });
  // One request at once, one after a minute and one after two make three.
  await wait(2);
  expect(httpRequests).toHaveLength(3);

  act(() => setAppStatus('background'));
  await wait(2);
  expect(httpRequests).toHaveLength(3);
  act(() => setAppStatus('active'));
  // No time passes: the fourth request comes from the return itself, not from the timer.
  await wait(0);
  expect(httpRequests).toHaveLength(4);

  act(() => useAppStore.setState({ selectedNetwork: Network.TRON }));
  await wait(2);
  expect(httpRequests).toHaveLength(4);
  // No selected network means all of them, BSC included, so the prices are asked for at once
  // again.
  act(() => useAppStore.setState({ selectedNetwork: undefined }));
  await wait(0);
  expect(httpRequests).toHaveLength(5);

  // The screen loses focus, which ends the timer although the app is still active.
  act(() => router.push('/elsewhere'));
  await wait(2);
  expect(httpRequests).toHaveLength(5);
});
