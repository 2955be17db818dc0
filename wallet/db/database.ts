import { openSqlite } from '@/platform/sqlite/sqlite';
import { createDatabase, type Database } from './createDatabase';

export const databaseFile = openSqlite('zant_app.db');

export const db: Database = createDatabase(databaseFile);

/**
 * All of `work` is stored or nothing of it. Inside, use `tx` alone: `db` waits for the transaction
 * to end, so awaiting it there never returns.
 */
export function inTransaction<T>(work: (tx: Database) => Promise<T>): Promise<T> {
  return databaseFile.transaction((connection) => work(createDatabase(connection)));
}
