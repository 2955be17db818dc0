/*
 * Refreshes a single balance, after an optional wait, and writes it to the database before the
 * cache, with the same time for both. A read or write that fails throws before the cache is
 * touched.
 */
import { delay } from '@/platform/clock/delay';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import { updateBalanceByAccountAndToken } from '@/wallet/db/walletTokens';
import { loadChainBalances } from './chainBalances';
import type { TokenBalance } from './tokenBalance';

/** Reads and stores one balance; gives nothing where the token has none to read. */
export async function updateTokenBalance(
  token: TokenRow,
  account: WalletAccountRow,
  delaySeconds = 0,
): Promise<TokenBalance | undefined> {
  if (delaySeconds > 0) await delay(delaySeconds * 1000);
  const chain = await loadChainBalances(token.network);
  const balance = await chain?.readBalance(token, account.address);
  // Also covers a network without a loader. A zero balance is still an object, so it passes and
  // gets stored.
  if (!balance) return undefined;
  const time = nowTimestamp();
  await updateBalanceByAccountAndToken(account.id, token.id, balance.uiBalance, time);
  useWalletCacheStore.getState().updateBalance(account.id, token.id, balance.uiBalance, time);
  return balance;
}
