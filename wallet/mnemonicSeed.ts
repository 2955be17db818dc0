import { utf8ToBytes } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';

/** Lends the BIP-39 seed of a phrase, which callers have checked. It is wiped once `use` is done. */
export async function withMnemonicSeed<T>(
  phrase: string,
  use: (seed: Uint8Array) => T,
): Promise<T> {
  const seed = await platformCrypto.pbkdf2Sha512({
    password: utf8ToBytes(phrase.normalize('NFKD')),
    salt: utf8ToBytes('mnemonic'),
    iterations: 2048,
    keyLength: 64,
  });
  try {
    return use(seed);
  } finally {
    seed.fill(0);
  }
}
