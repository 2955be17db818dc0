/*
 * Builds the environment variables that point the app's services at a single origin, where paths
 * such as `/updates` and `/analytics` keep some of them apart. Two of the values are lists of
 * `network=address` pairs joined by commas. The RPC list takes its paths from `nodePath` and
 * leaves out networks that have none.
 */
import { Network } from '@/config/network';
import { isEvm, isPi, isTron, networkToNetworkId } from '@/config/networkFamilies';
import { SWAP_ROUTER_ADDRESS, SWAP_ROUTER_FUNCTION } from './chain/swapRouter';

/** The build settings of an app that talks to the stand-in at this origin. */
export function standinSettings(origin: string): Record<string, string> {
  return {
    UPDATE_CHANNEL: 'preview',
    EXPO_PUBLIC_DEVELOPER_PASSWORD: 'zant-dev',
    EXPO_PUBLIC_WALLET_CORE_ORIGIN: origin,
    EXPO_PUBLIC_TEST_WALLET_CORE_ORIGIN: origin,
    EXPO_PUBLIC_PRODUCT_WEB_ORIGIN: origin,
    // The maker's web pages keep their https addresses: the app trusts no others.
    EXPO_PUBLIC_LOCAL_SITES_ORIGIN: origin,
    EXPO_PUBLIC_LOCAL_UPDATES_URL: `${origin}/updates`,
    EXPO_PUBLIC_ANALYTICS_ORIGIN: `${origin}/analytics`,
    EXPO_PUBLIC_FAVICON_ORIGIN: origin,
    EXPO_PUBLIC_SWAP_ROUTER_ADDRESS: SWAP_ROUTER_ADDRESS,
    EXPO_PUBLIC_SWAP_ROUTER_FUNCTION: SWAP_ROUTER_FUNCTION,
    EXPO_PUBLIC_RPC_URLS: Object.values(Network)
      .map((network) => [network, nodePath(network)])
      .filter(([, path]) => path)
      .map(([network, path]) => `${network}=${origin}${path}`)
      .join(','),
    EXPO_PUBLIC_BLOCKSCOUT_ORIGINS: Object.values(Network)
      .filter(isEvm)
      .map((network) => `${network}=${origin}/blockscout/${networkToNetworkId(network)}`)
      .join(','),
    EXPO_PUBLIC_ROUTESCAN_API_ROOT: `${origin}/routescan/v2/network`,
  };
}

/**
 * EVM nodes are addressed by network id, Tron and Pi nodes by network name. The Tron form has to
 * agree with the pattern that `createTronNodes` matches. Null drops the network before an address
 * is built, so the text "null" never gets into the list.
 */
function nodePath(network: Network): string | null {
  if (isEvm(network)) return `/rpc/evm/${networkToNetworkId(network)}`;
  if (isTron(network)) return `/rpc/tron/${network}`;
  return isPi(network) ? `/rpc/horizon/${network}` : null;
}
