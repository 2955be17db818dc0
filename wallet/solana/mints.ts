/*
 * Fetches mint accounts and tells from their owner which token program they belong to. There are
 * three outcomes, Token-2022, classic or neither, and the caller decides whether neither is an
 * error. Decimals are decoded from the account's bytes.
 */
import { TOKEN_2022_PROGRAM_ID, TOKEN_PROGRAM_ID, unpackMint } from '@solana/spl-token';
import { type AccountInfo, PublicKey } from '@solana/web3.js';
import { devError } from '@/api/log/developmentLog';
import type { SolanaClient } from './client';

interface MintQuery {
  client: SolanaClient;
  mintAddress: string;
}

export interface MintAccountInfo {
  mintAccount: AccountInfo<Buffer>;
  /** Absent when neither token program owns the account. */
  isToken2022?: boolean;
}

export interface SplInfo {
  address: string;
  decimals: number;
  is_native: 0;
  is_stable_coin: 0;
  icon: null;
}

export async function getMintAccountInfo(query: MintQuery): Promise<MintAccountInfo> {
  const mintAccount = await query.client.getAccountInfo(new PublicKey(query.mintAddress));
  if (!mintAccount) throw new Error('Mint account not found');
  const { owner } = mintAccount;
  if (owner.equals(TOKEN_2022_PROGRAM_ID)) return { mintAccount, isToken2022: true };
  // For an unknown owner the property is left out, not set to false, so that callers can apply a
  // default or reject.
  return owner.equals(TOKEN_PROGRAM_ID) ? { mintAccount, isToken2022: false } : { mintAccount };
}

/** Rejects for a mint of neither token program: nobody knows how to move such tokens. */
export async function isToken2022Mint(query: MintQuery): Promise<boolean> {
  const { isToken2022 } = await getMintAccountInfo(query);
  if (isToken2022 === undefined) throw new Error('Unknown mint account owner');
  return isToken2022;
}

export function tokenProgram(isToken2022: boolean): PublicKey {
  return isToken2022 ? TOKEN_2022_PROGRAM_ID : TOKEN_PROGRAM_ID;
}

export async function getSPLDecimals({ client, mintAddress }: MintQuery): Promise<number> {
  const mint = new PublicKey(mintAddress);
  const account = await client.getAccountInfo(mint);
  // Passing the account's own owner lets one call decode the mints of both programs; by default
  // the library expects the classic one. A missing account throws.
  return unpackMint(mint, account, account?.owner).decimals;
}

export async function getSPLInfo(query: {
  client: SolanaClient;
  address: string;
}): Promise<SplInfo | null> {
  const { client, address } = query;
  // An invalid address, a missing account and a failed request all end as null here, with the
  // cause only in the log.
  try {
    const decimals = await getSPLDecimals({ client, mintAddress: address });
    return { address, decimals, is_native: 0, is_stable_coin: 0, icon: null };
  } catch (error) {
    devError('Error fetching SPL token info:', error);
    return null;
  }
}
