/*
 * Runs the seeding steps, the history migration and the removal of duplicate accounts against a
 * real, freshly migrated database. The tests repeat steps on purpose, as happens when an app
 * starts again, and check that rows keep their ids, the user's choices and their number. Each test
 * starts from empty stores, so none depends on another.
 */
import { and, asc, eq } from 'drizzle-orm';
import { MARUDO_TOKEN_ADDRESS } from '@/config/deployment';
import { Network, WalletType } from '@/config/network';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { db } from './database';
import { dedupWalletAccounts } from './dedupWalletAccounts';
import { initDefaultAssetTokens } from './initDefaultAssetTokens';
import { ensureTestNetworkTokens, initDefaultTokens } from './initDefaultTokens';
import { runHistoryMigrationV1 } from './runHistoryMigrationV1';
import { assetTokens, tokens, walletAccounts, walletTokens } from './schema';
import { resetDatabase } from './testing/resetDatabase';
import { insertToken } from './tokenCatalogue';

const MARUDO_ID = '019a1060-5b00-7000-8000-marudo000001';

// Both stores are cleared: runHistoryMigrationV1 keeps its done mark in the key-value store, and a
// mark left by one test would make it skip its work in the next.
beforeEach(async () => {
  resetKeyValue();
  await resetDatabase();
});

/**
 * The catalogue comes first, as the asset list refers to its ids. The history migration comes
 * last, so that it sees which tokens already have a place.
 */
async function seed() {
  await initDefaultTokens();
  await ensureTestNetworkTokens(Network.TRON_NILE);
  await initDefaultAssetTokens();
  await runHistoryMigrationV1();
}

/**
 * Sorted by id, so that two readings can be compared row by row.
 */
const readCatalogue = () => db.select().from(tokens).orderBy(asc(tokens.id));
const readAssets = () => db.select().from(assetTokens).orderBy(asc(assetTokens.id));
const findToken = (id: string) => db.select().from(tokens).where(eq(tokens.id, id)).get();
const findAsset = (id: string) =>
  db.select().from(assetTokens).where(eq(assetTokens.token_id, id)).get();

test('a fresh database is seeded once, however often the app starts', async () => {
  await seed();
  const catalogue = await readCatalogue();
  const assets = await readAssets();

  const networks = new Set(catalogue.map((token) => token.network));
  expect([Network.BTC, Network.BNB_CHAIN, Network.SOLANA].some((n) => networks.has(n))).toBe(false);
  // listNativeTokenSeeds(false) gives 19 coins. Without the three networks ruled out above 16
  // remain, and the coin of TRON_NILE, added by its own call, makes 17.
  expect(catalogue.filter((token) => token.is_native === 1)).toHaveLength(17);
  expect(await findToken('default-stable:TRON:USDT')).toMatchObject({ price_in_usd: '1' });
  expect(await findToken('default-stable:TRON_NILE:USDT')).toMatchObject({ price_in_usd: null });
  expect(await findToken('default-native:TRON')).toMatchObject({ name: 'TRX', decimals: 6 });

  const shownIds = new Set(assets.map((asset) => asset.token_id));
  const notShown = catalogue
    .filter((token) => !shownIds.has(token.id))
    .map((token) => token.symbol);
  // MARUDO is listed here although MARUDO_ID has a place: the catalogue holds another token with
  // that symbol, and that one is not shown.
  expect(notShown.sort()).toEqual(['MARUDO', 'PAXG']);
  expect(shownIds.has(MARUDO_ID)).toBe(true);
  expect(assets.every((asset) => asset.source === 'default' && asset.visible === 1)).toBe(true);

  // Whole rows are compared, so a second run that changed an id, a time or a sort would fail here,
  // not just one that added rows.
  await seed();
  expect(await readCatalogue()).toEqual(catalogue);
  expect(await readAssets()).toEqual(assets);
});

test('a known token is renamed in place, whatever the case of its address', async () => {
  const address = '0xDAC17F958D2EE523A2206206994597C13D831EC7';
  const fields = { network: Network.ETHEREUM, address, name: 'Old', symbol: 'OLD', decimals: 1 };
  // Stands for a row from before the seeding, with a made-up name, symbol and decimals, and with a
  // sort and ext that must survive.
  const id = await insertToken({ ...fields, sort: 7, ext: { risky: true } });
  await initDefaultTokens();
  await initDefaultAssetTokens();
  // Symbol and decimals now come from the seed, while the address keeps the letter case in which
  // it was stored.
  expect(await findToken(id)).toMatchObject({
    ...{ address, symbol: 'USDT', decimals: 6, is_stable_coin: 1, sort: 7, ext: { risky: true } },
  });
  // The place on the asset home takes over the sort of the token, 7.
  expect(await findAsset(id)).toMatchObject({ sort: 7 });
  // The seed's own id must not appear: the existing row serves in its stead, and a second one
  // would split the holdings.
  expect(await findToken('019a010a-2b16-708e-846e-12f5965857ed')).toBeUndefined();
});

test('a token whose contract moved with the deployment keeps its row', async () => {
  await initDefaultTokens();
  // With this address the row can no longer be found by its contract, so the second seeding has to
  // recognise it by its id.
  await db.update(tokens).set({ address: '0x01' }).where(eq(tokens.id, MARUDO_ID));
  await initDefaultTokens();
  expect(await findToken(MARUDO_ID)).toMatchObject({
    address: MARUDO_TOKEN_ADDRESS,
    ext: { chainSymbol: '马鲁多' },
  });
});

test("the user's choices on the asset home stand, retired defaults go", async () => {
  const retiredId = '019a1060-5b00-7000-8000-marudo000097';
  await seed();
  // Hides a default token and moves it, as a user might; the next seeding must leave both values
  // alone.
  await db
    .update(assetTokens)
    .set({ source: 'user_added', visible: 0, sort: 1001 })
    .where(eq(assetTokens.token_id, MARUDO_ID));
  // Names neither source nor visible, so the row starts as a shown default with visible 1.
  const retired = { id: 'r', network: Network.BSC_TESTNET, token_id: retiredId, created_at: 1 };
  await db.insert(assetTokens).values(retired);
  await initDefaultAssetTokens();
  expect(await findAsset(MARUDO_ID)).toMatchObject({ visible: 0, sort: 1001 });
  // A retired default is hidden, not deleted.
  expect(await findAsset(retiredId)).toMatchObject({ visible: 0 });
});

test('tokens held from before get their places on the asset home, once', async () => {
  await seed();
  // The seeding above has set the done mark; without this the migration would return at once.
  resetKeyValue();
  const fields = { network: Network.BSC, name: 'T', symbol: 'T', decimals: 18 };
  const holding = { wallet_id: 'w', created_at: 1 };
  // Two tokens, each held by accounts a and b, make four holdings but only two places, with sorts
  // 1000 and 1001.
  for (const address of ['0x01', '0x02']) {
    const token_id = await insertToken({ ...fields, address });
    await db.insert(walletTokens).values([
      { ...holding, id: `a${address}`, wallet_account_id: 'a', token_id },
      { ...holding, id: `b${address}`, wallet_account_id: 'b', token_id },
    ]);
  }
  await runHistoryMigrationV1();
  // Takes away the second place. The next run finds the done mark and does not put it back, which
  // leaves the row with sort 1000.
  await db.delete(assetTokens).where(eq(assetTokens.sort, 1001));
  await runHistoryMigrationV1();
  const added = and(eq(assetTokens.source, 'user_added'), eq(assetTokens.visible, 1));
  expect(await db.select().from(assetTokens).where(added)).toMatchObject([{ sort: 1000 }]);
});

test('duplicate accounts go within a wallet only, and never the one row that has the key', async () => {
  const account = (id: string, wallet_id: string, address: string, key: string | null) => ({
    id,
    wallet_id,
    address,
    encrypted_private_key: key,
    name: id,
    wallet_type: WalletType.HD,
    network: Network.ETHEREUM,
    created_at: 1,
  });
  // Rows 1 and 2 share a wallet and differ only in the case of the address, so 2 goes. Row 3 has
  // the same address in another wallet and stays. Rows 4 and 5 share a wallet too, but the earlier
  // one has no key: removing 5 as the later twin would lose the key, and the test expects both to
  // stay.
  await db
    .insert(walletAccounts)
    .values([
      account('1', 'w', '0xab', 'key'),
      account('2', 'w', '0xAB', 'key'),
      account('3', 'other', '0xab', 'key'),
      account('4', 'watched', '0xab', null),
      account('5', 'watched', '0xab', 'key'),
    ]);
  await dedupWalletAccounts();
  const left = await db.select({ id: walletAccounts.id }).from(walletAccounts);
  expect(left.map(({ id }) => id)).toEqual(['1', '3', '4', '5']);
});
