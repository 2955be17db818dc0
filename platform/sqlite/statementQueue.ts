import { createQueue, type Queue } from '@/platform/queue/createQueue';
import type { SqliteConnection, SqliteDatabase, SqliteFile } from './types';

/**
 * A database file has one connection, so a statement that arrives during a transaction would
 * join it and share its rollback: statements and transactions take turns instead.
 */
function createDatabase(connection: SqliteFile): SqliteDatabase {
  const inTurn = createQueue();
  return {
    run: (sql, params) => inTurn(() => connection.run(sql, params)),
    rows: (sql, params) => inTurn(() => connection.rows(sql, params)),
    script: (sql) => inTurn(() => connection.script(sql)),
    tolerateDamage: () => inTurn(() => connection.tolerateDamage()),
    beginAnew: (script) =>
      inTurn(async () => {
        await connection.remove();
        await connection.script(script);
      }),
    transaction: (work) => inTurn(() => runTransaction(connection, work)),
  };
}

async function runTransaction<T>(
  connection: SqliteConnection,
  work: (connection: SqliteConnection) => Promise<T>,
): Promise<T> {
  const inTurn = createQueue();
  let ended = false;
  const whileOpen: Queue = (statement) =>
    ended ? Promise.reject(new Error('SQLITE_TRANSACTION_ENDED')) : inTurn(statement);
  /** Statements that the work did not wait for still belong to the transaction. */
  const end = () => {
    ended = true;
    return inTurn(async () => undefined);
  };

  await connection.run('BEGIN');
  try {
    const result = await work({
      run: (sql, params) => whileOpen(() => connection.run(sql, params)),
      rows: (sql, params) => whileOpen(() => connection.rows(sql, params)),
      script: (sql) => whileOpen(() => connection.script(sql)),
    });
    await end();
    await connection.run('COMMIT');
    return result;
  } catch (error) {
    await end();
    // SQLite has already rolled back after some failures; the first error is the one to report.
    await connection.run('ROLLBACK').catch(() => undefined);
    throw error;
  }
}

/** Callers that open the same name share one database, and so one queue. */
export function createSqliteOpener(
  connect: (name: string) => SqliteFile,
): (name: string) => SqliteDatabase {
  const databases = new Map<string, SqliteDatabase>();
  return (name) => {
    const known = databases.get(name);
    if (known) return known;
    const database = createDatabase(connect(name));
    databases.set(name, database);
    return database;
  };
}
