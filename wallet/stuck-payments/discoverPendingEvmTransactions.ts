/*
 * Collects candidate hashes from the caller and the node's pool, reads the transaction and receipt
 * of each, and keeps those that still wait. What remains is grouped by nonce, so that rivals for
 * one nonce become a single item. The node's client comes first, then nonces and pool in parallel,
 * then the candidates, whose filter needs the latest nonce.
 */
import type { Address, Hex } from 'viem';
import { requireTransactionHash, row, rpcInvalid, uint } from './nodeRecords';
import { type PendingEvmTransaction, parsePending } from './pendingTransaction';
import { poolHashes } from './poolHashes';
import { readKnownHashes } from './readKnownHashes';
import { type RecoveryNode, recoveryClient } from './recoveryClient';
import { encode } from './recoveryJson';
import type { EvmRecoveryScope } from './recoveryScope';
import { feePrice } from './recoveryTerms';

const MAX_KNOWN_HASHES = 100;
const WORKERS = 2;

export interface PendingEvmDiscovery {
  chainId: number;
  address: Address;
  /** The next nonce to be mined. */
  latestNonce: number;
  /** The next nonce after the transactions that wait in the node's pool. */
  pendingNonce: number;
  /** One for each nonce, in their order. */
  items: PendingEvmTransaction[];
  /** Whether the node shows its pool; many don't. */
  poolAvailable: boolean;
  notFoundHashes: Hex[];
  unsupportedHashes: Hex[];
  /** Nonces with transactions that differ in more than their fee. */
  conflictingNonces: number[];
}

/** Finds what the address has sent and no block holds: among the known hashes and in the pool. */
export async function discoverPendingEvmTransactions(
  scope: EvmRecoveryScope & { knownHashes: readonly string[] },
): Promise<PendingEvmDiscovery> {
  const node = await recoveryClient(scope);
  const { client, chainId, address } = node;
  if (scope.knownHashes.length > MAX_KNOWN_HASHES) throw new Error('RECOVERY_HASH_INVALID');
  const knownHashes = scope.knownHashes.map(requireTransactionHash);
  const [latestNonce, pendingNonce, pool] = await Promise.all([
    client.getTransactionCount({ address, blockTag: 'latest' }),
    client.getTransactionCount({ address, blockTag: 'pending' }),
    readPool(node),
  ]);
  // The scope may have changed during the awaits above, so it is checked before the candidates are
  // read.
  scope.requireCurrent();

  const candidates = [...new Set([...knownHashes, ...(pool ?? [])])];
  const found = await readCandidates(scope, node, candidates, latestNonce);
  return {
    chainId,
    address,
    latestNonce,
    pendingNonce,
    poolAvailable: pool !== null,
    notFoundHashes: found.notFoundHashes,
    unsupportedHashes: found.unsupportedHashes,
    ...groupByNonce(found.items),
  };
}

/** Null when the node refuses to show its pool. */
async function readPool({ client, address }: RecoveryNode): Promise<Hex[] | null> {
  const request = client.request as (args: {
    method: string;
    params: unknown[];
  }) => Promise<unknown>;
  // The rejection handler covers the request alone. Errors of poolHashes come later and pass
  // through, so a pool that is too large isn't mistaken for a hidden one. The wrapper object keeps
  // a null answer apart from a refusal.
  const answer = await request({ method: 'txpool_contentFrom', params: [address] }).then(
    (content) => ({ content }),
    () => null,
  );
  return answer && poolHashes(answer.content);
}

async function readCandidates(
  scope: EvmRecoveryScope,
  { client, chainId, address }: RecoveryNode,
  candidates: readonly Hex[],
  latestNonce: number,
) {
  const items: PendingEvmTransaction[] = [];
  const notFoundHashes: Hex[] = [];
  const unsupportedHashes: Hex[] = [];
  const read = readKnownHashes(scope, client, chainId);
  const queue = candidates.values();

  async function work(): Promise<void> {
    // Both workers draw from one iterator.
    for (const hash of queue) {
      const { transaction, receipt } = await read(hash);
      // A receipt means that a block holds it, so it goes into no list.
      if (receipt) continue;
      if (!transaction) {
        notFoundHashes.push(hash);
        continue;
      }
      requireRecordOf(transaction, hash);
      try {
        const item = parsePending(transaction, chainId, address);
        // With latestNonce 5, a transaction of nonce 4 can't be mined any more and is dropped
        // without a word; 5 and above stay.
        if (item.nonce >= latestNonce) items.push(item);
      } catch (error) {
        const code = error instanceof Error ? error.message : '';
        if (code === 'RECOVERY_TYPE_UNSUPPORTED') unsupportedHashes.push(hash);
        else if (code !== 'NONCE_ALREADY_CONFIRMED') throw error;
      }
    }
  }

  await Promise.all(Array.from({ length: WORKERS }, work));
  return { items, notFoundHashes, unsupportedHashes };
}

function requireRecordOf(transaction: unknown, hash: Hex): void {
  const record = row(transaction);
  // The node's hash is lowered but the candidate's is not, so candidates must come in lower case.
  if (typeof record.hash !== 'string' || record.hash.toLowerCase() !== hash) {
    throw new Error('RECOVERY_HASH_MISMATCH');
  }
  const { blockNumber } = record;
  // A null or absent block number is fine for a waiting transaction; if one is given, it must be
  // at least 1.
  if (blockNumber !== null && blockNumber !== undefined && uint(blockNumber) < 1n)
    throw rpcInvalid();
}

/** Keeps the dearest transaction of each nonce: nodes drop the others for it. */
function groupByNonce(
  transactions: readonly PendingEvmTransaction[],
): Pick<PendingEvmDiscovery, 'items' | 'conflictingNonces'> {
  const held = new Map<number, PendingEvmTransaction>();
  const conflictingNonces = new Set<number>();
  for (const transaction of transactions) {
    const { nonce } = transaction;
    const rival = held.get(nonce);
    if (!rival) {
      held.set(nonce, transaction);
      continue;
    }
    if (describeIntent(transaction) !== describeIntent(rival)) conflictingNonces.add(nonce);
    // For nonce 7 with prices 3 and then 5, the second wins and carries the hashes of both. On a
    // tie the one already held stays.
    const winner = feePrice(transaction) > feePrice(rival) ? transaction : rival;
    const candidateHashes = [
      ...new Set([...rival.candidateHashes, ...transaction.candidateHashes]),
    ];
    held.set(nonce, { ...winner, candidateHashes });
  }
  // The map is in order of arrival, which depends on how fast the workers' reads return.
  const items = [...held.values()].sort((a, b) => a.nonce - b.nonce);
  return { items, conflictingNonces: [...conflictingNonces] };
}

/**
 * Leaves out fee and type, and takes a missing access list for an empty one, so the same payment
 * under two types is no conflict.
 */
function describeIntent({ to, value, input, accessList = [] }: PendingEvmTransaction): string {
  return encode([to, value, input, accessList]);
}
