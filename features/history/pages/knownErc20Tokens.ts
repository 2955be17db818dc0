import type { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow } from '@/wallet/db/schema';
import { toEvmAddress } from './toEvmAddress';

export type KnownErc20Token = Pick<TokenRow, 'id' | 'symbol' | 'decimals'>;

/** By the contract in lower case. */
export type KnownErc20Tokens = ReadonlyMap<string, KnownErc20Token>;

/** The wallet's own token table for the chain, which may go by more than one network name. */
export function buildKnownErc20TokenMap(network: Network): KnownErc20Tokens {
  const chainId = networkToNetworkId(network);
  const known = new Map<string, KnownErc20Token>();
  for (const token of useWalletCacheStore.getState().tokens) {
    const contract = toEvmAddress(token.address);
    if (!contract || token.is_native || networkToNetworkId(token.network) !== chainId) continue;
    if (!known.has(contract)) known.set(contract, token);
  }
  return known;
}
