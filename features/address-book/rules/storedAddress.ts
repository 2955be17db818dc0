import { getAddress, isAddress } from 'viem';
import { Network } from '@/config/network';
import { isEvm, isPi, isSolana } from '@/config/networkFamilies';
import { isBtcAddress } from '@/wallet/btc/address';
import { isPiAddress } from '@/wallet/pi/address';
import { isSolanaAddress } from '@/wallet/solana/address';

const BARE_EVM_DIGITS = /^[0-9a-f]{40}$/i;

/** The form in which the address book keeps an address; null for what is none on the network. */
export function normalizeAddressForStorage(network: Network, text: string): string | null {
  const address = text.trim();
  if (isEvm(network)) return parseEvmAddressForAddressBook(address);
  return hasFormatOf(network, address) ? address : null;
}

/** Mixed letter case is a checksum, and a wrong one a typing error. */
export function parseEvmAddressForAddressBook(text: string): string | null {
  const trimmed = text.trim();
  const address = BARE_EVM_DIGITS.test(trimmed) ? `0x${trimmed}` : trimmed;
  return isAddress(address) ? getAddress(address) : null;
}

/** Tron has no place in the address book. */
function hasFormatOf(network: Network, address: string): boolean {
  if (isSolana(network)) return isSolanaAddress(address);
  if (isPi(network)) return isPiAddress(address);
  return network === Network.BTC && isBtcAddress(address);
}
