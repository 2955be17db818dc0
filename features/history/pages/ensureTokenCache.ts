import type { Network } from '@/config/network';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow } from '@/wallet/db/schema';
import {
  createWalletTokenLoader,
  loadAssetTokenCache,
  loadTokenCache,
} from '@/wallet/session/loadTokenCache';

/**
 * The asset home reads which tokens an account has on a network. Whoever opens the history after a
 * reload, or changes the network on that page, comes before it.
 */
export async function ensureTokenCache(
  { id, wallet_id }: WalletAccountRow,
  network: Network,
): Promise<void> {
  if (hasHoldings(id, network)) return;
  const selection = {
    selectedWalletId: wallet_id,
    selectedAccountId: id,
    selectedNetwork: network,
  };
  await loadTokenCache();
  await createWalletTokenLoader(selection)();
  await loadAssetTokenCache();
}

function hasHoldings(accountId: string, network: Network): boolean {
  const { tokens, walletTokens } = getWalletCacheSnapshot();
  const onNetwork = new Set(
    tokens.filter((token) => token.network === network).map((token) => token.id),
  );
  return walletTokens.some(
    (holding) => holding.wallet_account_id === accountId && onNetwork.has(holding.token_id),
  );
}
