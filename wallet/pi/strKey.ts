import { concatBytes } from '@noble/hashes/utils.js';
import { base32 } from '@scure/base';

/** The first byte gives the text its first letter: G for accounts, S for secret seeds. */
const VERSION_BYTES = { address: 6 << 3, secretSeed: 18 << 3 };
type StrKeyKind = keyof typeof VERSION_BYTES;

const KEY_LENGTH = 32;
const CHECKSUM_LENGTH = 2;

/** An ed25519 key as text: version byte, key and checksum in base32. */
export function encodeStrKey(kind: StrKeyKind, key: Uint8Array): string {
  const payload = concatBytes(Uint8Array.of(VERSION_BYTES[kind]), key);
  return base32.encode(concatBytes(payload, checksum(payload)));
}

/** Undefined for a text that is no such key; never throws, so that no error quotes a secret. */
export function decodeStrKey(kind: StrKeyKind, text: string): Uint8Array | undefined {
  let bytes: Uint8Array;
  try {
    bytes = base32.decode(text);
  } catch {
    return undefined;
  }
  const payload = bytes.subarray(0, -CHECKSUM_LENGTH);
  const [low, high] = checksum(payload);
  const valid =
    bytes.length === 1 + KEY_LENGTH + CHECKSUM_LENGTH &&
    bytes[0] === VERSION_BYTES[kind] &&
    bytes.at(-2) === low &&
    bytes.at(-1) === high;
  return valid ? payload.slice(1) : undefined;
}

/** CRC-16/XMODEM, low byte first. */
function checksum(bytes: Uint8Array): Uint8Array {
  let crc = 0;
  for (const byte of bytes) {
    crc ^= byte << 8;
    for (let bit = 0; bit < 8; bit += 1) {
      crc = (crc & 0x8000 ? (crc << 1) ^ 0x1021 : crc << 1) & 0xffff;
    }
  }
  return Uint8Array.of(crc & 0xff, crc >> 8);
}
