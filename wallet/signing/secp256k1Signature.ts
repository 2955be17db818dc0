import { keccak_256 } from '@noble/hashes/sha3.js';
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { signRecoverable } from '@/wallet/signRecoverable';

/** Keccak-256 of the chain's own prefix, the message's length in bytes, and the message. */
export function hashPrefixedMessage(prefix: string, message: string): Uint8Array {
  const bytes = utf8ToBytes(message);
  return keccak_256(concatBytes(utf8ToBytes(`\x19${prefix}:\n${bytes.length}`), bytes));
}

/** r, s in its low form, and v as 27 or 28: 65 bytes. */
export function signDigest(digest: Uint8Array, privateKey: Uint8Array): Uint8Array {
  const { r, s, recovery } = signRecoverable(digest, privateKey);
  return concatBytes(r, s, Uint8Array.of(27 + recovery));
}
