import type { RecordStore } from '@/platform/record-store/types';
import { INDEX_KEYS } from './cacheKeys';

const MAX_SCOPES = 5;

interface PruneRules {
  /** Of the records that stand for one scope each. */
  readonly prefix: string;
  readonly isInUse: (cacheKey: string) => boolean;
  /** When the scope was written; null for one that has to stay. */
  readonly readAge: (cacheKey: string, text: string) => number | null;
  /** Whether it went. */
  readonly remove: (cacheKey: string) => Promise<boolean>;
}

/** Of more than five scopes, those go that were left the longest. */
export async function pruneCaches(store: RecordStore, rules: PruneRules): Promise<void> {
  const keys = await store.keys(rules.prefix);
  let excess = keys.length - MAX_SCOPES;
  if (excess <= 0) return;
  const candidates = Array.from(await store.getMany(keys), ([key, text]) => {
    const cacheKey = key.startsWith(INDEX_KEYS) ? key.slice(INDEX_KEYS.length) : key;
    return { cacheKey, age: rules.isInUse(cacheKey) ? null : rules.readAge(cacheKey, text) };
  });
  const oldestFirst = candidates
    .flatMap(({ cacheKey, age }) => (age === null ? [] : [{ cacheKey, age }]))
    .sort((one, other) => one.age - other.age || one.cacheKey.localeCompare(other.cacheKey));
  for (const { cacheKey } of oldestFirst) {
    if (excess === 0) return;
    if (!rules.isInUse(cacheKey) && (await rules.remove(cacheKey))) excess -= 1;
  }
}
