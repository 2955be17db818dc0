import {
  deleteDatabaseAsync,
  openDatabaseAsync,
  type SQLiteDatabase,
  type SQLiteStatement,
} from 'expo-sqlite';
import { SET_UP, SET_UP_DAMAGED } from './setUp';
import { createSqliteOpener } from './statementQueue';
import type { SqliteFile, SqliteValue } from './types';

const preparedLimit = 64;
const yieldsRows = /^\s*(select|with|pragma|explain)\b|\breturning\b/i;

/** The same on the phone and in the browser, where only the asynchronous calls work. */
export const openSqlite = createSqliteOpener(connect);

async function openFile(name: string, setUp: string): Promise<SQLiteDatabase> {
  const database = await openDatabaseAsync(name);
  try {
    await database.execAsync(setUp);
  } catch (error) {
    await database.closeAsync().catch(() => undefined);
    throw error;
  }
  return database;
}

/** The logs go first: one that is left would be written into the next file of that name. */
async function removeFiles(name: string): Promise<void> {
  for (const file of [`${name}-wal`, `${name}-shm`, name]) {
    await deleteDatabaseAsync(file).catch((error: unknown) => {
      if (!String(error).includes('not found')) throw error;
    });
  }
}

/**
 * Every call to the engine crosses a thread, so repeated statements are prepared once.
 * Statements arrive one at a time (see statementQueue), which lets them share their cursors.
 */
function connect(name: string): SqliteFile {
  let opening: Promise<SQLiteDatabase> | null = null;
  const prepared = new Map<string, SQLiteStatement>();

  function open(setUp = SET_UP): Promise<SQLiteDatabase> {
    opening ??= openFile(name, setUp).catch((error) => {
      opening = null;
      throw error;
    });
    return opening;
  }

  async function prepare(sql: string): Promise<SQLiteStatement> {
    const known = prepared.get(sql);
    if (known) {
      prepared.delete(sql);
      prepared.set(sql, known);
      return known;
    }
    const statement = await (await open()).prepareAsync(sql);
    prepared.set(sql, statement);
    for (const oldest of prepared.keys()) {
      if (prepared.size <= preparedLimit) break;
      await discard(oldest);
    }
    return statement;
  }

  async function discard(sql: string): Promise<void> {
    const statement = prepared.get(sql);
    prepared.delete(sql);
    // Finalizing repeats the error of a failed statement, which its caller has already got.
    await statement?.finalizeAsync().catch(() => undefined);
  }

  async function withStatement<T>(
    sql: string,
    work: (statement: SQLiteStatement) => Promise<T>,
  ): Promise<T> {
    const statement = await prepare(sql);
    try {
      return await work(statement);
    } catch (error) {
      await discard(sql);
      throw error;
    }
  }

  return {
    run: (sql, params = []) =>
      withStatement(sql, async (statement) => {
        const result = await statement.executeForRawResultAsync<SqliteValue[]>([...params]);
        if (!yieldsRows.test(sql)) return { changes: result.changes };
        // Read to the end: until then the statement keeps its lock, and its count is not final.
        return { changes: (await result.getAllAsync()).length };
      }),
    rows: (sql, params = []) =>
      withStatement(sql, async (statement) => {
        const result = await statement.executeForRawResultAsync<SqliteValue[]>([...params]);
        return (await result.getAllAsync()) as SqliteValue[][];
      }),
    script: async (sql) => (await open()).execAsync(sql),
    tolerateDamage: async () => (await open(SET_UP_DAMAGED)).execAsync(SET_UP_DAMAGED),
    remove: async () => {
      for (const sql of [...prepared.keys()]) await discard(sql);
      const database = await opening?.catch(() => null);
      opening = null;
      await database?.closeAsync();
      await removeFiles(name);
    },
  };
}
