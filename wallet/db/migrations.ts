/**
 * Holds table definitions as an ordered list of tagged steps, each with its SQL statements. The
 * one step creates seven tables and their indexes, the same tables that tables.ts describes. Each
 * statement says IF NOT EXISTS, so running it again does no harm, but a table that is already
 * there with fewer columns stays as it is. No foreign keys are declared: SQLite does not check
 * that a wallet_id or token_id leads to a row, and deleting a wallet leaves its accounts, holdings
 * and transactions in place. Two tables carry their UNIQUE rule inside CREATE TABLE, while
 * asset_tokens gets it from a named index.
 */
export interface Migration {
  /**
   * Label of the step, such as 'tables'. The type does not stop two steps from having the same
   * one.
   */
  tag: string;
  /**
   * One SQL statement in each string, without a closing semicolon. Their order counts: CREATE
   * INDEX fails when its table does not exist, so a table stands before its indexes.
   */
  statements: readonly string[];
}

/** Applied in order, each once. Add to the end; never change or move an entry that was released. */
export const MIGRATIONS: readonly Migration[] = [
  {
    tag: 'tables',
    statements: [
      `CREATE TABLE IF NOT EXISTS wallets (
        id TEXT PRIMARY KEY NOT NULL,
        name TEXT NOT NULL,
        wallet_type TEXT NOT NULL,
        encrypted_secret TEXT,
        secure_store_key TEXT,
        sort INTEGER NOT NULL DEFAULT 100,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}'
      )`,
      `CREATE TABLE IF NOT EXISTS wallet_accounts (
        id TEXT PRIMARY KEY NOT NULL,
        name TEXT NOT NULL,
        wallet_id TEXT NOT NULL,
        wallet_type TEXT NOT NULL,
        network TEXT NOT NULL,
        address TEXT NOT NULL,
        encrypted_private_key TEXT,
        bip44_path TEXT,
        sort INTEGER NOT NULL DEFAULT 100,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}'
      )`,
      'CREATE INDEX IF NOT EXISTS wallet_accounts__wallet_id_idx ON wallet_accounts (wallet_id)',
      `CREATE TABLE IF NOT EXISTS tokens (
        id TEXT PRIMARY KEY NOT NULL,
        network TEXT NOT NULL,
        name TEXT NOT NULL,
        symbol TEXT NOT NULL,
        address TEXT NOT NULL,
        asset_id TEXT,
        decimals INTEGER NOT NULL,
        is_native INTEGER NOT NULL DEFAULT 0,
        is_stable_coin INTEGER NOT NULL DEFAULT 0,
        icon TEXT,
        sort INTEGER NOT NULL DEFAULT 100,
        price_in_usd NUMERIC,
        price_change_24h NUMERIC,
        price_updated_at INTEGER,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}',
        UNIQUE (network, address)
      )`,
      `CREATE TABLE IF NOT EXISTS wallet_tokens (
        id TEXT PRIMARY KEY NOT NULL,
        wallet_id TEXT NOT NULL,
        wallet_account_id TEXT NOT NULL,
        token_id TEXT NOT NULL,
        ui_balance NUMERIC,
        balance_updated_at INTEGER,
        sort INTEGER NOT NULL DEFAULT 100,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}',
        UNIQUE (wallet_account_id, token_id)
      )`,
      'CREATE INDEX IF NOT EXISTS wallet_tokens__token_id_idx ON wallet_tokens (token_id)',
      'CREATE INDEX IF NOT EXISTS wallet_tokens__wallet_id_idx ON wallet_tokens (wallet_id)',
      `CREATE INDEX IF NOT EXISTS wallet_tokens__wallet_account_id_idx
        ON wallet_tokens (wallet_account_id)`,
      `CREATE TABLE IF NOT EXISTS txs (
        id TEXT PRIMARY KEY NOT NULL,
        wallet_id TEXT,
        wallet_account_id TEXT,
        tx_hash TEXT NOT NULL,
        network TEXT NOT NULL,
        from_address TEXT NOT NULL,
        to_address TEXT,
        value NUMERIC NOT NULL,
        fee NUMERIC,
        block_timestamp INTEGER,
        status TEXT NOT NULL,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}'
      )`,
      'CREATE INDEX IF NOT EXISTS txs__wallet_account_id_idx ON txs (wallet_account_id)',
      'CREATE INDEX IF NOT EXISTS txs__tx_hash_idx ON txs (tx_hash)',
      `CREATE TABLE IF NOT EXISTS asset_tokens (
        id TEXT PRIMARY KEY NOT NULL,
        network TEXT NOT NULL,
        token_id TEXT NOT NULL,
        source TEXT NOT NULL DEFAULT 'default',
        sort INTEGER NOT NULL DEFAULT 100,
        visible INTEGER NOT NULL DEFAULT 1,
        created_at INTEGER NOT NULL,
        ext TEXT NOT NULL DEFAULT '{}'
      )`,
      `CREATE UNIQUE INDEX IF NOT EXISTS asset_tokens_network_token_id_unique
        ON asset_tokens (network, token_id)`,
      `CREATE TABLE IF NOT EXISTS migration_flags (
        key TEXT PRIMARY KEY NOT NULL,
        applied_at INTEGER NOT NULL
      )`,
    ],
  },
];
