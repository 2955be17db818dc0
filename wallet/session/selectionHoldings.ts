import { desc, inArray } from 'drizzle-orm';
import { captureError } from '@/api/log/captureError';
import { Network } from '@/config/network';
import { getWalletCacheSnapshot, useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { type WalletTokenRow, walletTokens } from '@/wallet/db/schema';
import { getNetworkAccountNamespace } from '@/wallet/vault/accountNamespaces';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';
import { resolveSelectedAccount, type StoredSelection } from './resolveSelectedAccount';
import { getWalletSessionSnapshot, subscribeWalletSessionSelection } from './walletSession';

/** One network for each kind of account. */
const KINDS = Array.from(
  new Map(
    Object.values(Network).map((network) => [getNetworkAccountNamespace(network), network]),
  ).values(),
);

/** Reads what the selection's account holds, and what those do that take its place on other networks. */
export async function readHoldings(selection: StoredSelection): Promise<WalletTokenRow[]> {
  const accountIds = listAccounts(selection).flat();
  if (accountIds.length === 0) return [];
  const rows = await db
    .select()
    .from(walletTokens)
    .where(inArray(walletTokens.wallet_account_id, accountIds))
    .orderBy(desc(walletTokens.created_at));
  const { walletTokens: known, setWalletTokens } = useWalletCacheStore.getState();
  const others = known.filter((held) => !accountIds.includes(held.wallet_account_id));
  setWalletTokens([...rows, ...others]);
  return rows;
}

/** For an account that is about to be shown: with its holdings there, no page shows it as empty. */
export function prepareHoldings(selection: StoredSelection): void {
  const { walletTokens } = getWalletCacheSnapshot();
  const known = new Set(walletTokens.map((held) => held.wallet_account_id));
  if (listAccounts(selection).every((ids) => ids.some((id) => known.has(id)))) return;
  readHoldings(selection).catch((error) => captureError(error, { context: 'prepare_holdings' }));
}

/** Pages other than the asset home show another account without reading it. */
export function prepareSelectedHoldings(): () => void {
  return subscribeWalletSessionSelection(() => prepareHoldings(getWalletSessionSnapshot()));
}

/** The ids of each account. */
function listAccounts(selection: StoredSelection): string[][] {
  const { wallets, walletAccounts: accounts } = getWalletCacheSnapshot();
  const selected = [selection.selectedNetwork, ...KINDS].flatMap((selectedNetwork) => {
    const input = { ...selection, selectedNetwork, wallets, accounts };
    return resolveSelectedAccount(input).selectedAccount ?? [];
  });
  return [...new Set(selected)].map((account) => getAccountIdentityMemberIds(accounts, account));
}
