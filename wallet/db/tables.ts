/**
 * Lists the wanted tables as plain data, from which planMigration builds its SQL. A new table,
 * column, index or unique rule listed here reaches existing databases through that comparison. It
 * goes by names alone: a changed column type is not noticed in a table that is there, a removed
 * column stays in the file, and a renamed one arrives as a new, unfilled column. Names must be in
 * lower case, because the names read from the file are lowered before they are compared.
 */
export interface Table {
  /** Each with its type, as `CREATE TABLE` takes it. */
  columns: Readonly<Record<string, string>>;
  /** No two rows have the same values in these. */
  unique?: readonly string[];
  /**
   * Each entry makes an index over that single column: 'wallet_id' under wallet_accounts becomes
   * wallet_accounts__wallet_id_idx.
   */
  indexes?: readonly string[];
}

/**
 * NOT NULL is spelled out because SQLite otherwise allows NULL in a text primary key. ALTER TABLE
 * cannot add a primary key, so such a column has to be there from the table's creation.
 */
const ID = 'TEXT PRIMARY KEY NOT NULL';
/**
 * The default also fills existing rows when the column is added later; SQLite refuses a NOT NULL
 * column without one where rows exist. It matches the 100 in schema.ts.
 */
const SORT = 'INTEGER NOT NULL DEFAULT 100';
/**
 * The inner quotes belong to the SQL text; the value is an empty JSON object.
 */
const EXT = "TEXT NOT NULL DEFAULT '{}'";

/** The tables as they are today; `migrateDatabase` brings every installation to them. */
export const TABLES: Readonly<Record<string, Table>> = {
  wallets: {
    columns: {
      id: ID,
      name: 'TEXT NOT NULL',
      wallet_type: 'TEXT NOT NULL',
      encrypted_secret: 'TEXT',
      secure_store_key: 'TEXT',
      sort: SORT,
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
  },
  wallet_accounts: {
    columns: {
      id: ID,
      name: 'TEXT NOT NULL',
      wallet_id: 'TEXT NOT NULL',
      wallet_type: 'TEXT NOT NULL',
      network: 'TEXT NOT NULL',
      address: 'TEXT NOT NULL',
      encrypted_private_key: 'TEXT',
      bip44_path: 'TEXT',
      sort: SORT,
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
    indexes: ['wallet_id'],
  },
  tokens: {
    columns: {
      id: ID,
      network: 'TEXT NOT NULL',
      name: 'TEXT NOT NULL',
      symbol: 'TEXT NOT NULL',
      address: 'TEXT NOT NULL',
      asset_id: 'TEXT',
      decimals: 'INTEGER NOT NULL',
      is_native: 'INTEGER NOT NULL DEFAULT 0',
      is_stable_coin: 'INTEGER NOT NULL DEFAULT 0',
      icon: 'TEXT',
      sort: SORT,
      price_in_usd: 'NUMERIC',
      price_change_24h: 'NUMERIC',
      price_updated_at: 'INTEGER',
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
    unique: ['network', 'address'],
  },
  wallet_tokens: {
    columns: {
      id: ID,
      wallet_id: 'TEXT NOT NULL',
      wallet_account_id: 'TEXT NOT NULL',
      token_id: 'TEXT NOT NULL',
      ui_balance: 'NUMERIC',
      balance_updated_at: 'INTEGER',
      sort: SORT,
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
    unique: ['wallet_account_id', 'token_id'],
    indexes: ['token_id', 'wallet_id', 'wallet_account_id'],
  },
  txs: {
    columns: {
      id: ID,
      wallet_id: 'TEXT',
      wallet_account_id: 'TEXT',
      tx_hash: 'TEXT NOT NULL',
      network: 'TEXT NOT NULL',
      from_address: 'TEXT NOT NULL',
      to_address: 'TEXT',
      value: 'NUMERIC NOT NULL',
      fee: 'NUMERIC',
      block_timestamp: 'INTEGER',
      status: 'TEXT NOT NULL',
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
    indexes: ['wallet_account_id', 'tx_hash'],
  },
  asset_tokens: {
    columns: {
      id: ID,
      network: 'TEXT NOT NULL',
      token_id: 'TEXT NOT NULL',
      source: "TEXT NOT NULL DEFAULT 'default'",
      sort: SORT,
      visible: 'INTEGER NOT NULL DEFAULT 1',
      created_at: 'INTEGER NOT NULL',
      ext: EXT,
    },
    unique: ['network', 'token_id'],
  },
  migration_flags: {
    columns: { key: ID, applied_at: 'INTEGER NOT NULL' },
  },
};
