import initSqlJs, { type Database } from 'sql.js';
import { SET_UP } from './setUp';
import { createSqliteOpener } from './statementQueue';
import type { SqliteFile, SqliteValue } from './types';

const engine = initSqlJs();
const files = new Map<string, Database>();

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
    remove: async () => {
      files.delete(name);
    },
  }),
);

async function openFile(name: string): Promise<Database> {
  const { Database } = await engine;
  const known = files.get(name);
  if (known) return known;
  const file = new Database();
  file.exec(SET_UP);
  files.set(name, file);
  return file;
}

/** The bytes that lie on the disk of a phone. */
export async function readSqliteFile(name: string): Promise<Buffer> {
  return Buffer.from((await openFile(name)).export());
}

/** Puts bytes that are no database in its place. */
export async function damageSqliteFile(name: string): Promise<void> {
  files.set(name, new (await engine).Database(Buffer.alloc(4096, 'x')));
}

/** Empties every database; handles that are already open see an empty file. */
export function resetSqlite(): void {
  files.clear();
}
