import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { createBase58check } from '@scure/base';

/** 0x41 and the 20-byte account id, shown to people as base58check. */
const ADDRESS_LENGTH = 21;
const ADDRESS_PREFIX = 0x41;
const HEX_FORM = /^(?:0x)?(41[0-9a-f]{40})$/i;
const BASE58_FORM = /^T[1-9A-HJ-NP-Za-km-z]{33}$/;

const base58check = createBase58check(sha256);

/** Either form to 42 lower-case digits without "0x". */
export function tronAddressToHex(text: string): string {
  const trimmed = text.trim();
  const digits = HEX_FORM.exec(trimmed)?.[1];
  if (digits) return digits.toLowerCase();
  if (!BASE58_FORM.test(trimmed)) throw new Error('TRON_ADDRESS_INVALID');
  const bytes = base58check.decode(trimmed);
  if (bytes.length !== ADDRESS_LENGTH || bytes[0] !== ADDRESS_PREFIX) {
    throw new Error('TRON_ADDRESS_INVALID');
  }
  return bytesToHex(bytes);
}

export function tronHexToAddress(hex: string): string {
  const digits = HEX_FORM.exec(hex)?.[1];
  if (!digits) throw new Error('TRON_ADDRESS_INVALID');
  return base58check.encode(hexToBytes(digits));
}

export function isTronAddress(text: string): boolean {
  try {
    tronAddressToHex(text);
    return true;
  } catch {
    return false;
  }
}

/** An address as contract calls take it: one 32-byte word. */
export function tronAddressToWord(address: string): string {
  return tronAddressToHex(address).slice(2).padStart(64, '0');
}
