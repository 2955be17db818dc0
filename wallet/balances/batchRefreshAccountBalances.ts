import type { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import { updateBalances } from '@/wallet/db/walletTokens';
import { loadChainBalances } from './chainBalances';

/**
 * Reads and stores what the account holds of the network's tokens. One token that fails does not
 * keep the others from being stored; its error is thrown afterwards.
 */
export async function batchRefreshAccountBalances(
  account: WalletAccountRow,
  tokens: readonly TokenRow[],
  network: Network,
): Promise<void> {
  const ownTokens = tokens.filter((token) => token.network === network);
  if (ownTokens.length === 0) return;
  const chain = await loadChainBalances(network);
  if (!chain) return;
  const reads = await chain.readBalances({ network, address: account.address, tokens: ownTokens });

  const balances = new Map<string, string>();
  const failures: unknown[] = [];
  for (const { token, result } of reads) {
    if (result.status === 'fulfilled') balances.set(token.id, result.value.uiBalance);
    else failures.push(result.reason);
  }
  if (balances.size > 0) {
    const time = nowTimestamp();
    await updateBalances(account.id, balances, time);
    useWalletCacheStore.getState().updateBalances(account.id, balances, time);
  }
  if (failures.length > 0) throw failures[0];
}
