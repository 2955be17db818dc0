/** Texts by key, many and large ones: what the key-value store is too small for. Calls take effect in their order. */
export interface RecordStore {
  get(key: string): Promise<string | null>;
  /** Keys without a record are left out. */
  getMany(keys: readonly string[]): Promise<ReadonlyMap<string, string>>;
  set(key: string, value: string): Promise<void>;
  /** All of them are stored or none. */
  setMany(records: ReadonlyMap<string, string>): Promise<void>;
  remove(key: string): Promise<void>;
  /** All of them go or none. */
  removeMany(keys: readonly string[]): Promise<void>;
  /** The keys that begin with the prefix, in no particular order. */
  keys(prefix: string): Promise<string[]>;
}
