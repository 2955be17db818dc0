import type { SqliteDatabase, SqliteValue } from '@/platform/sqlite/types';
import { SET_UP } from './schema';

interface KeptTable {
  readonly name: string;
  readonly columns: readonly string[];
  /** What is stored again in the columns. */
  readonly values: string;
  readonly where: string;
}

/** Only this device knows them, for all who use it. A group is read from its head again. */
const KEPT: readonly KeptTable[] = [
  {
    name: 'im_history',
    columns: ['owner', 'type', 'target', 'id', 'sent_at', 'hidden'],
    values: 'owner, type, target, id, sent_at, hidden',
    where: 'hidden = 1',
  },
  {
    name: 'im_history_clears',
    columns: ['owner', 'type', 'target', 'cleared_at'],
    values: 'owner, type, target, cleared_at',
    where: 'true',
  },
  {
    name: 'im_group_history_positions',
    columns: ['owner', 'type', 'target', 'cursor', 'clear_seq', 'has_more'],
    values: "owner, type, target, '', clear_seq, 0",
    where: 'true',
  },
];

const ROWS_AT_ONCE = 1024;

/** Begins a new file. Deleted messages and clears go with it, or what they removed would come back. */
export async function replaceDamaged(file: SqliteDatabase): Promise<void> {
  await file.tolerateDamage();
  const kept: [KeptTable, SqliteValue[][]][] = [];
  for (const table of KEPT) {
    // What lies between the first damage and the last one is lost.
    const rows = [...(await readUpTo(file, table, 1)), ...(await readUpTo(file, table, -1))];
    kept.push([table, rows]);
  }
  await file.beginAnew(SET_UP);
  await file.transaction(async (connection) => {
    for (const [{ name, columns }, rows] of kept) {
      const values = columns.map((_column, index) => `value ->> ${index + 1}`);
      await connection.run(
        `INSERT OR IGNORE INTO ${name} (${columns}) SELECT ${values} FROM json_each(?)`,
        [JSON.stringify(rows)],
      );
    }
  });
}

/** From the first row on, or from the last one back, up to what can't be read. */
async function readUpTo(
  file: SqliteDatabase,
  { name, values, where }: KeptTable,
  direction: 1 | -1,
): Promise<SqliteValue[][]> {
  const [isBeyond, order] = direction === 1 ? ['>', 'ASC'] : ['<', 'DESC'];
  const sql = `SELECT rowid, ${values} FROM ${name} WHERE ${where} AND rowid ${isBeyond} ?
    ORDER BY rowid ${order} LIMIT ?`;
  const found: SqliteValue[][] = [];
  let last = direction === 1 ? 0 : Number.MAX_SAFE_INTEGER;
  let limit = ROWS_AT_ONCE;
  while (limit >= 1) {
    const rows = await file.rows(sql, [last, limit]).catch(() => null);
    if (rows) {
      found.push(...rows);
      const reached = Number(rows.at(-1)?.[0]);
      // In a damaged file the order may be, too.
      const isFurther = (reached - last) * direction > 0;
      if (rows.length < limit || !isFurther) break;
      last = reached;
    } else {
      limit = Math.floor(limit / 4);
    }
  }
  return found;
}
