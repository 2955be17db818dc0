import { TxStatus } from '@/config/network';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { TxRecord } from '@/payments/sent/txRecord';
import { localTransferMatches } from './localTransferMatches';
import { hashOf, newestFirst } from './txRows';

interface LocalMerge {
  /** The records of this device, the newest first. */
  localTxs: readonly TxRecord[];
  remoteItems: readonly TxRecord[];
  filter?: TokenTxListFilter;
}

/**
 * A swap made here says more than the transfers that a service lists for it, and replaces them. Of
 * anything else, the service knows best as soon as it knows it.
 */
export function mergeLocalTxs({ localTxs, filter, ...page }: LocalMerge): readonly TxRecord[] {
  const records = localTxs.filter((record) => localTransferMatches(record, filter));
  const remoteItems = lendFees(localTxs, page.remoteItems);
  const blocks = findBlocks(remoteItems);

  const swaps: TxRecord[] = [];
  const swapHashes = new Set<string>();
  for (const record of records.filter(isLocalSwap)) {
    const hash = hashOf(record);
    if (hash && swapHashes.has(hash)) continue;
    swapHashes.add(hash);
    const block = record.block_timestamp ? undefined : blocks.get(hash);
    swaps.push(block?.block_timestamp ? { ...record, ...block } : record);
  }

  const others = records.filter((record) => {
    const hash = hashOf(record);
    const isKnown = hash !== '' && (blocks.has(hash) || swapHashes.has(hash));
    return !isLocalSwap(record) && isShownUntilKnown(record) && !isKnown;
  });

  if (swaps.length + others.length === 0) return remoteItems;
  const remote = remoteItems.filter((row) => !hashOf(row) || !swapHashes.has(hashOf(row)));
  return newestFirst([...swaps, ...others, ...remote]);
}

/** Not every service tells what a transaction has cost. */
function lendFees(
  localTxs: readonly TxRecord[],
  remoteItems: readonly TxRecord[],
): readonly TxRecord[] {
  const fees = new Map(localTxs.map((record) => [hashOf(record), record.fee]));
  return remoteItems.map((row) => {
    const fee = row.fee ?? fees.get(hashOf(row));
    return fee && fee !== row.fee ? { ...row, fee } : row;
  });
}

function isLocalSwap({ ext }: TxRecord): boolean {
  return ext.source === 'local_swap';
}

/** Of what pages asked for, only the transactions that did not succeed. */
function isShownUntilKnown({ ext, status }: TxRecord): boolean {
  return ext.source === 'local_transfer' || status !== TxStatus.SUCCESS;
}

type Block = Pick<TxRecord, 'block_timestamp' | 'status'>;

/** By hash; the time is 0 while a service has listed a transaction without it. */
function findBlocks(rows: readonly TxRecord[]): ReadonlyMap<string, Block> {
  const blocks = new Map<string, Block>();
  for (const row of rows) {
    const hash = hashOf(row);
    const { block_timestamp, status } = row;
    const known = blocks.get(hash);
    if (hash && (!known || (block_timestamp ?? 0) > (known.block_timestamp ?? 0))) {
      blocks.set(hash, { block_timestamp, status });
    }
  }
  return blocks;
}
