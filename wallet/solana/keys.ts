/*
 * Derives Solana accounts from a mnemonic, turns private keys into addresses and signs messages. A
 * private key is 64 bytes in Base58, the seed followed by its public key, and the address is
 * Base58 of the second half. Keys that arrive as text pass one parser, which checks the halves
 * against each other before they are used.
 */
import { ed25519 } from '@noble/curves/ed25519.js';
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { base58 } from '@scure/base';
import { deriveEd25519Key } from '@/wallet/ed25519HdKey';
import { withMnemonicSeed } from '@/wallet/mnemonicSeed';
import { requireDerivationIndex } from '@/wallet/requireDerivationIndex';

export interface SolanaAccountKeys {
  address: string;
  /** Base58 of the 32-byte seed followed by the public key. */
  privateKey: string;
  bip44_path: string;
}

export async function mnemonicToSolanaAccount(
  mnemonic: string,
  index = 0,
): Promise<SolanaAccountKeys> {
  requireDerivationIndex(index);
  // Each index gives a separate account. All levels are hardened, since Ed25519 derivation has no
  // other kind.
  const bip44_path = `m/44'/501'/${index}'/0'`;
  return withMnemonicSeed(mnemonic, (seed) => {
    const key = deriveEd25519Key(seed, bip44_path);
    const publicKey = ed25519.getPublicKey(key);
    const privateKey = base58.encode(concatBytes(key, publicKey));
    // Has to follow the encoding: wiped earlier, the seed half of the private key would come out
    // as zeros.
    key.fill(0);
    return { address: base58.encode(publicKey), privateKey, bip44_path };
  });
}

export async function privateKeyToSolanaAddress(privateKey: string): Promise<string> {
  return base58.encode(parseSolanaPrivateKey(privateKey).subarray(32));
}

/** Signs the bytes as they are: no prefix, no hashing. */
export async function signSolanaMessage(input: {
  privateKey: string;
  message: string | Uint8Array;
}): Promise<{ address: string; signatureBase58: string }> {
  const key = parseSolanaPrivateKey(input.privateKey);
  const { message } = input;
  const bytes = typeof message === 'string' ? utf8ToBytes(message) : message;
  return {
    address: base58.encode(key.subarray(32)),
    signatureBase58: base58.encode(ed25519.sign(bytes, key.subarray(0, 32))),
  };
}

/** The 64 bytes of a key whose halves belong together. */
export function parseSolanaPrivateKey(text: string): Uint8Array {
  const key = decodeBase58(text.trim());
  if (key?.length === 64) {
    // Recomputed from the seed, because a wrong second half would give an address that the seed
    // can't sign for.
    const publicKey = ed25519.getPublicKey(key.subarray(0, 32));
    if (publicKey.every((byte, i) => byte === key[32 + i])) return key;
  }
  throw new Error('SOLANA_PRIVATE_KEY_INVALID');
}

function decodeBase58(text: string): Uint8Array | undefined {
  try {
    return base58.decode(text);
  } catch {
    // The decoder's message may quote the key.
    return undefined;
  }
}
