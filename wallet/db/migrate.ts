import { databaseFile } from './database';
import { MIGRATIONS } from './migrations';

/** Brings the database to the current tables. The file itself counts the migrations it has had. */
export async function migrateDatabase(): Promise<void> {
  try {
    const [version] = await databaseFile.rows('PRAGMA user_version');
    const pending = MIGRATIONS.slice(Number(version?.[0] ?? 0));
    if (pending.length === 0) return;
    const statements = pending.flatMap((migration) => migration.statements);
    const script = [...statements, `PRAGMA user_version = ${MIGRATIONS.length}`].join(';\n');
    await databaseFile.transaction((file) => file.script(script));
  } catch (error) {
    throw error instanceof Error ? error : new Error('Database migration failed');
  }
}
