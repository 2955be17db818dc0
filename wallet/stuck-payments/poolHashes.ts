/*
 * Collects transaction hashes from both parts of a node's pool answer by walking down nested
 * objects until one has a hash. Limits on visits, depth and results keep a huge answer from being
 * walked to its end.
 */
import type { Hex } from 'viem';
import { isTransactionHash, row } from './nodeRecords';

const MAX_VISITS = 2000;
const MAX_HASHES = 100;
const MAX_DEPTH = 4;

/** The hashes in a node's "txpool_contentFrom" answer, whose nesting differs between nodes. */
export function poolHashes(answer: unknown): Hex[] {
  const { pending, queued } = row(answer);
  const hashes = new Set<Hex>();
  let visits = 0;

  function visit(node: unknown, depth: number): void {
    // Counted before the type check, so plain values use up visits too.
    visits += 1;
    if (visits > MAX_VISITS) throw tooLarge();
    // Depth 0 is the pending or queued part itself. An absent part or anything below depth 4 is
    // skipped silently, while the other two limits throw.
    if (typeof node !== 'object' || node === null || depth > MAX_DEPTH) return;
    if ('hash' in node) {
      // Lower case lets the set merge the same hash in different spellings.
      if (isTransactionHash(node.hash)) hashes.add(node.hash.toLowerCase() as Hex);
      if (hashes.size > MAX_HASHES) throw tooLarge();
      return;
    }
    for (const value of Object.values(node)) visit(value, depth + 1);
  }

  visit(pending, 0);
  visit(queued, 0);
  return [...hashes];
}

function tooLarge(): Error {
  return new Error('RECOVERY_POOL_TOO_LARGE');
}
