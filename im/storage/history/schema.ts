/** A row without body is a tombstone: it keeps a late copy of its message out. */
export const SET_UP = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS im_history (
    owner TEXT NOT NULL,
    type INTEGER NOT NULL,
    target TEXT NOT NULL,
    id TEXT NOT NULL,
    sent_at INTEGER NOT NULL,
    body TEXT,
    recalled INTEGER NOT NULL DEFAULT 0,
    hidden INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (owner, type, target, id)
  );
  CREATE INDEX IF NOT EXISTS im_history_page ON im_history (owner, type, target, sent_at DESC);
  CREATE TABLE IF NOT EXISTS im_history_ranges (
    owner TEXT NOT NULL,
    type INTEGER NOT NULL,
    target TEXT NOT NULL,
    lower_at INTEGER NOT NULL,
    upper_at INTEGER NOT NULL,
    PRIMARY KEY (owner, type, target, upper_at)
  );
  CREATE TABLE IF NOT EXISTS im_history_clears (
    owner TEXT NOT NULL,
    type INTEGER NOT NULL,
    target TEXT NOT NULL,
    cleared_at INTEGER NOT NULL,
    PRIMARY KEY (owner, type, target)
  );
  CREATE TABLE IF NOT EXISTS im_group_history_positions (
    owner TEXT NOT NULL,
    type INTEGER NOT NULL,
    target TEXT NOT NULL,
    cursor TEXT NOT NULL,
    clear_seq INTEGER NOT NULL,
    has_more INTEGER NOT NULL,
    PRIMARY KEY (owner, type, target)
  );
`;
