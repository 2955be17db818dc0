/*
 * Judges the form and gives back either the address in its stored form or a single problem. The
 * checks run from the plainest to the dearest and stop at the first failure, so the duplicate
 * search only ever sees a normalized address.
 */
import type { Network } from '@/config/network';
import { isAddressBookItemAvailableOnNetwork } from '../addressBookItems';
import type { AddressBookItem } from '../addressBookStore';
import { isSameRecipientAddress } from '../isSameRecipientAddress';
import { normalizeAddressForStorage } from '../rules/storedAddress';

interface AddressBookFormInput {
  name: string;
  address: string;
  network: Network;
  existingItems: readonly AddressBookItem[];
  /** The entry that is being edited; "" for a new one. */
  editingItemId: string;
}

export type AddressBookFormProblem =
  'missing-name' | 'missing-address' | 'invalid-address' | 'duplicate-address';

/**
 * The address can be read only after "valid" has been tested, which keeps callers from storing raw
 * input.
 */
export type AddressBookFormResult =
  { valid: true; normalizedAddress: string } | { valid: false; problem: AddressBookFormProblem };

/** Names may repeat; an address may not. */
export function validateAddressBookForm(input: AddressBookFormInput): AddressBookFormResult {
  const { network, existingItems, editingItemId } = input;
  if (!input.name.trim()) return { valid: false, problem: 'missing-name' };
  if (!input.address.trim()) return { valid: false, problem: 'missing-address' };
  const normalizedAddress = normalizeAddressForStorage(network, input.address);
  if (normalizedAddress === null) return { valid: false, problem: 'invalid-address' };
  // An entry counts only if it also serves this network. The edited entry is skipped by id, or
  // saving it with an unchanged address would be refused.
  const isKnown = existingItems.some(
    (item) =>
      item.id !== editingItemId &&
      isAddressBookItemAvailableOnNetwork(item, network) &&
      isSameRecipientAddress(item.address, normalizedAddress, network),
  );
  return isKnown
    ? { valid: false, problem: 'duplicate-address' }
    : { valid: true, normalizedAddress };
}
