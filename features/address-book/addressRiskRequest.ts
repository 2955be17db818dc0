import type { Network } from '@/config/network';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { parseEvmAddressForAddressBook } from './rules/storedAddress';

/** What the security service is asked about a payee; null for all but EVM addresses. */
export function buildAddressRiskRequest(
  text: string,
  network: Network,
): { chain: string; address: string } | null {
  const address = isEvm(network) ? parseEvmAddressForAddressBook(text) : null;
  return address ? { chain: String(networkToNetworkId(network)), address } : null;
}
