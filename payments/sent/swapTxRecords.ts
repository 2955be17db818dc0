/*
 * Stores swaps made in the app as rows of the general transaction table, told apart by a mark in
 * `ext`. A swap is first written as pending with its tokens and amounts; the confirmation later
 * finds it by hash and adds status, fee and block. Both writers look up and write within one
 * transaction, and both leave stored amounts alone where none are given.
 */
import { and, eq } from 'drizzle-orm';
import type { TxStatus } from '@/config/network';
import { inTransaction } from '@/wallet/db/database';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type TxRow, txs } from '@/wallet/db/schema';
import { equalsIgnoringCase } from './equalsIgnoringCase';
import { insertPendingLocalTx, type SentTx } from './insertPendingLocalTx';
import { mergeConfirmationExt } from './mergeConfirmationExt';

export interface SwapTxToken {
  symbol: string;
  address: string;
  decimals: number;
  isNative: boolean;
}

interface SwapAmounts {
  /** In whole tokens. */
  sourceAmount: string;
  destinationAmount: string;
  /** In base units. */
  sourceUnits?: string;
  destinationUnits?: string;
}

export interface LocalSwapTx extends Omit<SentTx, 'value' | 'ext'>, SwapAmounts {
  wallet_account_id: string;
  sourceToken: SwapTxToken;
  destinationToken: SwapTxToken;
  /** The transaction count that the swap uses up. */
  nonce?: number;
}

/** One record for each account, network and hash. Gives the row's id. */
export function upsertLocalSwapTx(swap: LocalSwapTx): Promise<string> {
  const { wallet_id, wallet_account_id, tx_hash, network, from_address, to_address } = swap;
  // The row's value is the source amount in whole tokens, here and in the confirmation.
  const value = swap.sourceAmount;
  const ext = describeSwap(swap);
  return inTransaction(async (tx) => {
    const rows = await tx
      .select()
      .from(txs)
      .where(
        and(
          eq(txs.wallet_account_id, wallet_account_id),
          eq(txs.network, network),
          equalsIgnoringCase(txs.tx_hash, tx_hash),
        ),
      );
    // A row with the same hash that isn't marked as a local swap is left alone, and the swap gets
    // a row of its own.
    const known = rows.find(isLocalSwap);
    if (!known) {
      const sent = { wallet_id, wallet_account_id, tx_hash, network, from_address, to_address };
      // Passing `tx` keeps the insert inside this transaction; the default would be the shared
      // database.
      return insertPendingLocalTx({ ...sent, value, ext }, tx);
    }
    // Status, fee and creation time stay out of the update, so repeating the call doesn't turn a
    // confirmed swap back to pending. New `ext` fields win, and others, such as the noted block,
    // survive.
    await tx
      .update(txs)
      .set({ from_address, to_address, value, ext: { ...known.ext, ...ext } })
      .where(eq(txs.id, known.id));
    return known.id;
  });
}

/**
 * The nonce is left out when unknown, since an undefined one would overwrite the stored one in the
 * merge.
 */
function describeSwap({ sourceToken, destinationToken, nonce, ...swap }: LocalSwapTx) {
  return {
    type: 'swap',
    source: 'local_swap',
    ...(nonce !== undefined && { nonce }),
    sourceSymbol: sourceToken.symbol,
    sourceTokenAddress: sourceToken.address,
    sourceDecimals: sourceToken.decimals,
    sourceIsNative: sourceToken.isNative,
    destinationSymbol: destinationToken.symbol,
    destinationTokenAddress: destinationToken.address,
    destinationDecimals: destinationToken.decimals,
    destinationIsNative: destinationToken.isNative,
    ...givenAmounts(swap),
    token: {
      symbol: sourceToken.symbol,
      address: sourceToken.address,
      decimals: sourceToken.decimals,
      is_native: sourceToken.isNative ? 1 : 0,
    },
  };
}

/**
 * Fields left out keep what is stored, except the block time.
 */
export interface LocalSwapConfirmation extends Partial<SwapAmounts> {
  txHash: string;
  /** The transaction that was mined in its place. */
  minedHash?: string;
  walletAccountId?: string;
  status: TxStatus;
  /** In the smallest unit of the network's coin. */
  fee?: bigint;
  blockNumber?: bigint | string;
  /** In seconds; now when left out or 0. */
  blockTimestamp?: number;
}

/**
 * Does nothing when no row has the hash. Without an account id, rows of all accounts are
 * considered.
 */
export function updateLocalSwapConfirmationByHash(update: LocalSwapConfirmation): Promise<void> {
  const { txHash, walletAccountId, status, fee, blockNumber, blockTimestamp } = update;
  return inTransaction(async (tx) => {
    const rows = await tx
      .select()
      .from(txs)
      .where(
        and(
          equalsIgnoringCase(txs.tx_hash, txHash),
          walletAccountId === undefined ? undefined : eq(txs.wallet_account_id, walletAccountId),
        ),
      );
    // Prefers the row marked as a swap, but settles for another one with this hash.
    const row = rows.find(isLocalSwap) ?? rows[0];
    if (!row) return;
    // With a mined hash the row moves to it and is no longer found under the old one. A fee of 0n
    // is stored as '0', because only a missing fee falls back to the stored one.
    await tx
      .update(txs)
      .set({
        tx_hash: update.minedHash ?? row.tx_hash,
        status,
        value: update.sourceAmount ?? row.value,
        fee: fee?.toString() ?? row.fee,
        block_timestamp: blockTimestamp || nowTimestamp(),
        ext: { ...mergeConfirmationExt(row.ext, blockNumber), ...givenAmounts(update) },
      })
      .where(eq(txs.id, row.id));
  });
}

/**
 * Relies on the mark that describeSwap writes; the two must change together.
 */
function isLocalSwap({ ext }: TxRow): boolean {
  return ext.source === 'local_swap';
}

/** An amount that isn't given must not hide the stored one. */
function givenAmounts(swap: Partial<SwapAmounts>): Partial<SwapAmounts> {
  const { sourceAmount, destinationAmount, sourceUnits, destinationUnits } = swap;
  return {
    ...(sourceAmount !== undefined && { sourceAmount }),
    ...(destinationAmount !== undefined && { destinationAmount }),
    ...(sourceUnits !== undefined && { sourceUnits }),
    ...(destinationUnits !== undefined && { destinationUnits }),
  };
}
