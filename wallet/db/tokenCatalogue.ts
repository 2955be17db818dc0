/*
 * Adds tokens to the shared catalogue, finds a network's native coin and stores prices. Both ways
 * of updating prices end in storeTokenPrice, which takes the connection as a parameter so that it
 * can write inside a transaction or outside one.
 */
import { and, asc, eq } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import type { Database } from './createDatabase';
import { db, inTransaction } from './database';
import { newId } from './newId';
import { nowTimestamp } from './nowTimestamp';
import { type NewTokenRow, type TokenRow, tokens } from './schema';

/**
 * The id is left out because insertToken makes it.
 */
export type TokenFields = Omit<NewTokenRow, 'id' | 'created_at'> & { created_at?: number };

/** Gives the new token's id. */
export async function insertToken(fields: TokenFields, connection: Database = db): Promise<string> {
  const id = newId();
  // The order of the spread decides: a created_at among the fields replaces the current time,
  // while the new id comes last and cannot be replaced.
  await connection.insert(tokens).values({ created_at: nowTimestamp(), ...fields, id });
  return id;
}

/** The network's own coin. */
export function fetchGasToken(network: Network): Promise<TokenRow | undefined> {
  return db
    .select()
    .from(tokens)
    .where(and(eq(tokens.network, network), eq(tokens.is_native, 1)))
    .orderBy(asc(tokens.sort))
    .get();
}

/**
 * Does nothing when the network has a native token, so a later call adds no second one. The new
 * row names no sort and gets the default of 100.
 */
export async function initGasToken(network: Network): Promise<void> {
  if (await fetchGasToken(network)) return;
  const { name, symbol, decimals } = NetworkConfigs[network];
  await insertToken({
    network,
    address: NATIVE_TOKEN_ADDRESS,
    name,
    symbol,
    decimals,
    is_native: 1,
  });
}

/** In USD, and the change of the last 24 hours in percent. */
export interface TokenPrice {
  /**
   * Null is written too and clears a price stored before.
   */
  price: string | null;
  change24h: string | null;
}

/** The time is in whole seconds; now when left out or 0. */
export async function updateTokenPrice(
  tokenId: string,
  price: string | null,
  change24h: string | null,
  time?: number,
): Promise<void> {
  await storeTokenPrice(db, tokenId, { price, change24h }, time || nowTimestamp());
}

/** By token id. */
export function updateTokenPrices(
  prices: ReadonlyMap<string, TokenPrice>,
  time: number,
): Promise<void> {
  // The writes go through tx, so they succeed or fail together. An empty map changes nothing.
  return inTransaction(async (tx) => {
    for (const [tokenId, price] of prices) await storeTokenPrice(tx, tokenId, price, time);
  });
}

/**
 * Replaces price, change and time together. An id that is not in the catalogue matches no row, and
 * no error is raised.
 */
async function storeTokenPrice(
  connection: Database,
  tokenId: string,
  { price, change24h }: TokenPrice,
  time: number,
): Promise<void> {
  await connection
    .update(tokens)
    .set({ price_in_usd: price, price_change_24h: change24h, price_updated_at: time })
    .where(eq(tokens.id, tokenId));
}
