/*
 * Fetches one token's quote, then writes it to the token's database row and after that to the
 * cached list. A failed write therefore leaves the cache as it was. Without a quote, or when the
 * stored row no longer matches, nothing is written.
 */
import { eq, sql } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { isBscCoreQuoteUsable } from '@/wallet/cache/bscCoreQuotes';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { toStoredDecimal } from '@/wallet/db/columns';
import { db } from '@/wallet/db/database';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type TokenRow, tokens } from '@/wallet/db/schema';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { fetchBscCoreTokenQuote } from './fetchBscCoreTokenQuote';

/**
 * Stores the token's latest quote beside it, and its price only when the chain proved it: an older
 * price stays stored, and the quote tells whoever shows it that it has expired.
 */
export async function refreshBscCoreTokenQuote(
  tokenId: string,
  network: Network,
  address: string,
): Promise<void> {
  const quote = await fetchBscCoreTokenQuote(network, address);
  if (!quote) return;
  // Id, network and address must all agree, for the stored row as for the cached one.
  const isToken = (row: TokenRow | undefined) =>
    row?.id === tokenId && row.network === network && isSameHex(row.address, address);
  const stored = await db.select().from(tokens).where(eq(tokens.id, tokenId)).get();
  if (!isToken(stored)) return;

  // An unusable quote gives an empty object, so the spreads below leave all three price columns
  // untouched.
  const price = isBscCoreQuoteUsable(quote, network, address)
    ? {
        price_in_usd: toStoredDecimal(quote.priceUSD),
        price_change_24h: null,
        price_updated_at: nowTimestamp(),
      }
    : {};
  const patch = JSON.stringify({ bscCoreQuote: quote });
  await db
    .update(tokens)
    .set({ ...price, ext: sql`json_patch(${tokens.ext}, ${patch})` })
    .where(eq(tokens.id, tokenId));

  // Read after the awaits, so that changes made to the list meanwhile aren't overwritten.
  const cache = useWalletCacheStore.getState();
  cache.setTokens(
    cache.tokens.map((token) =>
      isToken(token) ? { ...token, ...price, ext: { ...token.ext, bscCoreQuote: quote } } : token,
    ),
  );
}
