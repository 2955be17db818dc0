import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { hexNetworkIdToNetwork } from '@/config/networkConfigs';
import { createBridgeError } from '../scripts/bridgeError';

/** The network that a page names by its chain id; null for one that the app doesn't have. */
export function findRequestedNetwork(params: readonly unknown[]): Network | null {
  const chainId = readChainId(params);
  return typeof chainId === 'string' ? hexNetworkIdToNetwork(chainId) : null;
}

export function unsupportedChain(params: readonly unknown[]): Error {
  return createBridgeError(`Unsupported chain ID: ${readChainId(params)}`, 4902);
}

function readChainId([chain]: readonly unknown[]): unknown {
  return isRecord(chain) ? chain.chainId : undefined;
}
