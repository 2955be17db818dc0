/*
 * Gathers the network preferences and their setters into one object for the network page. The
 * preferences run through the selector to become rows, and the toggles go back to the store. Only
 * switching a test network on does more: it activates the network's resources in the background
 * and puts the accounts that come back into the wallet cache.
 */
import { captureError } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { activateTestNetworkResources } from '../activateTestNetworkResources';
import {
  useDeveloperMode,
  useEnabledMainNetworks,
  useEnabledTestNetworks,
  useSetShowTestNetworks,
  useShowTestNetworks,
  useToggleMainNetwork,
  useToggleTestNetwork,
} from '../preferences';
import { selectNetworkManagementOptions } from './selectNetworkManagementOptions';

export function useNetworkManagementController() {
  const showTestNetworks = useShowTestNetworks();
  const enabledTestNetworks = useEnabledTestNetworks();
  const toggleInStore = useToggleTestNetwork();
  const options = selectNetworkManagementOptions({
    developerMode: useDeveloperMode(),
    showTestNetworks,
    enabledMainNetworks: useEnabledMainNetworks(),
    enabledTestNetworks,
  });

  const toggleTestNetwork = (network: Network) => {
    toggleInStore(network);
    // This list belongs to the current render, so it still shows the state before the toggle: a
    // network missing from it has just been switched on.
    if (!enabledTestNetworks.includes(network)) void activate(network);
  };

  return {
    options,
    showTestNetworks,
    setShowTestNetworks: useSetShowTestNetworks(),
    toggleMainNetwork: useToggleMainNetwork(),
    toggleTestNetwork,
  };
}

/** When this fails, the network stays on; switching it off and on tries again. */
async function activate(network: Network): Promise<void> {
  try {
    const accounts = await activateTestNetworkResources(network);
    useWalletCacheStore.getState().setWalletAccounts(accounts);
  } catch (error) {
    // Has to be caught here, since the toggle drops the promise and no caller could handle a
    // rejection.
    captureError(error, { operation: 'activate_test_network' });
  }
}
