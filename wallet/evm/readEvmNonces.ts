import { getAddress, type Hex } from 'viem';
import type { EvmClient } from './client';
import { findTransaction } from './findTransaction';
import {
  listJustTakenTransactions,
  listSentTransactions,
  type SentEvmTransaction,
} from './sentTransactions';

interface KnownTransaction extends SentEvmTransaction {
  isMined: boolean;
}

export interface EvmNonces {
  /** How many of the address's transactions are in blocks. */
  mined: number;
  /** What its next transaction has to carry. Above `mined` while something waits. */
  next: number;
}

/**
 * The node's counts, and past them what was sent from here and the node knows all the same: some
 * don't count their pool, others lag behind their own blocks. What one node has just taken counts
 * although the one that is asked doesn't know it. `own` is to be sent again, and takes its own place.
 */
export async function readEvmNonces(
  client: EvmClient,
  owner: string,
  own?: Hex,
): Promise<EvmNonces> {
  const address = getAddress(owner);
  const [latest, pending] = await Promise.all([
    client.getTransactionCount({ address, blockTag: 'latest' }),
    client.getTransactionCount({ address, blockTag: 'pending' }),
  ]);
  const known = await listKnownTransactions(client, address, latest);
  const mined = skipTaken(
    latest,
    known.filter(({ isMined }) => isMined),
  );
  const justTaken = listJustTakenTransactions({ chainId: client.chain.id, address }, latest);
  const others = [...known, ...justTaken].filter(({ hash }) => hash !== own);
  return { mined, next: skipTaken(Math.max(pending, mined), others) };
}

/** What was sent from here, as far as the node knows it: the rest holds nobody up. */
export async function listKnownTransactions(
  client: EvmClient,
  address: string,
  minedCount: number,
): Promise<KnownTransaction[]> {
  const sent = listSentTransactions({ chainId: client.chain.id, address }, minedCount);
  const found = await Promise.all(sent.map(({ hash }) => findTransaction(client, hash)));
  return sent.flatMap((transaction, index) => {
    const record = found[index];
    return record ? [{ ...transaction, isMined: record.blockNumber !== null }] : [];
  });
}

function skipTaken(first: number, known: readonly SentEvmTransaction[]): number {
  const taken = new Set(known.map(({ nonce }) => nonce));
  let next = first;
  while (taken.has(next)) next += 1;
  return next;
}
