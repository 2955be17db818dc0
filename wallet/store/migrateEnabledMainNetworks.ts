import { EVM_MAIN_NETWORKS, POPULAR_EVM_MAIN_NETWORKS } from '@/config/environmentRecords';
import { Network } from '@/config/network';
import { DEFAULT_ENABLED_MAIN_NETWORKS } from '@/config/networkConfigs';

/** The networks that each version of the store switched on for those who came from an older one. */
const ADDED_BY_VERSION: readonly { version: number; networks: readonly Network[] }[] = [
  { version: 13, networks: EVM_MAIN_NETWORKS },
  { version: 14, networks: POPULAR_EVM_MAIN_NETWORKS },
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
