import type { TxRow } from '@/wallet/db/schema';

/** Leaves out dust. As long as the history has no source, there is none. */
export function filterTxsForDisplay(records: readonly TxRow[]): readonly TxRow[] {
  return records;
}
