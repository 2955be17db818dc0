/*
 * Translates the app's network settings into the chain description that viem expects. Both
 * functions refuse a network outside the EVM family, since getEvmChain gets its node address
 * through getConfiguredEvmRpcUrl.
 */
import type { Chain } from 'viem';
import { getRpcUrl } from '@/config/chainAddresses';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';

/** The multicall contract stands at one address on every chain that has it. */
export const MULTICALL_ADDRESS = '0xcA11bde05977b3631167028862bE2a173976CA11';

export function getConfiguredEvmRpcUrl(network: Network): string {
  if (!isEvm(network)) throw new Error('EVM_NETWORK_REQUIRED');
  return getRpcUrl(network);
}

export function getEvmChain(network: Network): Chain {
  const { chainId, fullName, symbol, decimals, blockInterval, isMainnet } = NetworkConfigs[network];
  // Viem counts blockTime in milliseconds, so a blockInterval of 3 becomes 3000.
  return {
    id: chainId,
    name: fullName,
    nativeCurrency: { name: symbol, symbol, decimals },
    rpcUrls: { default: { http: [getConfiguredEvmRpcUrl(network)] } },
    contracts: { multicall3: { address: MULTICALL_ADDRESS } },
    blockTime: blockInterval * 1000,
    testnet: !isMainnet,
  };
}
