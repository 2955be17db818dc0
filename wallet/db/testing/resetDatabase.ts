import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { migrateDatabase } from '../migrate';

/** For tests: an empty database with all tables. */
export async function resetDatabase(): Promise<void> {
  resetSqlite();
  await migrateDatabase();
}
