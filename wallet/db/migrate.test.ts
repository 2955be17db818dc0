/*
 * Tests migrateDatabase on files that are incomplete, hold duplicate rows or make it fail. Most
 * begin with a current file, damage it by raw SQL, migrate again and compare. The file starts
 * empty for each test, so the tables exist only once migrateDatabase has run.
 */
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { openSqlite } from '@/platform/sqlite/sqlite';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { db } from './database';
import { migrateDatabase } from './migrate';
import { assetTokens, tokens, walletAccounts, wallets, walletTokens } from './schema';
import { TABLES } from './tables';

/**
 * The same name as in database.ts, so raw scripts here and queries through db work on the same
 * data.
 */
const file = openSqlite('zant_app.db');

/** All indexes and columns, the earlier ones' order aside. */
async function describeFile() {
  const indexes = await file.rows(
    "SELECT name FROM sqlite_master WHERE type = 'index' ORDER BY name",
  );
  // Sorted by name, because a column added to an existing table goes to its end and would
  // otherwise look like a difference.
  const columns = await file.rows(
    "SELECT t.name, c.name FROM sqlite_master t JOIN pragma_table_info(t.name) c WHERE t.type = 'table' ORDER BY 1, 2",
  );
  return { indexes, columns };
}

async function fill() {
  const row = { id: '1', name: 'W', wallet_type: WalletType.HD, created_at: 7 };
  await db.insert(wallets).values(row);
  const place = { wallet_id: '1', network: Network.ETHEREUM, address: '0x1' };
  await db.insert(walletAccounts).values({ ...row, ...place });
}

beforeEach(resetSqlite);

/**
 * Columns whose declaration ends in NOT NULL are left out, as they have no default to fill
 * existing rows with. One that goes on with a default after NOT NULL is included, and created_at
 * is included either way.
 */
const LATER = Object.entries(TABLES).flatMap(([table, { columns }]) =>
  Object.entries(columns)
    .filter(([name, type]) => name === 'created_at' || !/NOT NULL$/.test(type))
    .map(([name]) => [table, name] as const),
);

test('a file without any one of the later columns, or a table, gets it and keeps its rows', async () => {
  await migrateDatabase();
  const today = await describeFile();
  // Whole tables are dropped only where the name doesn't start with wallet, since the rows made by
  // fill must still be there afterwards.
  const drops = [
    ...LATER.map(([table, column]) => `ALTER TABLE ${table} DROP COLUMN ${column}`),
    ...Object.keys(TABLES)
      .filter((table) => !table.startsWith('wallet'))
      .map((table) => `DROP TABLE ${table}`),
  ];
  for (const drop of drops) {
    resetSqlite();
    await migrateDatabase();
    await fill();
    // SQLite refuses to drop a column that an index uses, so the index goes first. The comparison
    // then also shows that it is made again.
    await file.script(`DROP INDEX txs__wallet_account_id_idx; ${drop}; PRAGMA user_version = 9`);
    await migrateDatabase();
    // The statement stands on both sides so that a failure tells which drop caused it.
    expect([drop, await describeFile()]).toEqual([drop, today]);
    expect(await db.select().from(wallets)).toMatchObject([{ name: 'W', ext: {} }]);
    expect(await db.select().from(walletAccounts)).toMatchObject([{ address: '0x1', ext: {} }]);
  }
});

test('where rows could be there twice the first stays, with what belonged to the other', async () => {
  await migrateDatabase();
  // The first index keeps its name but is no longer unique, so finding the name isn't enough for
  // the migration. The second is missing altogether.
  await file.script(`
    DROP INDEX tokens_network_address_unique;
    CREATE INDEX tokens_network_address_unique ON tokens (network, address);
    DROP INDEX wallet_tokens_wallet_account_id_token_id_unique;`);
  const coin = { network: Network.BSC, name: 'T', symbol: 'T', address: '0x', decimals: 18 };
  await db.insert(tokens).values(['1', '2'].map((id) => ({ ...coin, id, created_at: 1 })));
  const place = { wallet_id: 'w', token_id: '1', created_at: 1 };
  // Row 2 repeats row 1. Row 3 holds the token that will go, so it must be pointed at token 1
  // rather than be lost.
  await db.insert(walletTokens).values([
    { ...place, id: '1', wallet_account_id: 'a' },
    { ...place, id: '2', wallet_account_id: 'a' },
    { ...place, id: '3', wallet_account_id: 'b', token_id: '2' },
  ]);
  // Once token 2 is merged into token 1, both rows stand for the same token. The first stays, and
  // with it visible 1.
  await db.insert(assetTokens).values([
    { id: '1', network: Network.BSC, token_id: '1', created_at: 1 },
    { id: '2', network: Network.BSC, token_id: '2', created_at: 1, visible: 0 },
  ]);

  await migrateDatabase();
  expect(await db.select({ id: tokens.id }).from(tokens)).toEqual([{ id: '1' }]);
  expect(await db.select().from(walletTokens)).toMatchObject([
    { id: '1', token_id: '1' },
    { id: '3', token_id: '1' },
  ]);
  expect(await db.select().from(assetTokens)).toMatchObject([
    { id: '1', token_id: '1', visible: 1 },
  ]);
  await expect(db.insert(tokens).values({ ...coin, id: '3', created_at: 1 })).rejects.toThrow(
    'UNIQUE constraint failed: tokens.network, tokens.address',
  );
});

test('migrating again keeps the data, and a failure leaves the file as it was', async () => {
  // The table lacks most columns, and the view takes the name txs, so that table can't be made and
  // the migration fails.
  await file.script(
    'CREATE TABLE wallets (id TEXT PRIMARY KEY, name TEXT); CREATE VIEW txs AS SELECT 1',
  );
  const before = await describeFile();
  await expect(migrateDatabase()).rejects.toThrow();
  expect(await describeFile()).toEqual(before);
  await file.run('DROP VIEW txs');
  // Two runs at once must both succeed, starting from the incomplete wallets table.
  await Promise.all([migrateDatabase(), migrateDatabase()]);
  await fill();
  await migrateDatabase();
  expect(await db.select().from(wallets).where(eq(wallets.id, '1'))).toHaveLength(1);
});
