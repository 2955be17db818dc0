/*
 * Turns the network preferences into the rows and the section flag that the network page draws.
 * The networks and their order come from the config; the preferences only decide what is on, so an
 * enabled network that the config lists lack gets no row.
 */
import type { Network } from '@/config/network';
import {
  getNetworkManagementMainnets,
  NETWORK_MANAGEMENT_TESTNETS,
  shouldShowTestNetworksByDefault,
} from '@/config/networkConfigs';

interface NetworkManagementPreferences {
  developerMode: boolean;
  showTestNetworks: boolean;
  enabledMainNetworks: readonly Network[];
  enabledTestNetworks: readonly Network[];
}

export interface NetworkManagementRow {
  network: Network;
  isEnabled: boolean;
  isSwitchDisabled: boolean;
}

interface NetworkManagementOptions {
  mainNetworks: NetworkManagementRow[];
  testNetworks: NetworkManagementRow[];
  isTestNetworkSectionVisible: boolean;
}

/** What the network page lists. The last main network can't be switched off. */
export function selectNetworkManagementOptions(
  preferences: NetworkManagementPreferences,
): NetworkManagementOptions {
  const { developerMode, showTestNetworks, enabledMainNetworks, enabledTestNetworks } = preferences;
  // Decides whether the section is there at all. showTestNetworks only decides whether it has
  // rows, so the section can be visible and empty.
  const isTestNetworkSectionVisible = developerMode || shouldShowTestNetworksByDefault();
  const listsTestNetworks = isTestNetworkSectionVisible && showTestNetworks;
  return {
    mainNetworks: getNetworkManagementMainnets().map((network) => {
      const isEnabled = enabledMainNetworks.includes(network);
      // Counts the stored list, not the rows. With [ETHEREUM] that one is locked, with [BSC,
      // ETHEREUM] neither is, and with an empty list isEnabled is false throughout, so no switch
      // is locked.
      const isSwitchDisabled = isEnabled && enabledMainNetworks.length === 1;
      return { network, isEnabled, isSwitchDisabled };
    }),
    testNetworks: (listsTestNetworks ? NETWORK_MANAGEMENT_TESTNETS : []).map((network) => ({
      network,
      isEnabled: enabledTestNetworks.includes(network),
      isSwitchDisabled: false,
    })),
    isTestNetworkSectionVisible,
  };
}
