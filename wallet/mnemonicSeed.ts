import { utf8ToBytes } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';

/** The BIP-39 seed of a phrase, which callers have checked. */
export function mnemonicToSeed(phrase: string): Promise<Uint8Array> {
  return platformCrypto.pbkdf2Sha512({
    password: utf8ToBytes(phrase.normalize('NFKD')),
    salt: utf8ToBytes('mnemonic'),
    iterations: 2048,
    keyLength: 64,
  });
}
