import { Network } from '@/config/network';
import { DEFAULT_ENABLED_MAIN_NETWORKS } from '@/config/networkConfigs';

/**
 * The networks that each version of the store switched on for those who came from an older one. A new
 * network takes a new version; what was released stays.
 */
const ADDED_BY_VERSION: readonly { version: number; networks: readonly Network[] }[] = [
  {
    version: 13,
    networks: [
      Network.ETHEREUM,
      Network.BSC,
      Network.ROBINHOOD,
      Network.BASE,
      Network.ARBITRUM,
      Network.OPTIMISM,
      Network.POLYGON,
    ],
  },
  {
    version: 14,
    networks: [
      Network.AVALANCHE,
      Network.LINEA,
      Network.SEI,
      Network.HYPER_EVM,
      Network.MONAD,
      Network.PLASMA,
      Network.MANTLE,
    ],
  },
  { version: 15, networks: [Network.PI] },
  { version: 16, networks: [Network.TRON] },
];

export function migrateEnabledMainNetworks(stored: unknown, storedVersion: number): unknown[] {
  const networks: unknown[] = Array.isArray(stored) ? stored : [...DEFAULT_ENABLED_MAIN_NETWORKS];
  const added = ADDED_BY_VERSION.filter(({ version }) => storedVersion < version)
    .flatMap((step) => step.networks)
    .filter((network) => DEFAULT_ENABLED_MAIN_NETWORKS.includes(network));
  const first = storedVersion < 10 ? DEFAULT_ENABLED_MAIN_NETWORKS : [];
  return [...new Set([...first, ...networks, ...added])];
}
