/*
 * Narrows the cached tokens to one network and uses that same list for the balances and for the
 * extra prices. A balance read that rejects ends the run before the gas token's price is asked
 * for.
 */
import { Network } from '@/config/network';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { refreshBscCustomTokenPrices } from '../prices/refreshBscCustomTokenPrices';
import { refreshAssetHomeExtraPrices, refreshGasTokenPrice } from '../prices/tokenPrices';

/** Balances, then prices. A price that can't be had fails nothing. */
export async function refreshAssetHome(account: WalletAccountRow, network: Network): Promise<void> {
  // Not awaited, so the caller's refresh doesn't last longer because of these prices.
  if (network === Network.BSC) void refreshBscCustomTokenPrices();
  const tokens = useWalletCacheStore.getState().tokens.filter((token) => token.network === network);
  await batchRefreshAccountBalances(account, tokens, network);
  await refreshGasTokenPrice(network);
  await refreshAssetHomeExtraPrices(tokens, network, 'other');
}
