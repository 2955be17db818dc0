import type { Network } from '@/config/network';

export type GetNetworkGroup = (network: Network) => string | undefined;

/** What is ticked after a tap: a choice stays within one group of networks. */
export function toggleNetwork(
  draft: readonly Network[],
  network: Network,
  getGroup: GetNetworkGroup = () => undefined,
): Network[] {
  if (draft.includes(network)) return draft.filter((ticked) => ticked !== network);
  const group = getGroup(network);
  const leavesGroup = Boolean(group) && draft.some((ticked) => getGroup(ticked) !== group);
  return leavesGroup ? [network] : [...draft, network];
}
