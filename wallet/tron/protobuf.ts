import { concatBytes } from '@noble/hashes/utils.js';

/** The two kinds of field that transfers are made of, written in the caller's order. */
export function varintField(number: number, value: bigint | number): Uint8Array {
  return concatBytes(varint(number << 3), varint(value));
}

export function bytesField(number: number, bytes: Uint8Array): Uint8Array {
  return concatBytes(varint((number << 3) | 2), varint(bytes.length), bytes);
}

function varint(value: bigint | number): Uint8Array {
  const groups: number[] = [];
  let rest = BigInt(value);
  while (rest > 0x7fn) {
    groups.push(Number(rest & 0x7fn) | 0x80);
    rest >>= 7n;
  }
  groups.push(Number(rest));
  return Uint8Array.from(groups);
}
