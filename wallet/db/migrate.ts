/*
 * Compares the tables, columns and indexes that SQLite reports with the wanted ones and runs the
 * statements that close the gap. Reading, planning and writing share one transaction, so the plan
 * fits the structure it is applied to. When nothing differs, no script is run.
 */
import type { SqliteConnection } from '@/platform/sqlite/types';
import { databaseFile } from './database';
import { planMigration, type Structure } from './planMigration';

const COLUMNS = `
  SELECT lower(file.name), lower(part.name)
  FROM sqlite_master AS file JOIN pragma_table_info(file.name) AS part
  WHERE file.type = 'table'`;
/**
 * Partial indexes are left out, since a unique one vouches for some of the rows only. The third
 * column has the form that planMigration looks up, for instance tokens(network,address).
 */
const INDEXES = `
  SELECT list.name, list."unique", lower(file.name) || '(' || group_concat(lower(part.name)) || ')'
  FROM sqlite_master AS file
  JOIN pragma_index_list(file.name) AS list JOIN pragma_index_info(list.name) AS part
  WHERE file.type = 'table' AND list.partial = 0
  GROUP BY list.name`;

/**
 * Brings a database of any earlier version to today's tables, whole or not at all. It goes by what
 * the file holds: earlier versions have counted their changes differently.
 */
export async function migrateDatabase(): Promise<void> {
  try {
    await databaseFile.transaction(async (file) => {
      const statements = planMigration(await readStructure(file));
      if (statements.length > 0) await file.script(statements.join(';\n'));
    });
  } catch (error) {
    throw error instanceof Error ? error : new Error('Database migration failed');
  }
}

async function readStructure(file: SqliteConnection): Promise<Structure> {
  const columns = new Map<string, Set<string>>();
  for (const [table, column] of await file.rows(COLUMNS)) {
    // A table seen for the first time starts with an empty set; add returns that same set, so it
    // can be stored at once.
    const known = columns.get(String(table)) ?? new Set();
    columns.set(String(table), known.add(String(column)));
  }
  const indexes = await file.rows(INDEXES);
  return {
    columns,
    indexes: new Set(indexes.map(([name]) => String(name))),
    uniques: new Set(indexes.filter(([, unique]) => unique === 1).map(([, , key]) => String(key))),
  };
}
