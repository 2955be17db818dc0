import type { TxRecord } from '@/payments/sent/txRecord';
import { formatDateSlash, getDateKey, resolveTxTimestamp } from '@/wallet/format/recordTime';

/** The name of a day, or a transaction. Both stay equal to themselves, so a list redraws no row in vain. */
export type TxListRow = string | TxRecord;

/** The latest day first, each above its transactions, which keep their order. */
export function listTxsByDay(records: readonly TxRecord[]): TxListRow[] {
  const days = new Map<string, [day: string, ...txs: TxRecord[]]>();
  for (const record of records) {
    const time = resolveTxTimestamp(record);
    const key = getDateKey(time);
    const rows = days.get(key);
    if (rows) rows.push(record);
    else days.set(key, [formatDateSlash(time), record]);
  }
  return [...days].sort(([a], [b]) => (a < b ? 1 : -1)).flatMap(([, rows]) => rows);
}
