import type { Href } from 'expo-router';
import { getMarudoMiningUrl } from '@/config/activityPages';
import { getEnvConfig } from '@/config/environment';
import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { networkToNetworkId } from '@/config/networkFamilies';
import { inBrowser } from '@/features/dapp-browser/inBrowser';
import {
  BSC_CHAIN_ID,
  isBscCoreIdentity,
  isMarudoIdentity,
  isQorlxIdentity,
} from '@/wallet/cache/bscCoreMarket';

const SWAP_NETWORKS: readonly Network[] = [
  Network.ETHEREUM,
  Network.BSC,
  Network.BASE,
  Network.ARBITRUM,
  Network.POLYGON,
  Network.AVALANCHE,
  Network.SOLANA,
];

const EVM_CONTRACT = /^0x[0-9a-f]{40}$/;
const SOLANA_MINT = /^[1-9A-HJ-NP-Za-km-z]{32,44}$/;
/** Some services write a network's own coin as such a contract. */
const NATIVE_PLACEHOLDER = /^0x(0{40}|e{40})$/;

export function isSwapEntryVisibleForNetwork(network: Network): boolean {
  return (
    getEnvConfig().swapEntryEnabled && SWAP_NETWORKS.includes(network) && isNetworkEnabled(network)
  );
}

export interface SwapToken {
  network: Network;
  tokenAddress: string;
  isNative: boolean;
  symbol: string;
}

/** Where the token is exchanged. The Marudo token has a trade page of its own. */
export function buildSwapTokenHref(token: SwapToken): Href {
  const { network, tokenAddress, isNative } = token;
  if (isQorlxIdentity(network, tokenAddress)) throw new Error('QORLX does not support exchange');
  if (!isNative && isMarudoIdentity(network, tokenAddress)) {
    const query = `view=trade&asset=${tokenAddress.toLowerCase()}`;
    return inBrowser(`${getMarudoMiningUrl()}?${query}`);
  }
  if (network === Network.SOLANA) {
    const contract = isNative ? {} : { contract: tokenAddress };
    return { pathname: '/swap/meme', params: { chain: 'sol', ...contract } };
  }
  const symbol = token.symbol.trim();
  return {
    pathname: '/swap/token',
    params: {
      network,
      ...(isNative ? { isNative: '1' } : { tokenAddress }),
      ...(symbol && { symbol }),
    },
  };
}

/** Where the token's market is shown; null for a token without one. */
export function buildTokenMarketHref(network: Network, address: string): Href | null {
  if (isBscCoreIdentity(network, address)) return null;
  if (network === Network.SOLANA) {
    return SOLANA_MINT.test(address) ? marketHref('sol', address) : null;
  }
  const contract = address.toLowerCase();
  const isListed = EVM_CONTRACT.test(contract) && !NATIVE_PLACEHOLDER.test(contract);
  return networkToNetworkId(network) === BSC_CHAIN_ID && isListed
    ? marketHref('bnb', contract)
    : null;
}

function marketHref(chain: 'bnb' | 'sol', contract: string): Href {
  return { pathname: '/swap/meme', params: { chain, contract } };
}
