import { concatBytes } from '@noble/hashes/utils.js';

/** The binary form of Stellar's messages: big-endian numbers, everything in steps of four bytes. */
export function uint32(value: number): Uint8Array {
  const bytes = new Uint8Array(4);
  new DataView(bytes.buffer).setUint32(0, value);
  return bytes;
}

export function uint64(value: bigint): Uint8Array {
  return concatBytes(uint32(Number(value >> 32n)), uint32(Number(value & 0xffffffffn)));
}

/** Bytes of a length that both sides know. */
export function opaque(bytes: Uint8Array, length = Math.ceil(bytes.length / 4) * 4): Uint8Array {
  const padded = new Uint8Array(length);
  padded.set(bytes);
  return padded;
}

export function variableOpaque(bytes: Uint8Array): Uint8Array {
  return concatBytes(uint32(bytes.length), opaque(bytes));
}
