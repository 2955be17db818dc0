import type { TxRecord } from './txRecord';

/** The rows that lists have shown since the last change: most of them are stored nowhere else. */
const shown = new Map<string, TxRecord>();

export function indexTxListForDetail(records: readonly TxRecord[]): void {
  for (const record of records) indexTxForDetailNavigation(record);
}

export function indexTxForDetailNavigation(record: TxRecord): void {
  if (record.id) shown.set(record.id, record);
}

export function lookupTxForDetail(id: string): TxRecord | null {
  return shown.get(id) ?? null;
}

export function clearTxDetailIndex(): void {
  shown.clear();
}
