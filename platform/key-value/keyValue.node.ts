/*
 * Keeps records in memory; `keys` gives a copy, so callers may remove records while going over it.
 */
import type { KeyValueStore } from './types';

const records = new Map<string, string>();

export const keyValue: KeyValueStore = {
  get: (key) => records.get(key) ?? null,
  set: (key, value) => {
    records.set(key, value);
  },
  remove: (key) => {
    records.delete(key);
  },
  keys: () => [...records.keys()],
};

export function resetKeyValue(): void {
  records.clear();
}
