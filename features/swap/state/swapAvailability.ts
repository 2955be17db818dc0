import type { Network } from '@/config/network';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { BSC_CHAIN_ID } from '@/wallet/cache/bscCoreMarket';
import { BITGET_BSC_ROUTER } from '../execution/bitgetRouter';
import type { SwapCapabilities } from '../service/swapRecords';
import type { SwapMessageKey } from './swapMessageKeys';

/** The chain to ask the service about; null where no swap can be signed. */
export function getSwapChainId(network: Network | null): number | null {
  return network && isEvm(network) ? networkToNetworkId(network) : null;
}

/** Why nothing can be swapped; null also while that is not known yet. */
export function findUnavailability(
  chainId: number | null,
  capabilities: SwapCapabilities | undefined,
  canSign: boolean,
): SwapMessageKey | null {
  if (chainId === null) return 'networkUnsupported';
  if (!capabilities) return null;
  if (!capabilities.enabled || BITGET_BSC_ROUTER === '') return 'unavailable';
  const { chainIds, executionChainIds } = capabilities;
  const isServed = chainIds.includes(chainId) && executionChainIds.includes(chainId);
  // The router stands on one chain only.
  if (!isServed || chainId !== BSC_CHAIN_ID) return 'networkUnsupported';
  return canSign ? null : 'signUnavailable';
}
