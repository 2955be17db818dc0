import { HDKey } from '@scure/bip32';
import { withMnemonicSeed } from './mnemonicSeed';

/** Lends the secp256k1 key at a BIP-32 path of a phrase: only what `use` makes of it outlives the call. */
export function withSecp256k1Key<T>(
  phrase: string,
  path: string,
  use: (key: Uint8Array) => T,
): Promise<T> {
  return withMnemonicSeed(phrase, (seed) => {
    const master = HDKey.fromMasterSeed(seed);
    const account = master.derive(path);
    try {
      // Only keys derived from a public one lack it.
      return use(account.privateKey as Uint8Array);
    } finally {
      account.wipePrivateData();
      master.wipePrivateData();
    }
  });
}
