import { TxStatus } from '@/config/network';
import type { Database } from '@/wallet/db/createDatabase';
import { db } from '@/wallet/db/database';
import { newId } from '@/wallet/db/newId';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type TxRow, txs } from '@/wallet/db/schema';

export type SentTx = Pick<
  TxRow,
  | 'wallet_id'
  | 'wallet_account_id'
  | 'tx_hash'
  | 'network'
  | 'from_address'
  | 'to_address'
  | 'value'
  | 'ext'
>;

/** A transaction that has just been sent and has no block yet. Gives the row's id. */
export async function insertPendingLocalTx(sent: SentTx, database: Database = db): Promise<string> {
  const id = newId();
  await startInsert(database, {
    ...sent,
    id,
    fee: null,
    block_timestamp: 0,
    status: TxStatus.PENDING,
    created_at: nowTimestamp(),
  });
  return id;
}

/** Unlike an awaited insert, `run` takes its turn at once: before all that callers ask for later. */
export function startInsert(database: Database, row: typeof txs.$inferInsert): Promise<unknown> {
  return database.insert(txs).values(row).run();
}
