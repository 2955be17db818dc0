import { getAddress, isAddress } from 'viem';
import type { Network } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import { isSolanaAddress } from '@/wallet/solana/address';
import { isTronAddress } from '@/wallet/tron/address';

type ContractAddressCheck =
  { isValid: true; kind: 'evm' | 'solana' | 'tron' } | { isValid: false; hint: 'invalid_format' };

const BARE_DIGITS = /^[0-9a-f]{40}$/i;

/** What the address field shows of what was typed: some sites give addresses without "0x". */
export function normalizeTokenContractAddressInput(text: string): string {
  const trimmed = text.trim();
  return BARE_DIGITS.test(trimmed) ? `0x${trimmed}` : text;
}

/** The form to read the contract by: for EVM the one with a checksum. */
export function normalizeTokenContractAddress(text: string): string {
  const address = normalizeTokenContractAddressInput(text).trim();
  return isAddress(address) ? getAddress(address) : address;
}

export function validateTokenContractAddress(
  address: string,
  network: Network,
): ContractAddressCheck {
  if (isTron(network)) return isTronAddress(address) ? { isValid: true, kind: 'tron' } : INVALID;
  if (isAddress(address)) return { isValid: true, kind: 'evm' };
  return isSolanaAddress(address) ? { isValid: true, kind: 'solana' } : INVALID;
}

/** What a link may put into the address field; "" for any other text. */
export function readLinkedContractAddress(text: string, network?: Network): string {
  const isAccepted =
    network && isTron(network)
      ? validateTokenContractAddress(text, network).isValid
      : isAddress(text);
  return isAccepted ? text : '';
}

const INVALID: ContractAddressCheck = { isValid: false, hint: 'invalid_format' };
