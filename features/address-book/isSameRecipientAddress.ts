/*
 * Compares two addresses by the rules of their network, after trimming. A missing text or network
 * never matches, so two blanks are not the same payee.
 */
import type { Network } from '@/config/network';
import { isEvm, isTron } from '@/config/networkFamilies';
import { isTronAddress, tronAddressToHex } from '@/wallet/tron/address';

type Maybe<T> = T | null | undefined;

/** Whether two texts, as typed or stored, name one payee on the network. */
export function isSameRecipientAddress(
  address: Maybe<string>,
  other: Maybe<string>,
  network: Maybe<Network>,
): boolean {
  const [a, b] = [address?.trim(), other?.trim()];
  if (!a || !b || !network) return false;
  // Letter case carries only a checksum here, so a lower-case copy equals the checksummed one.
  if (isEvm(network)) return a.toLowerCase() === b.toLowerCase();
  if (isTron(network) && isTronAddress(a) && isTronAddress(b)) {
    return tronAddressToHex(a) === tronAddressToHex(b);
  }
  return a === b;
}
