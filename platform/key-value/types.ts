/** Small text records that must be readable before the first frame. */
export interface KeyValueStore {
  get(key: string): string | null;
  set(key: string, value: string): void;
  remove(key: string): void;
  /** In no particular order. */
  keys(): string[];
}
