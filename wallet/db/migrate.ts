import { sql } from 'drizzle-orm';
import { inTransaction } from './database';
import { MIGRATIONS } from './migrations';

/** Brings the database to the current tables. The file itself counts the migrations it has had. */
export async function migrateDatabase(): Promise<void> {
  try {
    await inTransaction(async (tx) => {
      const [version] = await tx.values<[number]>(sql`PRAGMA user_version`);
      const pending = MIGRATIONS.slice(version?.[0] ?? 0);
      for (const statement of pending.flatMap((migration) => migration.statements)) {
        await tx.run(sql.raw(statement));
      }
      if (pending.length) await tx.run(sql.raw(`PRAGMA user_version = ${MIGRATIONS.length}`));
    });
  } catch (error) {
    throw error instanceof Error ? error : new Error('Database migration failed');
  }
}
