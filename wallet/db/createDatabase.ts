import type { BaseSQLiteDatabase } from 'drizzle-orm/sqlite-core';
import { SQLiteAsyncDialect } from 'drizzle-orm/sqlite-core';
import { SQLiteRemoteSession, SqliteRemoteDatabase } from 'drizzle-orm/sqlite-proxy';
import type { SqliteConnection } from '@/platform/sqlite/types';

type Session = SQLiteRemoteSession<Record<string, never>, Record<string, never>>;

/** The query builder. Transactions go through `inTransaction`, which keeps other callers out. */
export type Database = Omit<BaseSQLiteDatabase<'async', { changes: number }>, 'transaction'>;

export function createDatabase(connection: SqliteConnection): Database {
  const dialect = new SQLiteAsyncDialect();
  const session: Session = new SQLiteRemoteSession(
    async (sql, params, method) => {
      if (method === 'run') return { rows: [], ...(await connection.run(sql, params)) };
      const rows = await connection.rows(sql, params);
      return { rows: method === 'get' ? (rows[0] as never) : rows };
    },
    dialect,
    undefined,
  );
  letErrorsThrough(session);
  return new SqliteRemoteDatabase('async', dialect, session, undefined) as unknown as Database;
}

/**
 * The query builder would wrap a failure in a message that lists the statement's values, ciphers
 * included. This way SQLite's own error reaches the caller.
 */
function letErrorsThrough(session: Session) {
  const prepareQuery = session.prepareQuery.bind(session);
  session.prepareQuery = (...input) =>
    Object.assign(prepareQuery(...input), {
      queryWithCache: <T>(_sql: string, _values: unknown[], run: () => Promise<T>) => run(),
    });
}
