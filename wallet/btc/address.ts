/*
 * Tells whether a text is a mainnet Bitcoin address, in Base58Check or segwit form, by decoding it
 * and checking its version, length and checksum.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bech32, bech32m, createBase58check } from '@scure/base';

/** First bytes of mainnet's key-hash and script-hash addresses. */
const BASE58_VERSIONS = [0x00, 0x05];

export function isBtcAddress(text: string): boolean {
  return isBase58Address(text) || isSegwitAddress(text);
}

function isBase58Address(text: string): boolean {
  try {
    // Decoding throws on a wrong character or checksum, hence the catch. The first byte is the
    // version; -1 matches none.
    const [version = -1, ...hash] = createBase58check(sha256).decode(text);
    return BASE58_VERSIONS.includes(version) && hash.length === 20;
  } catch {
    return false;
  }
}

/** Version 0 carries bech32's checksum, all later ones bech32m's. */
function isSegwitAddress(text: string): boolean {
  return (
    hasWitnessProgram(text, bech32, (version, length) => {
      return version === 0 && (length === 20 || length === 32);
    }) ||
    hasWitnessProgram(text, bech32m, (version, length) => {
      return version >= 1 && version <= 16 && length >= 2 && length <= 40;
    })
  );
}

function hasWitnessProgram(
  text: string,
  encoding: typeof bech32,
  isAllowed: (version: number, length: number) => boolean,
): boolean {
  const decoded = encoding.decodeUnsafe(text);
  if (decoded?.prefix !== 'bc') return false;
  // The first 5-bit word is the version itself; only the rest is regrouped into bytes, so 32 words
  // give a 20-byte program.
  const [version = -1, ...words] = decoded.words;
  const program = encoding.fromWordsUnsafe(words);
  return program !== undefined && isAllowed(version, program.length);
}
