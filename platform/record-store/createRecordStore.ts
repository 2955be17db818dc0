import type { SqliteDatabase } from '@/platform/sqlite/types';
import type { RecordStore } from './types';

/** The log of WAL makes a commit cost one wait for the disk. */
const SET_UP = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS record (key TEXT NOT NULL PRIMARY KEY, value TEXT NOT NULL);
`;
const WRITE =
  'INSERT INTO record (key, value) VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value';
const LISTED = 'key IN (SELECT value FROM json_each(?))';
/** No text sorts behind it. */
const LAST_CHARACTER = '\u{10ffff}';

export function createRecordStore(file: SqliteDatabase): RecordStore {
  let settingUp: Promise<void> | null = null;

  async function open(): Promise<SqliteDatabase> {
    settingUp ??= file.script(SET_UP).catch((error) => {
      settingUp = null;
      throw error;
    });
    await settingUp;
    return file;
  }

  return {
    async get(key) {
      const [row] = await (await open()).rows('SELECT value FROM record WHERE key = ?', [key]);
      return row ? String(row[0]) : null;
    },
    async getMany(keys) {
      const sql = `SELECT key, value FROM record WHERE ${LISTED}`;
      const rows = await (await open()).rows(sql, [JSON.stringify(keys)]);
      return new Map(rows.map(([key, value]) => [String(key), String(value)]));
    },
    async set(key, value) {
      await (await open()).run(WRITE, [key, value]);
    },
    async setMany(records) {
      await (await open()).transaction(async (transaction) => {
        for (const record of records) await transaction.run(WRITE, record);
      });
    },
    async remove(key) {
      await (await open()).run('DELETE FROM record WHERE key = ?', [key]);
    },
    async removeMany(keys) {
      await (await open()).run(`DELETE FROM record WHERE ${LISTED}`, [JSON.stringify(keys)]);
    },
    async keys(prefix) {
      const sql = 'SELECT key FROM record WHERE key >= ? AND key < ?';
      const rows = await (await open()).rows(sql, [prefix, prefix + LAST_CHARACTER]);
      return rows.map(([key]) => String(key));
    },
  };
}
