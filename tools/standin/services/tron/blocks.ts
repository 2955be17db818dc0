import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

const BLOCK_MS = 3_000;
/** A transaction may refer to one of the latest 65,536 blocks. */
const REFERENCE_WINDOW = 65_536;

export interface Block {
  number: number;
  id: string;
  timestamp: number;
}

/** The chain's blocks follow from the time alone: one every three seconds since 1970. */
export function blockAt(time: number): Block {
  const number = Math.floor(time / BLOCK_MS);
  const digits = number.toString(16).padStart(16, '0');
  const id = digits + bytesToHex(sha256(utf8ToBytes(digits))).slice(16);
  return { number, id, timestamp: number * BLOCK_MS };
}

export function isKnownReference(bytes: string, hash: string, latest: Block): boolean {
  const low = Number.parseInt(bytes, 16);
  const distance = (latest.number - low) % REFERENCE_WINDOW;
  const { id } = blockAt((latest.number - distance) * BLOCK_MS);
  return id.slice(12, 16) === bytes && id.slice(16, 32) === hash;
}
