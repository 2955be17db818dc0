import type { Network } from '@/config/network';
import { getDefaultEnabledNetwork, isNetworkEnabled } from '@/config/networkConfigs';
import { readAppPath } from '@/ui/navigation/readAppPath';

interface NetworkSelectionRequest {
  /** Nothing stands for all networks. */
  selectedNetwork?: Network;
  /** The screen to go on to. */
  next?: string;
  /** "true" where that screen works with one network only. */
  shouldSelectNetwork?: string;
}

export type NetworkSelectionPlan =
  { kind: 'refuse' } | { kind: 'back' } | { kind: 'replace'; href: string };

export function resolveNetworkSelectionPlan({
  selectedNetwork,
  next,
  shouldSelectNetwork,
}: NetworkSelectionRequest): NetworkSelectionPlan {
  const href = readAppPath(next);
  if (!href) return { kind: 'back' };
  return shouldSelectNetwork === 'true' && !selectedNetwork
    ? { kind: 'refuse' }
    : { kind: 'replace', href };
}

/** What the screen marks as chosen. A network that was switched off since shows as the default. */
export function resolveSafeSelectedNetwork(network: Network | undefined): Network | undefined {
  return !network || isNetworkEnabled(network) ? network : getDefaultEnabledNetwork();
}
