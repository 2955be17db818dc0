import { captureError } from '@/api/log/captureError';
import type { ImRecord } from '@/im/requests/answers';

/** Reads the rows of one list. Those that can't be shown are left out, and reported once. */
export function createRowReader<Row>(
  parse: (record: ImRecord) => Row | undefined,
  operation: string,
): (records: readonly ImRecord[]) => readonly Row[] {
  let isTold = false;
  return (records) => {
    const rows = records.flatMap((record) => parse(record) ?? []);
    if (rows.length < records.length && !isTold) {
      isTold = true;
      captureError(new Error('Invalid social row'), { operation });
    }
    return rows;
  };
}
