/*
 * Describes the tables to Drizzle, so that queries are typed and the row types at the end follow
 * from the columns. Nothing here creates or alters a table: a column added here must be added to
 * tables.ts as well, or queries that name it fail. Builders get no name, so the property name is
 * also the column name in SQL. What $type states is for the compiler alone; SQLite accepts other
 * text in those columns.
 */
import { integer, sqliteTable, text } from 'drizzle-orm/sqlite-core';
import type { Network, TxStatus, WalletType } from '@/config/network';
import { decimal, jsonObject } from './columns';

/** `tables.ts` says how the file holds them. Times are whole seconds since the Unix epoch. */

export const wallets = sqliteTable('wallets', {
  id: text().primaryKey(),
  name: text().notNull(),
  wallet_type: text().$type<WalletType>().notNull(),
  encrypted_secret: text(),
  secure_store_key: text(),
  sort: integer().notNull().default(100),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/**
 * No rule of the database keeps an address from being stored twice in a wallet;
 * dedupWalletAccounts clears such rows. The encrypted key may be null, so code that needs it has
 * to check.
 */
export const walletAccounts = sqliteTable('wallet_accounts', {
  id: text().primaryKey(),
  name: text().notNull(),
  wallet_id: text().notNull(),
  wallet_type: text().$type<WalletType>().notNull(),
  /** An EVM account is stored once, under ETHEREUM, and serves every EVM network. */
  network: text().$type<Network>().notNull(),
  address: text().notNull(),
  encrypted_private_key: text(),
  bip44_path: text(),
  sort: integer().notNull().default(100),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/** The token catalogue, shared by all wallets. */
export const tokens = sqliteTable('tokens', {
  id: text().primaryKey(),
  network: text().$type<Network>().notNull(),
  name: text().notNull(),
  symbol: text().notNull(),
  address: text().notNull(),
  asset_id: text(),
  decimals: integer().notNull(),
  is_native: integer().notNull().default(0),
  is_stable_coin: integer().notNull().default(0),
  icon: text(),
  sort: integer().notNull().default(100),
  price_in_usd: decimal(),
  price_change_24h: decimal(),
  price_updated_at: integer(),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/** A token held by one account. */
export const walletTokens = sqliteTable('wallet_tokens', {
  id: text().primaryKey(),
  wallet_id: text().notNull(),
  wallet_account_id: text().notNull(),
  token_id: text().notNull(),
  /** In whole tokens; null until first read. */
  ui_balance: decimal(),
  balance_updated_at: integer(),
  sort: integer().notNull().default(100),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/**
 * Both wallet columns may be null, so a row can stand without an account. The index on tx_hash is
 * not unique: the same hash may be stored in several rows.
 */
export const txs = sqliteTable('txs', {
  id: text().primaryKey(),
  wallet_id: text(),
  wallet_account_id: text(),
  tx_hash: text().notNull(),
  network: text().$type<Network>().notNull(),
  from_address: text().notNull(),
  to_address: text(),
  value: decimal().notNull(),
  fee: decimal(),
  /** 0 or null while not yet known. */
  block_timestamp: integer(),
  status: text().$type<TxStatus>().notNull(),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/**
 * An insert that names no source counts as 'default'; runHistoryMigrationV1 writes 'user_added'.
 */
export type AssetTokenSource = 'default' | 'user_added';

/** The tokens that the asset home shows for a network, whichever account is selected. */
export const assetTokens = sqliteTable('asset_tokens', {
  id: text().primaryKey(),
  network: text().$type<Network>().notNull(),
  token_id: text().notNull(),
  source: text().$type<AssetTokenSource>().notNull().default('default'),
  sort: integer().notNull().default(100),
  visible: integer().notNull().default(1),
  created_at: integer().notNull(),
  ext: jsonObject().notNull().default({}),
});

/**
 * The key is the primary key, so a flag can be stored once at most. runHistoryMigrationV1 does not
 * use this table; its mark is in the key-value store.
 */
export const migrationFlags = sqliteTable('migration_flags', {
  key: text().primaryKey(),
  applied_at: integer().notNull(),
});

/**
 * Rows as a select returns them: each column is present, and an empty one is null.
 */
export type WalletRow = typeof wallets.$inferSelect;
export type WalletAccountRow = typeof walletAccounts.$inferSelect;
export type TokenRow = typeof tokens.$inferSelect;
/**
 * The form for inserts: columns that are nullable or have a default may be left out. Still
 * required are id, network, name, symbol, address, decimals and created_at.
 */
export type NewTokenRow = typeof tokens.$inferInsert;
export type WalletTokenRow = typeof walletTokens.$inferSelect;
export type TxRow = typeof txs.$inferSelect;
export type AssetTokenRow = typeof assetTokens.$inferSelect;
