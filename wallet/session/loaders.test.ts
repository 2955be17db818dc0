/*
 * Tests the loaders from database to cache against a real schema. Each test starts with two
 * wallets and three accounts in the database, but the cache store is shared, so tests load or
 * clear what they depend on. Selections go through the session actions, and the hook supplies the
 * loader that belongs to the current one.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { eq } from 'drizzle-orm';
import { Network } from '@/config/network';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { getWalletCacheSnapshot, useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { createWalletToken } from '@/wallet/db/createWalletToken';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets, walletTokens } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadAssetTokenCache } from './loadTokenCache';
import { loadWalletCache } from './loadWalletCache';
import { prepareHoldings } from './selectionHoldings';
import { accountRow, walletRow } from './testing/rows';
import { useReloadTokenCache } from './useReloadTokenCache';
import { getWalletSessionActions } from './walletSession';

const token = { network: Network.BSC, name: 'T', symbol: 'T', decimals: 18, sort: 1 };
const addToken = (address: string, walletId: string, accountId: string) =>
  createWalletToken({ ...token, address }, walletId, accountId);
/**
 * Counts rows in the cache, not in the database, so it shows what a loader has read.
 */
const countHoldings = (accountId: string) =>
  getWalletCacheSnapshot().walletTokens.filter((row) => row.wallet_account_id === accountId).length;

beforeEach(async () => {
  await resetDatabase();
  // Inserted against their sort order, so that an unsorted read would be noticed.
  await db.insert(wallets).values([walletRow('b', { sort: 2 }), walletRow('a', { sort: 1 })]);
  // The accounts twin and first belong to one wallet and share an address, so selecting one can
  // lead to the other.
  await db
    .insert(walletAccounts)
    .values([
      accountRow('a', 'twin', { network: Network.BSC, address: '0x1' }),
      accountRow('a', 'first', { address: '0x1' }),
      accountRow('b', 'second'),
    ]);
});

test('wallets come in their order, and a failed load keeps what was there', async () => {
  const { wallets: loaded } = await loadWalletCache();
  expect(loaded.map(({ id }) => id)).toEqual(['a', 'b']);
  // Takes the tables away, which makes the next load fail.
  resetSqlite();
  await expect(loadWalletCache()).rejects.toThrow('no such table');
  // Compares identity: the cache must still hold the very array of the first load.
  expect(getWalletCacheSnapshot().wallets).toBe(loaded);
});

test('the selected account holds what its network shows, whoever added it', async () => {
  await loadWalletCache();
  // Another wallet adds the token; the selected account has to receive it as well.
  await addToken('0xa', 'b', 'second');
  getWalletSessionActions().setSelectedAccount('a', 'twin', Network.BSC);
  const { result } = renderHook(useReloadTokenCache);
  await act(result.current.reloadTokenAndWalletToken);
  // Although twin was selected, the holding belongs to first, the account with the same address.
  expect([countHoldings('first'), countHoldings('twin')]).toEqual([1, 0]);
  expect(getWalletCacheSnapshot()).toMatchObject({ tokens: [{ sort: 1 }], assetTokens: [{}] });

  const { loadWalletTokenCache } = result.current;
  // Neither call has been awaited, so the second joins the first and gets the same promise.
  const [one, two] = [loadWalletTokenCache(), loadWalletTokenCache()];
  expect(one).toBe(two);
  await act(() => one);
  // Removed behind the loader's back. Loading for wallet a must not restore a holding of wallet b;
  // selecting that account below does.
  await db.delete(walletTokens).where(eq(walletTokens.wallet_account_id, 'second'));
  await act(loadWalletTokenCache);
  expect(countHoldings('second')).toBe(0);

  act(() => getWalletSessionActions().setSelectedAccount('b', 'second', Network.BSC));
  // A new selection needs a new loader, or a call could join a load for the previous account.
  expect(result.current.loadWalletTokenCache).not.toBe(loadWalletTokenCache);
  await act(result.current.loadWalletTokenCache);
  expect(countHoldings('second')).toBe(1);
});

test('holdings are read for the selected account alone, on all its networks, and for the next in advance', async () => {
  await db.insert(walletAccounts).values(accountRow('a', 'trx', { network: Network.TRON }));
  await loadWalletCache();
  // The store outlives a test, and rows left from an earlier one would distort the counts.
  useWalletCacheStore.getState().setWalletTokens([]);
  for (const [walletId, accountId] of [
    ['a', 'first'],
    ['a', 'trx'],
    ['b', 'second'],
  ] as const) {
    await addToken('0xa', walletId, accountId);
  }
  const count = () => ['first', 'trx', 'second'].map(countHoldings);
  getWalletSessionActions().setSelectedAccount('a', 'first', Network.BSC);
  const { result } = renderHook(useReloadTokenCache);
  await act(result.current.loadWalletTokenCache);
  // In the order first, trx, second: the TRON account of the same wallet is read too, although BSC
  // is selected.
  expect(count()).toEqual([1, 1, 0]);

  // The preparation runs in the background, hence the waiting. It adds to the cached rows and
  // leaves those of the selected wallet in place.
  prepareHoldings({ selectedWalletId: 'b', selectedAccountId: 'second' });
  await waitFor(() => expect(count()).toEqual([1, 1, 1]));
});

test('before the first migration no asset tokens are listed', async () => {
  // Emptied first, as the store may still hold tokens from an earlier test.
  useWalletCacheStore.getState().setAssetTokens([]);
  resetSqlite();
  expect(await loadAssetTokenCache()).toEqual([]);
});
