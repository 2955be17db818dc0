/*
 * Derives one mainnet native segwit account from a mnemonic and turns an imported private key back
 * into an address. Both paths end in the same key-to-address step, so a key exported here and
 * imported again gives the address it left with.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js';
import { ripemd160 } from '@noble/hashes/legacy.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bech32, createBase58check } from '@scure/base';
import { withSecp256k1Key } from '@/wallet/secp256k1HdKey';

export interface BtcAccountKeys {
  address: string;
  /** Wallet import format, for a compressed public key. */
  privateKey: string;
  bip44_path: string;
}

const PATH = "m/84'/0'/0'/0/0";
const MAINNET_KEY = 0x80;
const COMPRESSED = 0x01;
const wif = createBase58check(sha256);

export function mnemonicToBtcAccount(phrase: string): Promise<BtcAccountKeys> {
  return withSecp256k1Key(phrase, PATH, (key) => ({
    address: keyToAddress(key),
    privateKey: wif.encode(Uint8Array.of(MAINNET_KEY, ...key, COMPRESSED)),
    bip44_path: PATH,
  }));
}

export function privateKeyToBtcAddress(privateKey: string): string {
  return keyToAddress(parseWif(privateKey.trim()));
}

function parseWif(text: string): Uint8Array {
  try {
    const bytes = wif.decode(text);
    const key = bytes.subarray(1, 33);
    // With the checksum already removed by the decoder, a compressed key is 34 bytes: version, 32
    // key bytes, marker. The 33-byte uncompressed form is refused.
    const isCompressed = bytes.length === 34 && bytes[33] === COMPRESSED;
    if (bytes[0] === MAINNET_KEY && isCompressed && secp256k1.utils.isValidSecretKey(key)) {
      return key;
    }
  } catch {
    // The decoder's message may quote the key.
  }
  throw new Error('BTC_PRIVATE_KEY_INVALID');
}

/** The native segwit address, "bc1q…". */
function keyToAddress(key: Uint8Array): string {
  const hash = ripemd160(sha256(secp256k1.getPublicKey(key, true)));
  // The witness version 0 stands outside the regrouping into 5-bit words: 20 hash bytes give 32
  // words, 33 with the version.
  return bech32.encode('bc', [0, ...bech32.toWords(hash)]);
}
