/*
 * One table names the services that tell each EVM network's history, and the lookups exported here
 * are derived from it once, when the module loads: two membership checks, a map of explorer
 * origins and a map of RouteScan parameters. They take any Network and answer false or undefined
 * for one without the service, Tron included. Only membership in a row is tested here, so the
 * order within a row changes nothing in these results.
 */
import { getBlockscoutOrigin } from '@/config/chainAddresses';
import { Network, NetworkId } from '@/config/network';

/**
 * With Tron left out, the Record below has to have a row for each remaining key of NetworkId, so
 * adding a network there without deciding on its services fails to compile.
 */
type EvmNetwork = Exclude<keyof typeof NetworkId, Network.TRON | Network.TRON_NILE>;
type Service = 'alchemy' | 'quickNode' | 'blockscout' | 'routeScan';

/** Which services tell the history of a network; none do of some. */
const SERVICES: Record<EvmNetwork, readonly Service[]> = {
  [Network.ETHEREUM]: ['quickNode', 'blockscout'],
  [Network.ETHEREUM_SEPOLIA]: ['quickNode', 'blockscout'],
  [Network.BASE]: ['blockscout'],
  [Network.BASE_SEPOLIA]: ['blockscout'],
  [Network.BSC]: ['alchemy'],
  [Network.BSC_TESTNET]: ['alchemy'],
  [Network.BNB_CHAIN]: ['alchemy'],
  [Network.BNB_CHAIN_TESTNET]: ['alchemy'],
  [Network.ARBITRUM]: ['blockscout'],
  [Network.ARBITRUM_SEPOLIA]: ['blockscout'],
  [Network.OPTIMISM]: ['blockscout'],
  [Network.OPTIMISM_SEPOLIA]: ['blockscout'],
  [Network.POLYGON]: ['blockscout'],
  [Network.POLYGON_AMOY_TESTNET]: ['blockscout'],
  [Network.ROBINHOOD]: ['blockscout'],
  [Network.ROBINHOOD_TESTNET]: ['blockscout'],
  [Network.AVALANCHE]: ['alchemy'],
  [Network.AVALANCHE_FUJI]: ['alchemy'],
  [Network.LINEA]: ['alchemy'],
  [Network.LINEA_SEPOLIA]: ['alchemy'],
  [Network.HYPER_EVM]: ['alchemy'],
  [Network.HYPER_EVM_TESTNET]: [],
  [Network.MONAD]: ['alchemy'],
  [Network.MONAD_TESTNET]: ['alchemy'],
  [Network.PLASMA]: ['routeScan'],
  [Network.PLASMA_TESTNET]: [],
  [Network.MANTLE]: ['routeScan'],
  [Network.MANTLE_SEPOLIA]: [],
  [Network.SEI]: [],
  [Network.SEI_TESTNET]: [],
};

/**
 * Turns the table round: 'quickNode', for instance, gives Ethereum and its Sepolia network. An
 * empty row is never matched.
 */
function listNetworksOf(service: Service): EvmNetwork[] {
  return (Object.keys(SERVICES) as EvmNetwork[]).filter((network) =>
    SERVICES[network].includes(service),
  );
}

/**
 * Typed by the wider Network, so that `has` accepts networks that have no row.
 */
const ALCHEMY_NETWORKS: ReadonlySet<Network> = new Set<Network>(listNetworksOf('alchemy'));
const QUICK_NODE_NETWORKS: ReadonlySet<Network> = new Set<Network>(listNetworksOf('quickNode'));

export function supportsAlchemyHistory(network: Network): boolean {
  return ALCHEMY_NETWORKS.has(network);
}

export function supportsQuickNodeHistory(network: Network): boolean {
  return QUICK_NODE_NETWORKS.has(network);
}

/** Each without a path. */
export const BLOCKSCOUT_HISTORY_URLS: ReadonlyMap<Network, string> = new Map(
  listNetworksOf('blockscout').map((network) => [network, getBlockscoutOrigin(network)]),
);

export interface RouteScanNetwork {
  chainId: number;
  environment: 'mainnet';
}

/**
 * Only the Plasma and Mantle main networks list this service, which is why one environment fits
 * each entry.
 */
export const ROUTESCAN_HISTORY_NETWORKS: ReadonlyMap<Network, RouteScanNetwork> = new Map(
  listNetworksOf('routeScan').map((network) => [
    network,
    { chainId: NetworkId[network], environment: 'mainnet' },
  ]),
);
