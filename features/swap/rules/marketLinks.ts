import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { networkToNetworkId } from '@/config/networkFamilies';
import { BSC_CHAIN_ID, BSC_CORE_MARKET, isBscCoreIdentity } from '@/wallet/cache/bscCoreMarket';
import { buildTokenMarketAsset, type MemeAsset } from './memeAsset';

/** BSC's coin is shown by the market of its wrapped token. */
export function buildSwapLegMarketHref(network: Network, address: string, isNative: boolean) {
  if (!isNative) {
    const asset = buildTokenMarketAsset(network, address);
    return asset && buildMarketHref(asset);
  }
  if (networkToNetworkId(network) !== BSC_CHAIN_ID) return null;
  const { wbnb } = BSC_CORE_MARKET;
  return buildMarketHref({ chain: 'bnb', contract: wbnb, reference: 'native' });
}

export function buildMarketHref(asset: MemeAsset & { reference?: 'native' }) {
  return { pathname: '/swap/meme', params: { ...asset } } as const;
}

/** Where a token of the market is bought or sold; null for one that can't be traded here. */
export function buildMemeTradeHref({ chain, contract }: MemeAsset, side: 'buy' | 'sell') {
  const network = Network.BSC;
  const isTradable =
    chain === 'bnb' && isNetworkEnabled(network) && !isBscCoreIdentity(network, contract);
  if (!isTradable) return null;
  return { pathname: '/swap/token', params: { network, tokenAddress: contract, side } } as const;
}
