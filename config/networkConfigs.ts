import { getEnvConfig } from './environment';
import { Network } from './network';
import { isEvm, networkToNetworkId } from './networkFamilies';
import { describeNetwork, type NetworkConfig } from './networkRecords';

/** Look-ups by chain id take the first match in this order. */
const NETWORKS = Object.values(Network);

/** The chain registry: one record for every network, the disabled ones included. */
export const NetworkConfigs = Object.fromEntries(
  NETWORKS.map((network) => [network, describeNetwork(network)]),
) as Readonly<Record<Network, NetworkConfig>>;

export const DISABLED_NETWORKS: ReadonlySet<Network> = new Set([
  Network.BTC,
  Network.BNB_CHAIN,
  Network.BNB_CHAIN_TESTNET,
]);

/** What the in-app browser's wallet provider calls itself towards web pages. */
export const WALLET_UUID = '1f8e5b7b-7c9f-4b96-a2e9-c41c999585a5';

export function isSupportedNetwork(name: string): name is Network {
  return Object.hasOwn(NetworkConfigs, name);
}

export function isNetworkEnabled(network: Network): boolean {
  if (network === Network.SOLANA || network === Network.SOLANA_DEVNET) {
    return getEnvConfig().solanaEnabled;
  }
  return !DISABLED_NETWORKS.has(network);
}

/** Two networks share the ids 56 and 97; the enabled one is meant. */
export function networkIdToNetwork(id: number): Network | null {
  return (
    NETWORKS.find((network) => networkToNetworkId(network) === id && isNetworkEnabled(network)) ??
    null
  );
}

/** Takes "0x38" and the like; null for any other text and for chains that the app doesn't know. */
export function hexNetworkIdToNetwork(hexId: string): Network | null {
  return /^0x[0-9a-f]+$/i.test(hexId) ? networkIdToNetwork(Number.parseInt(hexId, 16)) : null;
}

function listManagedNetworks(isMainnet: boolean): readonly Network[] {
  return NETWORKS.filter(
    (network) => isNetworkEnabled(network) && NetworkConfigs[network].isMainnet === isMainnet,
  ).sort((a, b) => NetworkConfigs[a].sort - NetworkConfigs[b].sort);
}

const NETWORK_MANAGEMENT_MAINNETS = listManagedNetworks(true);

/** The test networks that a user can switch on, in the order of display. */
export const NETWORK_MANAGEMENT_TESTNETS = listManagedNetworks(false);

export function getSelectableNetworkConfigs(): NetworkConfig[] {
  return NETWORK_MANAGEMENT_MAINNETS.map((network) => NetworkConfigs[network]);
}

/** The main networks that this environment offers, in the order of display. */
export function getNetworkManagementMainnets(): Network[] {
  const { availableMainNetworks } = getEnvConfig();
  const offered = NETWORK_MANAGEMENT_MAINNETS.filter((network) =>
    availableMainNetworks.includes(network),
  );
  return offered.length > 0 ? offered : [Network.ETHEREUM];
}

export function getDefaultEnabledMainNetworks(): Network[] {
  const offered = getNetworkManagementMainnets();
  const enabled = getEnvConfig().defaultEnabledMainNetworks.filter((network) =>
    offered.includes(network),
  );
  return enabled.length > 0 ? enabled : offered.slice(0, 1);
}

export const DEFAULT_ENABLED_MAIN_NETWORKS: readonly Network[] = getDefaultEnabledMainNetworks();

export function getDefaultEnabledTestNetworks(): Network[] {
  return getEnvConfig().defaultEnabledTestNetworks.filter((network) =>
    NETWORK_MANAGEMENT_TESTNETS.includes(network),
  );
}

export function shouldShowTestNetworksByDefault(): boolean {
  return getEnvConfig().defaultShowTestNetworks;
}

export function getDefaultEnabledNetwork(): Network {
  const enabled = getDefaultEnabledMainNetworks();
  return enabled.includes(Network.BSC) ? Network.BSC : (enabled[0] ?? Network.ETHEREUM);
}

export function getEnabledEvmNetworks(): Network[] {
  return getNetworkManagementMainnets().filter(isEvm);
}

export interface NetworkSelectionPreferences {
  developerMode: boolean;
  enabledMainNetworks: readonly Network[];
  showTestNetworks: boolean;
  enabledTestNetworks: readonly Network[];
  /** The environment decides where this is left out. */
  testNetworksAvailable?: boolean;
}

/** What a network picker lists for a user's preferences. */
export function getNetworkSelectionSections({
  developerMode,
  enabledMainNetworks,
  showTestNetworks,
  enabledTestNetworks,
  testNetworksAvailable = shouldShowTestNetworksByDefault(),
}: NetworkSelectionPreferences): { mainNets: NetworkConfig[]; testNets: NetworkConfig[] } {
  const offersTestNetworks = developerMode || testNetworksAvailable;
  const mainNets = getNetworkManagementMainnets().filter((network) =>
    enabledMainNetworks.includes(network),
  );
  if (mainNets.length === 0 && !offersTestNetworks) mainNets.push(getDefaultEnabledNetwork());
  const testNets = NETWORK_MANAGEMENT_TESTNETS.filter(
    (network) => offersTestNetworks && showTestNetworks && enabledTestNetworks.includes(network),
  );
  return {
    mainNets: mainNets.map((network) => NetworkConfigs[network]),
    testNets: testNets.map((network) => NetworkConfigs[network]),
  };
}
