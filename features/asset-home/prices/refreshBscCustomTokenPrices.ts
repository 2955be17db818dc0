/*
 * Finds the shown BSC tokens that didn't come from the defaults, asks the market for their prices
 * in batches, and stores those that changed, in the database first and then in the cache. Callers
 * that arrive during a run get that run's promise. Tokens are looked up again after each request,
 * because the cache may have moved on.
 */
import { Network } from '@/config/network';
import { BSC_CHAIN_ID, isBscCoreIdentity } from '@/wallet/cache/bscCoreMarket';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type { TokenRow } from '@/wallet/db/schema';
import { type TokenPrice, updateTokenPrices } from '@/wallet/db/tokenCatalogue';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { captureUnexpectedPriceError } from './captureUnexpectedPriceError';
import { fetchContractTokenPrices } from './marketPrices';
import type { PriceQuote } from './priceQuote';

const ADDRESSES_PER_REQUEST = 100;

/**
 * Set while a run is under way, and shared by its callers.
 */
let running: Promise<void> | undefined;

/** Prices the tokens that the user added on BSC. One run at a time serves everyone. */
export function refreshBscCustomTokenPrices(): Promise<void> {
  running ??= refresh()
    .catch((error) =>
      captureUnexpectedPriceError(error, { context: 'refresh_bsc_custom_token_prices' }),
    )
    .finally(() => {
      // Cleared after a failure too; otherwise each later call would get the old, settled promise.
      running = undefined;
    });
  return running;
}

async function refresh(): Promise<void> {
  const tokenIds = selectPricedTokens();
  const addresses = [...tokenIds.keys()];
  // 250 addresses make slices of 100, 100 and 50. Each is stored before the next is requested, so
  // a later failure doesn't lose the earlier prices.
  for (let start = 0; start < addresses.length; start += ADDRESSES_PER_REQUEST) {
    const slice = addresses.slice(start, start + ADDRESSES_PER_REQUEST);
    await storePrices(tokenIds, await fetchContractTokenPrices(String(BSC_CHAIN_ID), slice));
  }
}

/** Token ids by address. */
function selectPricedTokens(): Map<string, string> {
  const { tokens, assetTokens } = useWalletCacheStore.getState();
  const shown = new Set(
    assetTokens
      .filter(({ network, visible, source }) => {
        return network === Network.BSC && visible && source !== 'default';
      })
      .map(({ token_id }) => token_id),
  );
  // Keyed by normalized address, the form `storePrices` compares with; if two tokens share one,
  // the later id wins.
  const ids = new Map<string, string>();
  for (const token of tokens) {
    const address = normalizeTokenContractAddress(token.address);
    const isPriced =
      token.network === Network.BSC &&
      shown.has(token.id) &&
      !token.is_native &&
      !token.is_stable_coin &&
      !isBscCoreIdentity(token.network, token.address);
    if (isPriced && address) ids.set(address, token.id);
  }
  return ids;
}

async function storePrices(
  tokenIds: ReadonlyMap<string, string>,
  quotes: ReadonlyMap<string, PriceQuote>,
): Promise<void> {
  const { queryTokenById } = useWalletCacheStore.getState();
  const changed = new Map<string, TokenPrice>();
  for (const [address, quote] of quotes) {
    const token = queryTokenById(tokenIds.get(address) ?? '');
    if (token && isStillAt(token, address) && isNews(token, quote)) {
      changed.set(token.id, { price: quote.price, change24h: quote.change });
    }
  }
  // Without a change neither database nor cache is touched, and the stored time stays too.
  if (changed.size === 0) return;
  const time = nowTimestamp();
  await updateTokenPrices(changed, time);
  useWalletCacheStore.getState().updateTokenPrices(changed, time);
}

/** The token may have changed while the market was asked. */
function isStillAt(token: TokenRow, address: string): boolean {
  return token.network === Network.BSC && normalizeTokenContractAddress(token.address) === address;
}

function isNews(token: TokenRow, quote: PriceQuote): boolean {
  // A stored null change counts as "", the form a quote uses when the market gives none.
  return token.price_in_usd !== quote.price || (token.price_change_24h ?? '') !== quote.change;
}
