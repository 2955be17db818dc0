/*
 * Asks the wallet core for the public Marudo price, renames its `priceAt` to `observedAt`, and
 * hands the result on only after a check against BSC and the Marudo market entry.
 */
import { isRecord } from '@/api/isRecord';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { getAppApiBaseUrl } from '@/config/environment';
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { isMarudoMarketReferenceUsable } from '@/wallet/cache/bscCoreQuotes';
import type { TokenMarketReference } from '@/wallet/cache/bscCoreTypes';

/** What the Marudo service says its token costs; null for an old price or another token's. */
export async function readMarudoMarketReference(
  baseUrl: string,
): Promise<TokenMarketReference | null> {
  const price = await walletCoreRequest('/marudo/public/prices', { baseUrl });
  // The app's base URL can change while the request runs, so an answer from the former one is
  // dropped.
  if (getAppApiBaseUrl() !== baseUrl || !isRecord(price) || price.available !== true) return null;
  const { chainId, tokenAddress, priceUSD, priceAt: observedAt } = price;
  const reference = { chainId, tokenAddress, priceUSD, observedAt };
  const isUsable = isMarudoMarketReferenceUsable(reference, Network.BSC, BSC_CORE_MARKET.marudo);
  return isUsable ? reference : null;
}
