/*
 * Runs the controller hook against a reset database to check that switching a test network on puts
 * its native coin into the wallet cache.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { useAppStore } from '@/wallet/store/appStore';
import { useNetworkManagementController } from './useNetworkManagementController';

const SEPOLIA = Network.ETHEREUM_SEPOLIA;

test('a test network comes with its coin, each time it is switched on', async () => {
  await resetDatabase();
  useAppStore.setState({ enabledTestNetworks: [] });
  const { result } = renderHook(useNetworkManagementController);
  const toggle = () => act(async () => result.current.toggleTestNetwork(SEPOLIA));
  // Has to wait: the toggle starts the activation without awaiting it, so the coin can arrive
  // after act has ended.
  const expectOneCoin = () =>
    waitFor(() => {
      const { tokens } = useWalletCacheStore.getState();
      const coins = tokens.filter((token) => token.network === SEPOLIA && token.is_native);
      expect(coins).toHaveLength(1);
    });
  await toggle();
  await expectOneCoin();
  // Emptying the cache lets the last step prove that the second switch-on brings the coin back.
  // The toggle in between switches off and must add nothing.
  useWalletCacheStore.getState().setTokens([]);
  await toggle();
  expect(useWalletCacheStore.getState().tokens).toEqual([]);
  await toggle();
  await expectOneCoin();
});
