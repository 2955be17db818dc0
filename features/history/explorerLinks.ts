/*
 * Fills the explorer templates of a network with an encoded hash or address, and opens the page of
 * an address.
 */
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { openAddress } from '@/platform/open-address/openAddress';

export function buildExplorerTxUrl(network: Network, hash: string): string {
  return NetworkConfigs[network].explorerTemplateOfTx.replace('{txHash}', () =>
    encodeURIComponent(hash),
  );
}

export function buildExplorerAddressUrl(network: Network, address: string): string {
  return NetworkConfigs[network].explorerTemplateOfAddress.replace('{address}', () =>
    encodeURIComponent(address),
  );
}

export async function openExplorerForAddress(network: Network, address: string): Promise<void> {
  // An empty address ends quietly without opening anything, so callers need not check for it.
  if (address) await openAddress(buildExplorerAddressUrl(network, address));
}
