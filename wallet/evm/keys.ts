import { secp256k1 } from '@noble/curves/secp256k1.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { withSecp256k1Key } from '@/wallet/secp256k1HdKey';
import { buildEvmDerivationPath } from '@/wallet/vault/derivationIndex';

export interface EvmAccountKeys {
  address: string;
  /** "0x" and 64 hexadecimal digits. */
  privateKey: string;
  bip44_path: string;
}

export async function mnemonicToEvmAccount(phrase: string, index = 0): Promise<EvmAccountKeys> {
  const bip44_path = buildEvmDerivationPath(index);
  return withSecp256k1Key(phrase, bip44_path, (key) => ({
    address: publicKeyToAddress(secp256k1.getPublicKey(key, false)),
    privateKey: `0x${bytesToHex(key)}`,
    bip44_path,
  }));
}

/** The EIP-55 address of a key with or without "0x"; nothing for a text that is no key. */
export function privateKeyToEvmAddress(privateKey: string): string | undefined {
  const key = parseEvmPrivateKey(privateKey);
  return key && publicKeyToAddress(secp256k1.getPublicKey(key, false));
}

export function parseEvmPrivateKey(text: string): Uint8Array | undefined {
  const digits = /^\s*(?:0x)?([0-9a-f]{64})\s*$/i.exec(text)?.[1];
  if (!digits) return undefined;
  const key = hexToBytes(digits);
  return secp256k1.utils.isValidSecretKey(key) ? key : undefined;
}

/** EIP-55 by hand: making a wallet must not wait for the chain library to load. */
function publicKeyToAddress(uncompressed: Uint8Array): string {
  const digits = bytesToHex(keccak_256(uncompressed.subarray(1)).subarray(-20));
  const checksum = bytesToHex(keccak_256(utf8ToBytes(digits)));
  const mixed = [...digits].map((digit, i) =>
    Number.parseInt(checksum.charAt(i), 16) >= 8 ? digit.toUpperCase() : digit,
  );
  return `0x${mixed.join('')}`;
}
