/*
 * Checks the database layer against SQLite under Node: column defaults and conversions, error
 * messages, transactions and ids. Each test starts from resetDatabase. The two row makers fill in
 * few columns, so that what is read back shows the defaults of the rest.
 */
import { eq, sql } from 'drizzle-orm';
import { Network, TxStatus, WalletType } from '@/config/network';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { db, inTransaction } from './database';
import { newId } from './newId';
import {
  assetTokens,
  migrationFlags,
  tokens,
  txs,
  walletAccounts,
  wallets,
  walletTokens,
} from './schema';
import { resetDatabase } from './testing/resetDatabase';

beforeEach(resetDatabase);

const wallet = (id: string) => ({ id, name: 'W', wallet_type: WalletType.HD, created_at: 1 });
const token = (id: string, address: string) => ({
  id,
  network: Network.BSC,
  name: 'T',
  symbol: 'T',
  address,
  decimals: 18,
  created_at: 1,
});

test('every table reads and writes its columns', async () => {
  // The nested value shows that ext survives the way through JSON text and back.
  await db.insert(wallets).values({ ...wallet('w'), ext: { pin: { wrapped: [1, 'a'] } } });
  await db.insert(walletAccounts).values({
    id: 'a',
    name: 'A',
    wallet_id: 'w',
    wallet_type: WalletType.HD,
    network: Network.ETHEREUM,
    address: '0x1',
    created_at: 1,
  });
  await db.insert(tokens).values(token('t', '0xAb'));
  const holding = { wallet_id: 'w', wallet_account_id: 'a', token_id: 't', created_at: 1 };
  await db.insert(walletTokens).values({ id: 'h', ...holding });
  await db
    .insert(assetTokens)
    .values({ id: 's', network: Network.BSC, token_id: 't', created_at: 1 });
  await db.insert(txs).values({
    id: 'x',
    tx_hash: '0x',
    network: Network.BSC,
    from_address: '0x1',
    value: '1.0',
    status: TxStatus.PENDING,
    created_at: 1,
  });

  // Wallets are compared whole, so a column added to that table has to be added here too. The
  // tables below are checked for chosen columns only.
  expect(await db.select().from(wallets)).toEqual([
    {
      ...wallet('w'),
      encrypted_secret: null,
      secure_store_key: null,
      sort: 100,
      ext: { pin: { wrapped: [1, 'a'] } },
    },
  ]);
  expect(await db.select().from(walletAccounts)).toMatchObject([{ sort: 100, ext: {} }]);
  expect(await db.select().from(walletTokens)).toMatchObject([{ ui_balance: null, ext: {} }]);
  expect(await db.select().from(assetTokens)).toMatchObject([{ source: 'default', visible: 1 }]);
  // The amount went in as 1.0; toStoredDecimal writes it anew as a number without trailing zeros.
  expect(await db.select().from(txs)).toMatchObject([{ value: '1', fee: null }]);
  // Nothing was inserted here; the query alone shows that the table and its columns exist.
  expect(await db.select().from(migrationFlags)).toEqual([]);
});

// Fifteen digits are kept, counted from the first that isn't zero: the second case loses none to
// its leading zeros. In the third the cut digits become zeros, and the text must come back without
// an exponent.
test.each([
  ['1234.567890123456789012', '1234.56789012345'],
  ['0.000000123456789012345678', '0.000000123456789012345'],
  ['123456789012345678901234', '123456789012345000000000'],
  ['0.1', '0.1'],
])('an amount of %s never reads back as more', async (written, read) => {
  await db.insert(tokens).values({ ...token('t', '0x'), price_in_usd: written });
  expect((await db.select().from(tokens))[0]?.price_in_usd).toBe(read);
});

// The first four are valid JSON but not objects; the last can't be parsed at all.
test.each(['"text"', '7', 'null', '[1]', '{broken'])(
  'a stored ext of %s reads as empty',
  async (ext) => {
    await db.insert(wallets).values(wallet('w'));
    // Raw SQL goes around the column's own conversion, which would have turned the text into a
    // JSON string.
    await db.run(sql`UPDATE wallets SET ext = ${ext}`);
    expect((await db.select().from(wallets))[0]?.ext).toEqual({});
  },
);

test("errors are SQLite's own and tell no values", async () => {
  // Addresses that differ only in case are two rows to the unique index, so this insert must
  // succeed.
  await db.insert(tokens).values([token('1', '0xab'), token('2', '0xAB')]);
  // The pattern is anchored at both ends, so any text wrapped around SQLite's message would fail
  // the test.
  await expect(db.insert(tokens).values(token('3', '0xab'))).rejects.toThrow(
    /^UNIQUE constraint failed: tokens.network, tokens.address$/,
  );
  // After this the file has no tables. isMissingTable relies on the same words in the message.
  resetSqlite();
  await expect(db.select().from(assetTokens)).rejects.toThrow('no such table');
});

test('a transaction is kept whole or not at all, and changes are counted', async () => {
  await expect(
    inTransaction(async (tx) => {
      // The insert itself succeeds, so the empty table afterwards shows that it was rolled back.
      await tx.insert(wallets).values(wallet('1'));
      throw new Error('STOP');
    }),
  ).rejects.toThrow('STOP');
  expect(await db.select().from(wallets)).toEqual([]);

  await inTransaction(async (tx) => tx.insert(wallets).values([wallet('1'), wallet('2')]));
  expect(await db.update(wallets).set({ name: 'N' })).toMatchObject({ changes: 2 });
  expect(await db.select().from(wallets).where(eq(wallets.id, '2')).get()).toMatchObject({
    name: 'N',
  });
  expect(await db.select().from(wallets).where(eq(wallets.id, '3')).get()).toBeUndefined();
});

// The ids are made in a tight loop, so many share a millisecond and must still sort.
// dedupWalletAccounts relies on this when it takes the smallest id as the oldest row.
test('ids sort in the order in which they were made', () => {
  const ids = Array.from({ length: 1000 }, newId);
  expect([...ids].sort()).toEqual(ids);
  expect(new Set(ids).size).toBe(1000);
  expect(ids[0]).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-7[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});
