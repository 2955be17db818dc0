import type { TxRecord } from '@/payments/sent/txRecord';
import { resolveTxTimestamp, type TimedRecord } from '@/wallet/format/recordTime';

/** Services and chain clients write a hash in either case. Empty without one. */
export function hashOf(record: Pick<TxRecord, 'tx_hash'>): string {
  return record.tx_hash.trim().toLowerCase();
}

/** Whether anything was moved at all. */
export function hasValue({ value }: Pick<TxRecord, 'value'>): boolean {
  return value !== '' && value !== '0';
}

/** Rows of one time keep their order. */
export function newestFirst<Row extends TimedRecord>(rows: readonly Row[]): Row[] {
  return [...rows].sort((a, b) => resolveTxTimestamp(b) - resolveTxTimestamp(a));
}

/** A row that comes again takes the place of the earlier one; new rows follow. */
export function uniteById(
  known: readonly TxRecord[],
  arriving: readonly TxRecord[],
): readonly TxRecord[] {
  return [...new Map([...known, ...arriving].map((row) => [row.id, row])).values()];
}

/**
 * A transaction can be told by this device and by a service, whole or in pieces. Of all rows with its
 * hash, only those that say most stay.
 */
export function dropTwins(rows: readonly TxRecord[]): readonly TxRecord[] {
  const best = new Map<string, number>();
  for (const row of rows) {
    best.set(hashOf(row), Math.max(rankTelling(row), best.get(hashOf(row)) ?? 0));
  }
  return rows.filter((row) => !hashOf(row) || rankTelling(row) === best.get(hashOf(row)));
}

function rankTelling({ ext }: TxRecord): number {
  if (ext.source === 'local_swap') return 3;
  if (ext.type === 'swap') return 2;
  const isLocal = ext.source === undefined || ext.source === 'local_transfer';
  return isLocal ? 0 : 1;
}
