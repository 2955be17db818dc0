import {
  getMarketQuoteBySymbol,
  getMarketQuotes,
  toQuotedCoin,
} from '@/api/wallet-core/marketQuotes';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { type PriceQuote, toQuote } from './priceQuote';

export async function fetchTokenPriceBySymbol(symbol: string): Promise<PriceQuote> {
  const name = symbol.trim().toUpperCase();
  const { usdPrice, usdChange24h } = await getMarketQuoteBySymbol(name);
  const quote = toQuote(usdPrice, usdChange24h);
  if (!quote) throw new Error(`Invalid token price data for ${name}`);
  return quote;
}

/** With one request. By symbol; coins without a price are left out. */
export async function fetchCoinPrices(
  symbols: readonly string[],
): Promise<Map<string, PriceQuote>> {
  const { items } = await getMarketQuotes(symbols.map(toQuotedCoin));
  return new Map(
    symbols.flatMap((symbol, index) => {
      const data = items[index]?.data;
      const quote = data && toQuote(data.usdPrice, data.usdChange24h);
      return quote ? [[symbol, quote]] : [];
    }),
  );
}

/** With one request. By address in lower case; tokens without a price are left out. */
export async function fetchContractTokenPrices(
  chainId: string,
  addresses: readonly string[],
): Promise<Map<string, PriceQuote>> {
  const prices = new Map<string, PriceQuote>();
  const asked = new Set(addresses.map(normalizeTokenContractAddress).filter(isEvmAddress));
  if (asked.size === 0) return prices;
  const assets = [...asked].map((tokenAddress) => ({ chainId, tokenAddress }));
  const { items } = await getMarketQuotes(assets);
  for (const { success, data } of items) {
    // Matched by what an answer says of itself: its place in the list could be another token's.
    if (!success || data?.assetType !== 'token' || data.chainId !== chainId) continue;
    const address =
      typeof data.tokenAddress === 'string'
        ? normalizeTokenContractAddress(data.tokenAddress)
        : null;
    const quote = toQuote(data.usdPrice, data.usdChange24h);
    if (address && quote && asked.has(address) && !prices.has(address)) prices.set(address, quote);
  }
  return prices;
}

function isEvmAddress(address: string | null): address is string {
  return address !== null && /^0x[0-9a-f]{40}$/.test(address);
}
