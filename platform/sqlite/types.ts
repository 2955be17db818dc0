export type SqliteValue = string | number | null | Uint8Array;

export interface SqliteConnection {
  /** Runs one statement; gives the number of rows it changed. */
  run(sql: string, params?: readonly SqliteValue[]): Promise<{ changes: number }>;
  /** Each row is the list of its values, in the order of the selected columns. */
  rows(sql: string, params?: readonly SqliteValue[]): Promise<SqliteValue[][]>;
  /** Runs many statements, parted by ";", at the cost of one. */
  script(sql: string): Promise<void>;
}

/** One whose file can be removed; the next statement begins a new one. */
export interface SqliteFile extends SqliteConnection {
  tolerateDamage(): Promise<void>;
  remove(): Promise<void>;
}

export interface SqliteDatabase extends SqliteConnection {
  /** Until the file is removed, gives what can still be read of it, also where its end is missing. */
  tolerateDamage(): Promise<void>;
  /** Removes the file with all that is in it, and begins a new one with this script. */
  beginAnew(script: string): Promise<void>;
  /**
   * Runs `work` in one transaction: committed when it resolves, rolled back when it rejects.
   * Statements of other callers wait until it has ended.
   */
  transaction<T>(work: (connection: SqliteConnection) => Promise<T>): Promise<T>;
}
