import { getBlockscoutOrigin } from '@/config/deployment';
import { Network } from '@/config/network';

/** Which service tells the history of which network. */

const ALCHEMY_NETWORKS: ReadonlySet<Network> = new Set([
  Network.BSC,
  Network.BNB_CHAIN,
  Network.BSC_TESTNET,
  Network.BNB_CHAIN_TESTNET,
  Network.AVALANCHE,
  Network.AVALANCHE_FUJI,
  Network.LINEA,
  Network.LINEA_SEPOLIA,
  Network.HYPER_EVM,
  Network.MONAD,
  Network.MONAD_TESTNET,
]);

const QUICK_NODE_NETWORKS: ReadonlySet<Network> = new Set([
  Network.ETHEREUM,
  Network.ETHEREUM_SEPOLIA,
]);

const BLOCKSCOUT_NETWORKS = [
  ...QUICK_NODE_NETWORKS,
  Network.BASE,
  Network.BASE_SEPOLIA,
  Network.ARBITRUM,
  Network.ARBITRUM_SEPOLIA,
  Network.OPTIMISM,
  Network.OPTIMISM_SEPOLIA,
  Network.POLYGON,
  Network.POLYGON_AMOY_TESTNET,
  Network.ROBINHOOD,
  Network.ROBINHOOD_TESTNET,
];

export function supportsAlchemyHistory(network: Network): boolean {
  return ALCHEMY_NETWORKS.has(network);
}

export function supportsQuickNodeHistory(network: Network): boolean {
  return QUICK_NODE_NETWORKS.has(network);
}

/** Each without a path. */
export const BLOCKSCOUT_HISTORY_URLS: ReadonlyMap<Network, string> = new Map(
  BLOCKSCOUT_NETWORKS.map((network) => [network, getBlockscoutOrigin(network)]),
);

export interface RouteScanNetwork {
  chainId: number;
  environment: 'mainnet';
}

export const ROUTESCAN_HISTORY_NETWORKS: ReadonlyMap<Network, RouteScanNetwork> = new Map([
  [Network.PLASMA, { chainId: 9745, environment: 'mainnet' }],
  [Network.MANTLE, { chainId: 5000, environment: 'mainnet' }],
]);
