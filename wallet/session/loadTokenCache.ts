/*
 * Copies tokens, asset tokens and holdings from the database into the cache that screens read.
 * Holdings depend on the selection: the loader first adds rows that the selected account lacks,
 * then reads them, so wallets and accounts should be cached beforehand.
 */
import { asc } from 'drizzle-orm';
import { devWarn } from '@/api/log/developmentLog';
import { getWalletCacheSnapshot, useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { isMissingTable } from '@/wallet/db/isMissingTable';
import {
  type AssetTokenRow,
  assetTokens,
  type TokenRow,
  tokens,
  type WalletTokenRow,
} from '@/wallet/db/schema';
import { ensureWalletTokensForAssetTokens } from '@/wallet/db/walletTokens';
import { resolveSelectedAccount, type StoredSelection } from './resolveSelectedAccount';
import { readHoldings } from './selectionHoldings';

export async function loadTokenCache(): Promise<TokenRow[]> {
  const rows = await db.select().from(tokens).orderBy(asc(tokens.sort));
  useWalletCacheStore.getState().setTokens(rows);
  return rows;
}

/** Before the first migration there is no table, and nothing to list. */
export async function loadAssetTokenCache(): Promise<AssetTokenRow[]> {
  try {
    const rows = await db.select().from(assetTokens).orderBy(asc(assetTokens.sort));
    useWalletCacheStore.getState().setAssetTokens(rows);
    return rows;
  } catch (error) {
    // A missing table leaves the cache as it was; other errors reach the caller.
    if (isMissingTable(error)) return [];
    throw error;
  }
}

/** Loads the holdings of the selected account, which first gets what its network shows. */
export function createWalletTokenLoader(selection: StoredSelection) {
  // The load that callers can still join. Calls made while missing rows are being added share one
  // promise.
  let waiting: Promise<WalletTokenRow[]> | null = null;

  const load = async () => {
    // Has to finish before the read, or new rows would be absent from it. It catches its own
    // errors, so a failure there cannot leave a rejected promise in waiting.
    await addMissingHoldings(selection);
    // Who asks from here on may have written something that this read no longer sees.
    waiting = null;
    return readHoldings(selection);
  };
  return (): Promise<WalletTokenRow[]> => {
    waiting ??= load();
    return waiting;
  };
}

async function addMissingHoldings(selection: StoredSelection): Promise<void> {
  try {
    const { wallets, walletAccounts: accounts } = getWalletCacheSnapshot();
    const { selectedAccount } = resolveSelectedAccount({ ...selection, wallets, accounts });
    // Without an account or a network there is nothing to add, but the read still follows.
    if (!selectedAccount || !selection.selectedNetwork) return;
    const { wallet_id, id } = selectedAccount;
    await ensureWalletTokensForAssetTokens(wallet_id, id, selection.selectedNetwork);
  } catch (error) {
    // Existing holdings can be shown without the additions, so a failure is only logged.
    devWarn('Failed to ensure wallet tokens for asset tokens', error);
  }
}
