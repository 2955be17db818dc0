import type { Network } from '@/config/network';
import { getNetworkSelectionSections } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { useAppStore } from '@/wallet/store/appStore';

/** Whether the user's preferences let the wallet pay a deposit on this network. */
export function isDepositNetworkAvailable(network: Network | undefined): boolean {
  if (!network || !isEvm(network)) return false;
  const { mainNets, testNets } = getNetworkSelectionSections(useAppStore.getState());
  return [...mainNets, ...testNets].some((config) => config.network === network);
}
