/*
 * Runs SQLite in the process through sql.js, behind the same queue as the real files. Each
 * statement finds its database by name through openFile, which opens it at need, from the bytes in
 * `damaged` if there are some. Handles therefore keep working after an entry of `files` is
 * dropped.
 */
import initSqlJs, { type Database } from 'sql.js';
import { SET_UP, SET_UP_DAMAGED } from './setUp';
import { createSqliteOpener } from './statementQueue';
import type { SqliteFile, SqliteValue } from './types';

const engine = initSqlJs();
const files = new Map<string, Database>();
const damaged = new Map<string, Uint8Array>();

/** SQLite itself, in memory. */
export const openSqlite = createSqliteOpener(
  (name): SqliteFile => ({
    run: async (sql, params = []) => {
      const database = await openFile(name);
      const statement = database.prepare(sql);
      try {
        statement.run([...params]);
        return { changes: database.getRowsModified() };
      } finally {
        statement.free();
      }
    },
    rows: async (sql, params = []) => {
      const statement = (await openFile(name)).prepare(sql);
      try {
        statement.bind([...params]);
        const rows: SqliteValue[][] = [];
        while (statement.step()) rows.push(statement.get());
        return rows;
      } finally {
        statement.free();
      }
    },
    script: async (sql) => {
      (await openFile(name)).exec(sql);
    },
    tolerateDamage: async () => {
      // openFile uses this set-up only for a file that isn't open yet; the second exec covers one
      // that is.
      (await openFile(name, SET_UP_DAMAGED)).exec(SET_UP_DAMAGED);
    },
    remove: async () => {
      files.delete(name);
      damaged.delete(name);
    },
  }),
);

async function openFile(name: string, setUp = SET_UP): Promise<Database> {
  const { Database } = await engine;
  const known = files.get(name);
  // Nothing is awaited between this lookup and files.set, so two calls at once can't open two
  // databases under one name.
  if (known) return known;
  const file = new Database(damaged.get(name));
  file.exec(setUp);
  // Remembered only after the set-up has passed; if that throws, the next call starts again from
  // the same bytes.
  files.set(name, file);
  return file;
}

/** The bytes that lie on the disk of a phone. */
export async function readSqliteFile(name: string): Promise<Buffer> {
  return Buffer.from((await openFile(name)).export());
}

/** Puts other bytes in its place, as a bad disk does. */
export async function damageSqliteFile(
  name: string,
  damage: (content: Buffer) => Uint8Array,
): Promise<void> {
  damaged.set(name, damage(await readSqliteFile(name)));
  // Makes the next statement open the changed bytes.
  files.delete(name);
}

/** Empties every database; handles that are already open see an empty file. */
export function resetSqlite(): void {
  files.clear();
  damaged.clear();
}
