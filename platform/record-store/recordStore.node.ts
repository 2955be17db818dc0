/*
 * Holds the records in a Map that lives as long as the module, so tests share it until
 * resetRecordStore empties it.
 */
import type { RecordStore } from './types';

const records = new Map<string, string>();

export const recordStore: RecordStore = {
  get: async (key) => records.get(key) ?? null,
  getMany: async (keys) =>
    new Map(
      keys.flatMap((key) => {
        const value = records.get(key);
        // Leaves out missing keys but keeps an empty text, which a check for truthiness would
        // drop.
        return value === undefined ? [] : [[key, value] as const];
      }),
    ),
  set: async (key, value) => {
    records.set(key, value);
  },
  setMany: async (added) => {
    for (const [key, value] of added) records.set(key, value);
  },
  remove: async (key) => {
    records.delete(key);
  },
  removeMany: async (keys) => {
    for (const key of keys) records.delete(key);
  },
  keys: async (prefix) => [...records.keys()].filter((key) => key.startsWith(prefix)),
};

export function resetRecordStore(): void {
  records.clear();
}
