/*
 * Asks the backend for market prices and gives its loosely typed answer a fixed shape.
 * `getMarketQuotes` posts a list of assets and parses the items one by one, so a failed item stays
 * in the list as failed. `getMarketQuoteBySymbol` sends one asset, chosen by `toQuotedCoin`, and
 * throws where that item has no usable data.
 */
import { isRecord } from '../isRecord';
import { WalletCoreApiError } from './errors';
import { walletCoreRequest } from './request';

export type QuotedAsset =
  { coinId: string } | { symbol: string } | { chainId: string; tokenAddress: string };

/** One answer for each asset asked about, in the same order. */
export interface MarketQuoteItem {
  /**
   * Doesn't vouch for `data`, which may still be null: check both.
   */
  success: boolean;
  /** Each reader checks the fields that it uses. */
  data: Readonly<Record<string, unknown>> | null;
  error: { code: number; message?: string } | null;
}

export async function getMarketQuotes(
  assets: readonly QuotedAsset[],
): Promise<{ items: MarketQuoteItem[] }> {
  const data = await walletCoreRequest('/app/market/quotes', { method: 'POST', body: { assets } });
  if (!isRecord(data) || !Array.isArray(data.items)) {
    throw new Error('MARKET_QUOTES_INVALID_RESPONSE');
  }
  // Unreadable entries become failed items instead of being left out, as callers match answers to
  // assets by position.
  return { items: data.items.map(parseItem) };
}

function parseItem(value: unknown): MarketQuoteItem {
  // Null or a text reads as an empty record and ends as `success: false` with null `data` and
  // `error`.
  const { success, data, error } = isRecord(value) ? value : {};
  const { code, message } = isRecord(error) ? error : {};
  return {
    success: success === true,
    data: isRecord(data) ? data : null,
    error: isRecord(error)
      ? {
          code: typeof code === 'number' ? code : -1,
          message: typeof message === 'string' ? message : undefined,
        }
      : null,
  };
}

/** Symbols that the market source lists under another name. */
const COIN_IDS: ReadonlyMap<string, string> = new Map([
  ['PI', 'pi-network'],
  ['PAXG', 'pax-gold'],
  ['POL', 'polygon-ecosystem-token'],
  ['MPOL', 'polygon-ecosystem-token'],
  ['TBNB', 'binancecoin'],
]);

/** How the market source is asked for a coin. */
export function toQuotedCoin(symbol: string): QuotedAsset {
  // `' pi '` becomes `PI` and is asked for as `pi-network`; a name not in the map is sent as a
  // symbol.
  const name = symbol.trim().toUpperCase();
  const coinId = COIN_IDS.get(name);
  return coinId ? { coinId } : { symbol: name };
}

export async function getMarketQuoteBySymbol(
  symbol: string,
): Promise<Readonly<Record<string, unknown>>> {
  const name = symbol.trim().toUpperCase();
  const { items } = await getMarketQuotes([toQuotedCoin(symbol)]);
  const item = items[0];
  if (item?.success && item.data) return item.data;
  throw new WalletCoreApiError(
    item?.error?.code ?? -1,
    item?.error?.message ?? `Market quote unavailable for ${name}`,
  );
}
