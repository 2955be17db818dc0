import { and, desc, eq, ne, type SQL, sql } from 'drizzle-orm';
import { type Network, TxStatus } from '@/config/network';
import { db } from '@/wallet/db/database';
import { txs } from '@/wallet/db/schema';
import { equalsIgnoringCase } from './equalsIgnoringCase';
import { type TxRecord, toTxRecord } from './txRecord';

/** What the address sent and may still wait for a block, the newest first. */
export function fetchOpenTxs(
  accountId: string,
  network: Network,
  address: string,
): Promise<TxRecord[]> {
  return fetchOpen(isSentBy(accountId, network, address));
}

/** The same of all accounts and networks. */
export function fetchAllOpenTxs(): Promise<TxRecord[]> {
  return fetchOpen();
}

async function fetchOpen(ofWhom?: SQL): Promise<TxRecord[]> {
  const rows = await db
    .select()
    .from(txs)
    .where(and(ofWhom, ne(txs.status, TxStatus.SUCCESS)))
    .orderBy(desc(txs.created_at), sql`lower(${txs.tx_hash})`);
  return rows.map(toTxRecord).filter((record) => !hasFailedInBlock(record));
}

/** The nonces of the address that a block has used up, as far as this device saw it. */
export async function fetchMinedNonces(
  accountId: string,
  network: Network,
  address: string,
): Promise<ReadonlySet<number>> {
  const rows = await db
    .select()
    .from(txs)
    .where(isSentBy(accountId, network, address));
  const mined = rows
    .map(toTxRecord)
    .filter((record) => record.status === TxStatus.SUCCESS || hasFailedInBlock(record));
  return new Set(mined.flatMap(({ ext }) => ext.nonce ?? []));
}

function isSentBy(accountId: string, network: Network, address: string) {
  return and(
    eq(txs.wallet_account_id, accountId),
    eq(txs.network, network),
    equalsIgnoringCase(txs.from_address, address),
  );
}

/** Failed rows without a block were given up on, and may yet be mined. */
function hasFailedInBlock({ status, ext }: TxRecord): boolean {
  return status === TxStatus.FAILED && /^0*[1-9][0-9]*$/.test(ext.confirmation?.blockNumber ?? '');
}
