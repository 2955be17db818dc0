/*
 * Reads SOL and token balances as an exact amount with its decimal text. Tokens lie in an account
 * whose address is derived from owner, mint and token program, so the program has to be known
 * before the balance can be asked for. The batch learns it for all new mints in one request and
 * remembers it; the single query takes it from the caller or looks it up.
 */
import { type Account, getAssociatedTokenAddressSync, unpackAccount } from '@solana/spl-token';
import { type AccountInfo, PublicKey } from '@solana/web3.js';
import BigNumber from 'bignumber.js';
import type { ChainBalance } from '@/wallet/chainRecords';
import { createSolanaClient, type SolanaClient } from './client';
import { getMintAccountInfo, getSPLDecimals, tokenProgram } from './mints';

export const SOL_DECIMALS = 9;

export interface SplBalanceItem {
  /**
   * Chosen by the caller, who finds the balance by it; of two items with the same key, the last
   * one wins.
   */
  key: string;
  mintAddress: string;
  decimals: number;
}

/** Whether a mint belongs to Token-2022: a mint never changes its program. */
const knownMints = new Map<string, boolean>();

export async function getSOLBalance(query: {
  address: string;
  isMainnet?: boolean;
}): Promise<ChainBalance> {
  const client = createSolanaClient(query.isMainnet);
  const lamports = await client.getBalance(new PublicKey(query.address));
  return toChainBalance(BigInt(lamports), SOL_DECIMALS);
}

/** Zero without a token account; rejects when the node can't be asked. */
export async function getSPLBalance(query: {
  client: SolanaClient;
  ownerAddress: string;
  mintAddress: string;
  decimals?: number;
  isToken2022?: boolean;
}): Promise<ChainBalance> {
  const { client, mintAddress } = query;
  // Passing both optional values saves the lookups of the mint.
  const isToken2022 = query.isToken2022 ?? (await getMintAccountInfo(query)).isToken2022 ?? false;
  const decimals = query.decimals ?? (await getSPLDecimals({ client, mintAddress }));
  const address = tokenAccountAddress(mintAddress, query.ownerAddress, isToken2022);
  return toChainBalance(readAmount(address, await client.getAccountInfo(address)), decimals);
}

/** At most two requests, whatever the number of tokens; one once the mints are known. */
export async function batchGetSPLBalances(query: {
  client: SolanaClient;
  ownerAddress: string;
  items: readonly SplBalanceItem[];
}): Promise<Map<string, ChainBalance>> {
  const { client, ownerAddress, items } = query;
  if (items.length === 0) return new Map();
  // Has to come first: the wrong program gives another address, and the balance would read as
  // zero.
  await learnMints(client, items);
  const addresses = items.map(({ mintAddress }) =>
    tokenAccountAddress(mintAddress, ownerAddress, knownMints.get(mintAddress) ?? false),
  );
  // Accounts are matched to items by position, so the order of the addresses must stay that of the
  // items.
  const accounts = await client.getMultipleAccountsInfo(addresses);
  return new Map(
    items.map(({ key, decimals }, i) => {
      const address = addresses[i];
      const amount = address ? readAmount(address, accounts[i] ?? null) : 0n;
      return [key, toChainBalance(amount, decimals)];
    }),
  );
}

export function tokenAccountAddress(
  mintAddress: string,
  ownerAddress: string,
  isToken2022: boolean,
): PublicKey {
  const mint = new PublicKey(mintAddress);
  const owner = new PublicKey(ownerAddress);
  // `true` also admits owners off the curve, such as program-derived addresses, which would throw
  // otherwise.
  return getAssociatedTokenAddressSync(mint, owner, true, tokenProgram(isToken2022));
}

async function learnMints(client: SolanaClient, items: readonly SplBalanceItem[]): Promise<void> {
  // A mint that several items share is asked for once.
  const mints = new Set(items.map(({ mintAddress }) => mintAddress));
  const unknown = [...mints].filter((mint) => !knownMints.has(mint));
  if (unknown.length === 0) return;
  const accounts = await client.getMultipleAccountsInfo(unknown.map((mint) => new PublicKey(mint)));
  unknown.forEach((mint, i) => {
    const owner = accounts[i]?.owner;
    // The program owns the mint's account. A mint without an account isn't remembered, so the next
    // batch asks again.
    if (owner) knownMints.set(mint, owner.equals(tokenProgram(true)));
  });
}

/** Null for any other kind of account, and for none. */
export function readTokenAccount(
  address: PublicKey,
  account: AccountInfo<Buffer> | null | undefined,
): Account | null {
  if (!account) return null;
  try {
    // The account's own owner is given as the program, so accounts of both token programs can be
    // read.
    return unpackAccount(address, account, account.owner);
  } catch {
    return null;
  }
}

function readAmount(address: PublicKey, account: AccountInfo<Buffer> | null): bigint {
  return readTokenAccount(address, account)?.amount ?? 0n;
}

function toChainBalance(balance: bigint, decimals: number): ChainBalance {
  // Goes through text to stay exact: 1500000000n with 9 decimals becomes "1.500000000", its
  // trailing zeros kept.
  const uiBalance = new BigNumber(balance.toString()).shiftedBy(-decimals).toFixed(decimals);
  return { balance, decimals, uiBalance };
}
