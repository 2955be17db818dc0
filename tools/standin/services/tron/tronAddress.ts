/*
 * Brings a Base58Check or hexadecimal address into one spelling that can serve as a map key, and
 * throws unless the result is 41 followed by 40 digits.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { createBase58check } from '@scure/base';

const base58check = createBase58check(sha256);

/** 42 lower-case digits, whichever form was given. */
export function toHexAddress(address: string): string {
  const hex = address.startsWith('T')
    ? bytesToHex(base58check.decode(address))
    : address.toLowerCase();
  if (!/^41[0-9a-f]{40}$/.test(hex)) throw new Error(`Not a Tron address: ${address}`);
  return hex;
}
