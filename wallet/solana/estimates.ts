/*
 * Asks a node what a transfer will cost before anyone pays it: compute units through a simulation,
 * and lamports of rent for accounts. The unit estimates use the builders that real payments use
 * and hand the unsigned result to one shared simulation, which throws when it gets no usable
 * count. The rent estimates log a failed rent query and return a fallback instead.
 */
import { ACCOUNT_SIZE } from '@solana/spl-token';
import type { VersionedTransaction } from '@solana/web3.js';
import { isRecord } from '@/api/isRecord';
import { devError } from '@/api/log/developmentLog';
import { tokenAccountAddress } from './balances';
import { createSolanaClient, type SolanaClient } from './client';
import { getMintAccountInfo } from './mints';
import {
  buildTransferSolTransaction,
  buildTransferSplTransaction,
  type ComputeBudget,
} from './transactions';

/**
 * In lamports; used when the node can't give the minimum for an account without data.
 */
const EMPTY_ACCOUNT_RENT = 890_880;
/** The payment will carry a limit and a price, which take units too. The limit is the chain's own. */
const FULL_BUDGET: ComputeBudget = { computeUnitLimit: 1_400_000n, computeUnitPrice: 1n };

interface SolEstimate {
  fromAddress: string;
  toAddress: string;
  uiAmount: string;
  isMainnet?: boolean;
}

export async function estimateTransferSolComputeUnits(transfer: SolEstimate): Promise<bigint> {
  const client = createSolanaClient(transfer.isMainnet);
  // The full budget is spread after the transfer, so it wins over a limit or price that the passed
  // object happens to carry.
  return simulate(
    client,
    await buildTransferSolTransaction({ ...transfer, ...FULL_BUDGET, client }),
  );
}

export async function estimateTransferSplComputeUnits(
  transfer: SolEstimate & { mintAddress: string; decimals: number },
): Promise<bigint> {
  const client = createSolanaClient(transfer.isMainnet);
  return simulate(
    client,
    await buildTransferSplTransaction({ ...transfer, ...FULL_BUDGET, client }),
  );
}

export async function estimateSolAccountRentExemptLamports(query: {
  client: SolanaClient;
}): Promise<number> {
  try {
    return await query.client.getMinimumBalanceForRentExemption(0);
  } catch (error) {
    devError('Error fetching system account rent-exempt minimum:', error);
    return EMPTY_ACCOUNT_RENT;
  }
}

/** What a transfer costs its sender when the recipient has no account for the token yet. */
export async function estimateAtaCreationRentLamports(query: {
  client: SolanaClient;
  ownerAddress: string;
  mintAddress: string;
  isToken2022?: boolean;
}): Promise<number> {
  const { client, ownerAddress, mintAddress } = query;
  // The mint is fetched only when the caller doesn't name the program. A mint of neither program
  // counts as classic here.
  const isToken2022 = query.isToken2022 ?? (await getMintAccountInfo(query)).isToken2022 ?? false;
  const address = tokenAccountAddress(mintAddress, ownerAddress, isToken2022);
  // Stands outside the try, so a failed lookup rejects and isn't taken for an existing account.
  if (await client.getAccountInfo(address)) return 0;
  try {
    return await client.getMinimumBalanceForRentExemption(ACCOUNT_SIZE);
  } catch (error) {
    devError('Error fetching ATA rent-exempt minimum:', error);
    return 0;
  }
}

async function simulate(client: SolanaClient, transaction: VersionedTransaction): Promise<bigint> {
  // The node puts in a blockhash of its own, so the estimate doesn't depend on the age of the
  // built one.
  const { value } = await client.simulateTransaction(transaction, { replaceRecentBlockhash: true });
  const hasFailed = Boolean(value.err) && !isTooLittleToOpenAccount(value.err);
  // Compared with undefined, so a count of 0 would be a valid result.
  if (hasFailed || value.unitsConsumed === undefined) throw new Error('SOLANA_SIMULATION_FAILED');
  return BigInt(value.unitsConsumed);
}

/** Estimates pay the smallest amount. That can't open a recipient's account, but takes the same units. */
function isTooLittleToOpenAccount(failure: unknown): boolean {
  return isRecord(failure) && 'InsufficientFundsForRent' in failure;
}
