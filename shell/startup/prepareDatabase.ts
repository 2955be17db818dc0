import { migrateDatabase } from '@/wallet/db/migrate';
import { syncStoreWithWallets } from '@/wallet/store/syncStoreWithWallets';
import { createMigrationRunner } from './createMigrationRunner';

/** One run for the process: a root that is mounted anew must not migrate again. */
export const prepareDatabase = createMigrationRunner(async () => {
  await migrateDatabase();
  await syncStoreWithWallets();
});
