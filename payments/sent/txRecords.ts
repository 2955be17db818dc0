import { and, desc, eq } from 'drizzle-orm';
import { type Network, TxStatus } from '@/config/network';
import { db, inTransaction } from '@/wallet/db/database';
import { newId } from '@/wallet/db/newId';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type TokenRow, type TxRow, txs } from '@/wallet/db/schema';
import { equalsIgnoringCase } from './equalsIgnoringCase';
import { insertPendingLocalTx, type SentTx, startInsert } from './insertPendingLocalTx';
import { mergeConfirmationExt } from './mergeConfirmationExt';
import { fetchOpenTxs } from './openTxs';
import { type TxRecord, toTxRecord } from './txRecord';

/** A row of the transactions that were sent from this device. */
type NewTxRecord = Omit<TxRow, 'id' | 'status' | 'created_at'> &
  Partial<Pick<TxRow, 'id' | 'status' | 'created_at'>>;

/** Gives the row's id. */
export async function insertTx(record: NewTxRecord): Promise<string> {
  const id = record.id?.trim() || newId();
  const status = record.status || TxStatus.PENDING;
  const created_at = record.created_at ?? (record.block_timestamp || nowTimestamp());
  await startInsert(db, { ...record, id, status, created_at });
  return id;
}

export interface TokenTransferTx extends Omit<SentTx, 'value' | 'ext'> {
  /** In whole tokens, as the user entered it. */
  uiAmount: string;
  /** The sender's transaction count that an EVM transfer uses up. */
  nonce?: number;
  token: Pick<
    TokenRow,
    'id' | 'network' | 'name' | 'address' | 'decimals' | 'symbol' | 'is_native'
  >;
}

export function insertTokenTransferTx({
  uiAmount,
  nonce,
  token,
  ...sent
}: TokenTransferTx): Promise<string> {
  const { id, network, name, address, decimals, symbol, is_native } = token;
  return insertPendingLocalTx({
    ...sent,
    value: is_native ? uiAmount : '0',
    ext: {
      token: { id, network, name, address, decimals, symbol, is_native },
      type: 'token_transfer',
      amount: uiAmount,
      source: 'local_transfer',
      ...(nonce !== undefined && { nonce }),
    },
  });
}

export interface TxConfirmationUpdate {
  /** As it was stored: letter case counts. */
  txHash: string;
  status: TxStatus;
  /** In the smallest unit of the network's coin. */
  fee?: bigint;
  blockNumber?: bigint | string;
}

export function updateTxConfirmationByHash(update: TxConfirmationUpdate): Promise<void> {
  const { txHash, status, fee, blockNumber } = update;
  const block_timestamp = nowTimestamp();
  return inTransaction(async (tx) => {
    for (const row of await tx.select().from(txs).where(eq(txs.tx_hash, txHash))) {
      // Whoever waited in vain knows less than who saw the end meanwhile, as of a cancelled payment.
      const isEnded = row.status === TxStatus.SUCCESS || row.status === TxStatus.FAILED;
      if (status === TxStatus.TIMEOUT && isEnded) continue;
      const end = { status, fee: fee?.toString() ?? row.fee, block_timestamp };
      // Rows of one hash can differ, so each keeps what it holds itself.
      const ext = mergeConfirmationExt(row.ext, blockNumber);
      await tx
        .update(txs)
        .set({ ...end, ext })
        .where(eq(txs.id, row.id));
    }
  });
}

/** Takes over what a history service knows of a stored transaction. */
export async function upgradeTxRecordFromApiItem(
  id: string,
  item: Partial<TxRecord>,
): Promise<void> {
  const { from_address, value, block_timestamp, status, to_address, fee, ext } = item;
  const changes = {
    ...(from_address && { from_address }),
    ...(value && { value }),
    ...(block_timestamp && { block_timestamp }),
    ...(status && { status }),
    ...(to_address != null && { to_address }),
    ...(fee != null && { fee }),
    ...(ext && { ext }),
  };
  if (Object.keys(changes).length > 0) await db.update(txs).set(changes).where(eq(txs.id, id));
}

export async function fetchById(id: string): Promise<TxRecord | null> {
  const row = await db.select().from(txs).where(eq(txs.id, id)).get();
  return row ? toTxRecord(row) : null;
}

export async function fetchByTxHash(txHash: string): Promise<TxRecord | null> {
  const row = await db.select().from(txs).where(equalsIgnoringCase(txs.tx_hash, txHash)).get();
  return row ? toTxRecord(row) : null;
}

/** The newest first. */
export async function fetchByWalletAccountId(
  accountId: string,
  network?: Network,
): Promise<TxRecord[]> {
  const rows = await db
    .select()
    .from(txs)
    .where(ofAccount(accountId, network))
    .orderBy(desc(txs.created_at));
  return rows.map(toTxRecord);
}

export async function deleteByWalletAccountId(accountId: string, network?: Network): Promise<void> {
  await db.delete(txs).where(ofAccount(accountId, network));
}

function ofAccount(accountId: string, network: Network | undefined) {
  return and(
    eq(txs.wallet_account_id, accountId),
    network === undefined ? undefined : eq(txs.network, network),
  );
}

export interface RecoveryCandidate {
  /** Both in lower case. */
  txHash: string;
  fromAddress: string;
  /** Once the sender's count is above it, the transaction is over, however it ended. */
  nonce?: number;
}

/** What the address sent and may still wait for a block, the newest first. */
export async function fetchRecoveryCandidateHashes(
  accountId: string,
  network: Network,
  address: string,
): Promise<RecoveryCandidate[]> {
  const nonces = new Map<string, number | undefined>();
  for (const { tx_hash, ext } of await fetchOpenTxs(accountId, network, address)) {
    const txHash = tx_hash.toLowerCase();
    nonces.set(txHash, nonces.get(txHash) ?? ext.nonce);
  }
  const fromAddress = address.toLowerCase();
  return [...nonces].map(([txHash, nonce]) => ({ txHash, fromAddress, nonce }));
}
