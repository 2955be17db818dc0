/*
 * Exercises adding, hiding, filling in and updating tokens against a real database that is reset
 * before each test. Most tests add the same BSC token through the add helper, varying its fields
 * or the account, and then read the tables directly to see what was stored. The tests of the asset
 * home and of balances insert some rows themselves, because they need known ids or many rows at
 * once.
 */
import { eq } from 'drizzle-orm';
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { createWalletToken } from './createWalletToken';
import { db } from './database';
import { nowTimestamp } from './nowTimestamp';
import { assetTokens, tokens, walletTokens } from './schema';
import { resetDatabase } from './testing/resetDatabase';
import { fetchGasToken, initGasToken, insertToken, updateTokenPrice } from './tokenCatalogue';
import {
  ensureWalletTokensForAssetTokens,
  hideAssetToken,
  updateBalance,
  updateBalanceByAccountAndToken,
} from './walletTokens';

const token = {
  network: Network.BSC,
  address: '0xAb',
  name: 'Token',
  symbol: 'TOK',
  decimals: 18,
  sort: 210,
};
const REFUSED = { success: false, errorKey: 'token.tokenAlreadyAdded' };
/**
 * The wallet is the same throughout. Changing only the account makes a second holder of the same
 * catalogue token.
 */
const add = (changes = {}, account = 'a') =>
  createWalletToken({ ...token, ...changes }, 'w', account);
/**
 * Sorted by place, so the position in the result is the position on the list.
 */
const readAssets = () => db.select().from(assetTokens).orderBy(assetTokens.sort);

beforeEach(resetDatabase);

test('an added token is held, listed last, and refused a second time', async () => {
  expect(await add()).toEqual({ success: true });
  expect(await add({ address: '0xCd' })).toEqual({ success: true });
  expect(await add()).toEqual(REFUSED);
  expect(await readAssets()).toMatchObject([
    { source: 'user_added', sort: 1000, visible: 1 },
    { source: 'user_added', sort: 1001, visible: 1 },
  ]);
  expect(await db.select().from(walletTokens)).toMatchObject([{ ui_balance: null }, {}]);
});

// Hiding keeps the row, and adding again brings back that same row. Its old place was 1000 and the
// other token has 1001, so it returns with 1002 and now follows the other.
test('a hidden token comes back at the end of the list', async () => {
  await add();
  await add({ address: '0xCd' });
  const [first, second] = await readAssets();
  await hideAssetToken(Network.BSC, first?.token_id ?? '');
  expect(await add()).toEqual({ success: true });
  expect(await readAssets()).toMatchObject([
    { id: second?.id },
    { id: first?.id, sort: 1002, visible: 1 },
  ]);
});

test('a default token cannot be hidden, and one without a place on the list is refused', async () => {
  await add();
  // Without a condition this changes every row, which here is the single one just added. Hiding
  // must then leave it exactly as it was read.
  await db.update(assetTokens).set({ source: 'default' });
  const [asset] = await readAssets();
  await hideAssetToken(Network.BSC, asset?.token_id ?? '');
  expect(await readAssets()).toEqual([asset]);
  // Only the place on the list is removed. The catalogue row and the holding remain, and adding is
  // still refused.
  await db.delete(assetTokens);
  expect(await add()).toEqual(REFUSED);
});

// Account b brings a new uri, yet the catalogue keeps the old one. Account c brings the risky
// flag, which is merged in beside the old uri instead of replacing the whole ext.
test('warnings reach a token that the catalogue has, other details do not', async () => {
  await add({ ext: { uri: 'old' } });
  await add({ ext: { uri: 'new' } }, 'b');
  expect(await db.select().from(tokens)).toMatchObject([{ ext: { uri: 'old' } }]);
  await add({ ext: { risky: true } }, 'c');
  expect(await db.select().from(tokens)).toMatchObject([{ ext: { uri: 'old', risky: true } }]);
});

test('adding one token twice at once adds it once', async () => {
  // Both calls start before either has finished. The first succeeds, the second gets the ordinary
  // refusal instead of a database error, and one catalogue row results.
  expect(await Promise.all([add(), add()])).toEqual([{ success: true }, REFUSED]);
  expect(await db.select().from(tokens)).toHaveLength(1);
});

test('an account comes to hold all that the asset home shows, without a visible pause', async () => {
  const catalogue = Array.from({ length: 1000 }, (_, index) => ({
    ...token,
    id: `t${index}`,
    address: `0x${index}`,
    created_at: 1,
  }));
  await db.insert(tokens).values(catalogue);
  const shown = catalogue.map(({ id }) => ({
    id,
    network: Network.BSC,
    token_id: id,
    created_at: 1,
  }));
  await db.insert(assetTokens).values(shown);
  // One token is hidden, so of the 1000 listed only 999 may be given to the account.
  await db.update(assetTokens).set({ visible: 0 }).where(eq(assetTokens.id, 't7'));

  // The measured time covers both runs and the read between them and the check. The second run
  // finds all 999 held and must add none.
  const started = clock.monotonicNow();
  await ensureWalletTokensForAssetTokens('w', 'a', Network.BSC);
  await ensureWalletTokensForAssetTokens('w', 'a', Network.BSC);
  expect(await db.select().from(walletTokens)).toHaveLength(999);
  expect(clock.monotonicNow() - started).toBeLessThan(500);

  // The call has to resolve even after the reset, since listShownTokenIds takes a missing table
  // for an empty list and nothing is written then.
  resetSqlite();
  await expect(ensureWalletTokensForAssetTokens('w', 'a', Network.BSC)).resolves.toBeUndefined();
});

test('prices and balances are written with their time', async () => {
  await initGasToken(Network.BSC);
  // The repeated call must not add a second gas token: the later check finds two rows in all, the
  // coin and the inserted token.
  await initGasToken(Network.BSC);
  const gas = await fetchGasToken(Network.BSC);
  expect(gas).toMatchObject({ address: 'NATIVE', symbol: 'BNB', decimals: 18 });
  const id = await insertToken(token);
  // An empty price change is stored as it is, and the given time of 77 is kept instead of the
  // present one.
  await updateTokenPrice(id, '2', '', 77);
  expect(await db.select().from(tokens)).toMatchObject([
    { price_in_usd: null },
    { price_in_usd: '2', price_change_24h: '', price_updated_at: 77 },
  ]);

  // Inserted directly so that the holding has the known id h, which updateBalance needs.
  await db
    .insert(walletTokens)
    .values({ id: 'h', wallet_id: 'w', wallet_account_id: 'a', token_id: id, created_at: 1 });
  // A time of 0 stands for now. The clock may pass into the next second between the write and the
  // check, so one second of difference is allowed.
  await updateBalance('h', '1.5', 0);
  const [held] = await db.select().from(walletTokens);
  expect(held?.ui_balance).toBe('1.5');
  expect(held?.balance_updated_at).toBeGreaterThanOrEqual(nowTimestamp() - 1);
  await updateBalanceByAccountAndToken('a', id, '2.5', 88);
  expect(await db.select().from(walletTokens)).toMatchObject([
    { ui_balance: '2.5', balance_updated_at: 88 },
  ]);
});
