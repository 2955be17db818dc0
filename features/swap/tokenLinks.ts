import { getMarudoMiningUrl } from '@/config/activityPages';
import { getEnvConfig } from '@/config/environment';
import { Network } from '@/config/network';
import { getDefaultEnabledNetwork, isNetworkEnabled } from '@/config/networkConfigs';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { isMarudoIdentity, isQorlxIdentity } from '@/wallet/cache/bscCoreMarket';
import { buildMarketHref } from './rules/marketLinks';
import { buildTokenMarketAsset } from './rules/memeAsset';

const SWAP_NETWORKS: readonly Network[] = [
  Network.ETHEREUM,
  Network.BSC,
  Network.BASE,
  Network.ARBITRUM,
  Network.POLYGON,
  Network.AVALANCHE,
  Network.SOLANA,
];

export function supportsSwapNetwork(network: Network): boolean {
  return SWAP_NETWORKS.includes(network) && isNetworkEnabled(network);
}

/** Without a network: whether the app offers swaps at all. */
export function isSwapEntryVisibleForNetwork(network?: Network | null): boolean {
  return getEnvConfig().swapEntryEnabled && (!network || supportsSwapNetwork(network));
}

/** BSC always has the entry, even where the app offers no other swaps. */
export function isSwapHomeEntryVisibleForNetwork(network?: Network | null): boolean {
  const shown = network ?? getDefaultEnabledNetwork();
  return shown === Network.BSC || isSwapEntryVisibleForNetwork(network);
}

export function buildSwapHomeHref({ network }: { network?: Network | null } = {}): string {
  if (network === Network.SOLANA) return buildPath('/swap/meme', { chain: 'sol' });
  return buildPath('/swap', { network: network ?? '' });
}

export interface ExchangedToken {
  network: Network;
  tokenAddress: string;
  isNative: boolean;
  symbol: string;
}

/** Where the token is exchanged. The Marudo token has a trade page of its own. */
export function buildSwapTokenHref(token: ExchangedToken): string {
  const { network, tokenAddress, isNative, symbol } = token;
  if (isQorlxIdentity(network, tokenAddress)) throw new Error('QORLX does not support exchange');
  if (!isNative && isMarudoIdentity(network, tokenAddress)) {
    const query = { view: 'trade', asset: tokenAddress.toLowerCase() };
    return inBrowser(buildPath(getMarudoMiningUrl(), query));
  }
  const contract = isNative ? '' : tokenAddress;
  if (network === Network.SOLANA) return buildPath('/swap/meme', { chain: 'sol', contract });
  return buildPath('/swap/token', {
    network,
    isNative: isNative ? '1' : '',
    tokenAddress: contract,
    symbol: symbol.trim(),
  });
}

/** Where the token's market is shown; null for a token without one. */
export function buildTokenMarketHref(network?: Network | null, address?: string | null) {
  const asset = buildTokenMarketAsset(network, address);
  return asset && buildMarketHref(asset);
}

/** Empty parameters are left out. */
function buildPath(path: string, parameters: Record<string, string>): string {
  const given = Object.entries(parameters).filter(([, value]) => value !== '');
  return given.length > 0 ? `${path}?${new URLSearchParams(given)}` : path;
}
