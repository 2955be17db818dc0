/*
 * Test helpers that build token rows and fill a database with one wallet that holds them.
 * `openWalletWithTokens` goes through three stages in order: empty the database, insert the rows,
 * then load the session caches and select the account. Tests of hooks and screens can then read
 * the session as if the app had started.
 */
import { Network } from '@/config/network';
import { db } from '@/wallet/db/database';
import {
  assetTokens,
  type NewTokenRow,
  type TokenRow,
  tokens,
  walletAccounts,
  wallets,
  walletTokens,
} from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadAssetTokenCache, loadTokenCache } from '@/wallet/session/loadTokenCache';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';

/**
 * Only the id is required. The changes are spread last, so they win over the defaults: `{ id:
 * 'usdt' }` alone gives the symbol "USDT" and the address "0xusdt".
 */
type TokenChanges = Pick<NewTokenRow, 'id'> & Partial<TokenRow>;

/** For tests: a BSC token with 18 decimals. */
export const tokenRow = ({ id, ...changes }: TokenChanges): TokenRow => ({
  id,
  network: Network.BSC,
  address: `0x${id}`,
  name: id,
  symbol: id.toUpperCase(),
  asset_id: null,
  decimals: 18,
  is_native: 0,
  is_stable_coin: 0,
  icon: null,
  sort: 100,
  price_in_usd: null,
  price_change_24h: null,
  price_updated_at: null,
  created_at: 1,
  ext: {},
  ...changes,
});

/** For tests: account "a" of wallet "w" holds these tokens and the asset home lists them. */
export async function openWalletWithTokens(
  rows: readonly TokenRow[],
  network: Network = Network.BSC,
): Promise<void> {
  await resetDatabase();
  await db.insert(wallets).values(walletRow('w'));
  await db.insert(walletAccounts).values(accountRow('w', 'a', { network }));
  // The wallet and account rows exist by now, and each token goes in before the two rows that
  // refer to it. Ids follow from the token, as in "asset-usdt" and "held-usdt", so the same token
  // can't be passed twice.
  for (const token of rows) {
    const place = { token_id: token.id, created_at: 1 };
    await db.insert(tokens).values(token);
    await db
      .insert(assetTokens)
      .values({ ...place, id: `asset-${token.id}`, network: token.network });
    await db
      .insert(walletTokens)
      .values({ ...place, id: `held-${token.id}`, wallet_id: 'w', wallet_account_id: 'a' });
  }
  await loadWalletCache();
  await loadTokenCache();
  await loadAssetTokenCache();
  // `network` sets the account and the selection, while each token keeps its own network. A token
  // of another network is therefore stored but filtered out of the lists for the selected one.
  getWalletSessionActions().setSelectedAccount('w', 'a', network);
}
