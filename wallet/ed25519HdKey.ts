import { hmac } from '@noble/hashes/hmac.js';
import { sha512 } from '@noble/hashes/sha2.js';
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';

const HARDENED = 2 ** 31;
const CURVE_SALT = utf8ToBytes('ed25519 seed');

/**
 * The 32-byte ed25519 key at a path of a BIP-39 seed, by SLIP-0010. The curve has hardened steps
 * only: every one ends in an apostrophe, as in "m/44'/314159'/0'".
 */
export function deriveEd25519Key(seed: Uint8Array, path: string): Uint8Array {
  const [root, ...steps] = path.split('/');
  if (root !== 'm') throw new Error('INVALID_DERIVATION_PATH');
  let node = hmac(sha512, CURVE_SALT, seed);
  for (const index of steps.map(parseHardenedStep)) {
    const parent = node;
    const position = new Uint8Array(4);
    new DataView(position.buffer).setUint32(0, index + HARDENED);
    const data = concatBytes(Uint8Array.of(0), parent.subarray(0, 32), position);
    node = hmac(sha512, parent.subarray(32), data);
    data.fill(0);
    parent.fill(0);
  }
  const key = node.slice(0, 32);
  node.fill(0);
  return key;
}

function parseHardenedStep(step: string): number {
  const index = /^\d+'$/.test(step) ? Number.parseInt(step, 10) : Number.NaN;
  if (!(index < HARDENED)) throw new Error('INVALID_DERIVATION_PATH');
  return index;
}
