/*
 * Keeps texts by key in one SQLite table. Every access runs inside withFile, which is given the
 * steps for setting the file up and for beginning anew. Lists of keys travel as a single JSON
 * parameter, so the statement stays the same however many there are.
 */
import { createReplaceableFile } from '@/platform/sqlite/createReplaceableFile';
import type { SqliteDatabase, SqliteValue } from '@/platform/sqlite/types';
import type { RecordStore } from './types';

/** The log of WAL makes a commit cost one wait for the disk. */
const SET_UP = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS record (key TEXT NOT NULL PRIMARY KEY, value TEXT NOT NULL);
`;
/**
 * Overwrites the value of a key that is already there, where a plain INSERT would fail.
 */
const WRITE =
  'INSERT INTO record (key, value) VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value';
const LISTED = 'key IN (SELECT value FROM json_each(?))';
/** No text sorts behind it. */
const LAST_CHARACTER = '\u{10ffff}';

/** A damaged file is replaced by a new one: nearly all of its content comes from the service. */
export function createRecordStore(file: SqliteDatabase): RecordStore {
  const withFile = createReplaceableFile({
    setUp: () => file.script(SET_UP),
    beginAnew: () => file.beginAnew(SET_UP),
  });

  const rows = (sql: string, params: readonly SqliteValue[]) =>
    withFile(() => file.rows(sql, params));
  const run = async (sql: string, params: readonly SqliteValue[]) => {
    await withFile(() => file.run(sql, params));
  };

  return {
    async get(key) {
      const [row] = await rows('SELECT value FROM record WHERE key = ?', [key]);
      // Tests the row, not its value, so a stored empty text comes back as '' and not as null.
      return row ? String(row[0]) : null;
    },
    async getMany(keys) {
      const sql = `SELECT key, value FROM record WHERE ${LISTED}`;
      const found = await rows(sql, [JSON.stringify(keys)]);
      return new Map(found.map(([key, value]) => [String(key), String(value)]));
    },
    set: (key, value) => run(WRITE, [key, value]),
    // One transaction around all writes: if one fails, those before it are undone as well. Each
    // record is a pair of key and value, in the order of the statement's parameters.
    setMany: (records) =>
      withFile(() =>
        file.transaction(async (transaction) => {
          for (const record of records) await transaction.run(WRITE, record);
        }),
      ),
    remove: (key) => run('DELETE FROM record WHERE key = ?', [key]),
    removeMany: (keys) => run(`DELETE FROM record WHERE ${LISTED}`, [JSON.stringify(keys)]),
    async keys(prefix) {
      // A range instead of LIKE, so % and _ in a prefix are plain characters. 'a:' finds 'a:1' but
      // not 'a%', and an empty prefix finds every key.
      const sql = 'SELECT key FROM record WHERE key >= ? AND key < ?';
      const found = await rows(sql, [prefix, prefix + LAST_CHARACTER]);
      return found.map(([key]) => String(key));
    },
  };
}
