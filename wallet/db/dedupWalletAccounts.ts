import { sql } from 'drizzle-orm';
import { devLog } from '@/api/log/developmentLog';
import { keyValue } from '@/platform/key-value/keyValue';
import { db } from './database';

const DONE_KEY = '@db_migration:dedup_wallet_accounts_v1';

/**
 * Once: of the rows that a wallet holds for one address, the oldest stays. A row with a key goes
 * only when the older one has a key too.
 */
export async function dedupWalletAccounts(): Promise<void> {
  if (keyValue.get(DONE_KEY) === '1') return;
  const { changes } = await db.run(sql`
    DELETE FROM wallet_accounts WHERE EXISTS (
      SELECT 1 FROM wallet_accounts AS older
      WHERE older.wallet_id = wallet_accounts.wallet_id
        AND lower(older.address) = lower(wallet_accounts.address)
        AND older.id < wallet_accounts.id
        AND (older.encrypted_private_key IS NOT NULL
          OR wallet_accounts.encrypted_private_key IS NULL)
    )`);
  devLog('[dedupWalletAccounts] removed', { count: changes });
  keyValue.set(DONE_KEY, '1');
}
