/*
 * Finds the paying account through the stored transaction and refreshes its balances on that
 * network. If the row is missing, or its account isn't in the cache, nothing is refreshed and no
 * error is raised.
 */
import type { Network } from '@/config/network';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { fetchByTxHash } from './txRecords';

/** What the sender holds once the block with the transaction is there. */
export async function refreshSenderBalances(network: Network, txHash: string): Promise<void> {
  const record = await fetchByTxHash(txHash);
  const { walletAccounts, tokens } = useWalletCacheStore.getState();
  const sender = walletAccounts.find(({ id }) => id === record?.wallet_account_id);
  if (sender) await batchRefreshAccountBalances(sender, tokens, network);
}
