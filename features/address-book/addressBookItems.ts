/*
 * Decides on which networks a saved entry can be used. A readable list of networks in the entry's
 * extra fields has the last word; without one the entry serves the whole family of its own
 * network. The picker's filter and the form's duplicate check both rest on this rule.
 */
import type { Network } from '@/config/network';
import { isSupportedNetwork } from '@/config/networkConfigs';
import type { AddressBookItem } from './addressBookStore';
import { isSameRecipientAddress } from './isSameRecipientAddress';
import { getAddressBookNetworkFamily } from './rules/networkFamily';

interface ItemFilter {
  network?: Network | null;
  /** Counts with a network only. */
  excludeAddress?: string | null;
}

/** The entries that can be paid on a network. */
export function filterAddressBookItems(
  items: readonly AddressBookItem[],
  { network, excludeAddress }: ItemFilter,
): AddressBookItem[] {
  return items.filter(
    (item) =>
      isAddressBookItemAvailableOnNetwork(item, network) &&
      !isSameRecipientAddress(item.address, excludeAddress, network),
  );
}

export function isAddressBookItemAvailableOnNetwork(
  item: AddressBookItem,
  network: Network | null | undefined,
): boolean {
  if (!network) return true;
  const explicitNetworks = getAddressBookItemExplicitNetworks(item);
  // The list wins even over the entry's own network: one stored under Ethereum that names only BSC
  // is not available on Ethereum.
  if (explicitNetworks) return explicitNetworks.includes(network);
  if (item.network === network) return true;
  const family = getAddressBookNetworkFamily(network);
  // Entries of the btc family match on their exact network only, which was tested above.
  return family !== 'btc' && getAddressBookNetworkFamily(item.network) === family;
}

export function getAddressBookItemNetworks(item: AddressBookItem): readonly Network[] {
  return getAddressBookItemExplicitNetworks(item) ?? [item.network];
}

function getAddressBookItemExplicitNetworks({ ext }: AddressBookItem): Network[] | null {
  if (!Array.isArray(ext?.networks)) return null;
  const names = ext.networks.filter((name): name is string => typeof name === 'string');
  // From [BSC, 'MOON', 7] only BSC is left; from ['MOON'] nothing is, and null then sends the
  // callers back to the entry's own network.
  const networks = [...new Set(names.filter(isSupportedNetwork))];
  return networks.length > 0 ? networks : null;
}
