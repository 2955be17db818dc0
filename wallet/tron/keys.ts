/*
 * Turns private keys and mnemonics into TRON addresses and normalized keys. Both routes end in the
 * same address derivation, so an imported key and a derived one with equal bytes give the same
 * address.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { requireDerivationIndex } from '@/wallet/requireDerivationIndex';
import { withSecp256k1Key } from '@/wallet/secp256k1HdKey';
import { tronHexToAddress } from './address';

export interface TronAccountKeys {
  address: string;
  /** "0x" and 64 lower-case hexadecimal digits. */
  privateKey: string;
  bip44_path: string;
}

export function normalizeTronPrivateKey(text: string): string {
  const digits = /^(?:0x)?([0-9a-f]{64})$/i.exec(text.trim())?.[1];
  if (!digits) throw new Error('TRON_PRIVATE_KEY_INVALID');
  return `0x${digits.toLowerCase()}`;
}

export function tronPrivateKeyToBytes(text: string): Uint8Array {
  // The normalized form begins with "0x", which hexToBytes doesn't take.
  return hexToBytes(normalizeTronPrivateKey(text).slice(2));
}

export function privateKeyToTronAddress(privateKey: string): string {
  return keyToAddress(tronPrivateKeyToBytes(privateKey));
}

export function buildTronDerivationPath(index: number): string {
  requireDerivationIndex(index);
  // 195 is TRON's registered coin type; only the last step varies between accounts.
  return `m/44'/195'/0'/0/${index}`;
}

/** Callers have checked the words. */
export async function mnemonicToTronAccount(mnemonic: string, index = 0): Promise<TronAccountKeys> {
  const bip44_path = buildTronDerivationPath(index);
  return withSecp256k1Key(mnemonic.trim(), bip44_path, (key) => ({
    address: keyToAddress(key),
    privateKey: `0x${bytesToHex(key)}`,
    bip44_path,
  }));
}

function keyToAddress(key: Uint8Array): string {
  // The uncompressed public key has 65 bytes. Its leading format byte is dropped, the other 64 are
  // hashed, and the last 20 bytes of the hash are the account id.
  const accountId = keccak_256(secp256k1.getPublicKey(key, false).subarray(1)).subarray(-20);
  return tronHexToAddress(`41${bytesToHex(accountId)}`);
}
