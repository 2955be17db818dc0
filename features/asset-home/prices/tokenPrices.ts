/*
 * Prices three groups: a network's own coin, coins that have no price yet, and the extra tokens
 * the app lists. Market quotes all end in `updateTokenPrice`, which writes the database and then
 * the cache, while "bsc-core" tokens go through `refreshBscCoreTokenQuote`. Failed price requests
 * are reported with a context that names the job.
 */
import type { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { DEFAULT_EXTRA_TOKENS, type ExtraToken } from '@/wallet/db/defaultExtraTokens';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type { TokenRow } from '@/wallet/db/schema';
import { fetchGasToken, updateTokenPrice as storeTokenPrice } from '@/wallet/db/tokenCatalogue';
import { captureUnexpectedPriceError } from './captureUnexpectedPriceError';
import { fetchCoinPrices, fetchTokenPriceBySymbol } from './marketPrices';
import type { PriceQuote } from './priceQuote';
import { refreshBscCoreTokenQuote } from './refreshBscCoreTokenQuote';

/** "bsc-core": proven by on-chain evidence; "other": quoted by the market. */
export type ExtraPriceKind = 'bsc-core' | 'other';

/** Prices the network's own coin. */
export async function refreshGasTokenPrice(network: Network): Promise<void> {
  // This lookup stands outside the `try`, so its failure reaches the caller, unlike that of the
  // price request.
  const coin = await fetchGasToken(network);
  if (!coin) return;
  try {
    await updateTokenPrice(coin.id, await fetchTokenPriceBySymbol(coin.symbol));
  } catch (error) {
    captureUnexpectedPriceError(error, { context: 'refresh_gas_token_price', network });
  }
}

/** With one request, for the coins of those networks that never had a price. Never rejects. */
export async function priceNewCoins(networks: readonly Network[]): Promise<void> {
  const coins = useWalletCacheStore
    .getState()
    .tokens.filter(
      ({ is_native, price_in_usd, network }) =>
        is_native && price_in_usd === null && networks.includes(network),
    );
  if (coins.length === 0) return;
  try {
    // Coins of several networks can share a symbol, which is asked for once: ETH, ETH and BNB make
    // two symbols.
    const prices = await fetchCoinPrices([...new Set(coins.map(({ symbol }) => symbol))]);
    for (const { id, symbol } of coins) {
      const quote = prices.get(symbol);
      // A coin without a quote keeps its null price, so the next call picks it up again.
      if (quote) await updateTokenPrice(id, quote);
    }
  } catch (error) {
    captureUnexpectedPriceError(error, { context: 'price_new_coins' });
  }
}

/** Prices the tokens that the app itself lists beyond coins and stablecoins. Never rejects. */
export async function refreshAssetHomeExtraPrices(
  tokens: readonly TokenRow[],
  network: Network,
  kind: ExtraPriceKind,
): Promise<void> {
  // One token after the other; errors are caught per token, so a failure doesn't stop the rest.
  for (const entry of DEFAULT_EXTRA_TOKENS) {
    if (entry.network !== network || extraPriceKind(entry) !== kind) continue;
    const token = findExtraToken(tokens, entry);
    if (token) await refreshExtraTokenPrice(token.id, entry);
  }
}

/** Nothing for a token that nobody prices. */
export function extraPriceKind(entry: ExtraToken): ExtraPriceKind | undefined {
  // A set `priceSource` wins, even when the entry has a `binanceSymbol` too.
  if (entry.priceSource) return entry.priceSource;
  return entry.binanceSymbol ? 'other' : undefined;
}

export function findExtraToken(
  tokens: readonly TokenRow[],
  { network, address }: ExtraToken,
): TokenRow | undefined {
  // Both sides are lowercased, since the same address may be written with different letter case.
  const wanted = address.toLowerCase();
  return tokens.find(
    (token) => token.network === network && token.address.toLowerCase() === wanted,
  );
}

async function refreshExtraTokenPrice(tokenId: string, entry: ExtraToken): Promise<void> {
  const { network, address, binanceSymbol: symbol, priceSource } = entry;
  try {
    if (priceSource === 'bsc-core') await refreshBscCoreTokenQuote(tokenId, network, address);
    else await updateTokenPrice(tokenId, await fetchTokenPriceBySymbol(symbol));
  } catch (error) {
    captureUnexpectedPriceError(error, { context: 'refresh_extra_token_price', symbol });
  }
}

/** A token that left the cache meanwhile is left alone. */
async function updateTokenPrice(tokenId: string, { price, change }: PriceQuote): Promise<void> {
  const cache = useWalletCacheStore.getState();
  // Checked after the quote has arrived, because the token can vanish during the request.
  if (!cache.queryTokenById(tokenId)) return;
  const time = nowTimestamp();
  // The database comes first: if it rejects, the cache keeps the old price and both still agree.
  await storeTokenPrice(tokenId, price, change, time);
  cache.updateTokenPrice(tokenId, price, change, time);
}
