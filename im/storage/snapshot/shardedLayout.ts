/*
 * Keeps the cache of a scope as an index and parts in a record store, and takes over scopes still
 * held as one full snapshot. The record under the scope's own key tells which of the two applies.
 * A write starts from the last save in memory or else examines the store, has `planWrite` stage
 * the rows, and stores parts, then index, then marker. The methods share `lastWrite` and wait
 * between steps, so they count on being called one at a time.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { retiredImUserIds } from '@/im/model/retiredUsers';
import type { RecordStore } from '@/platform/record-store/types';
import { ImCacheDamage, isImCacheDamage } from './cacheDamage';
import { indexPartKeys, type NativeImCacheIndex, parseIndex, pendingCount } from './cacheIndex';
import { INDEX_KEYS, indexKey, partPrefix } from './cacheKeys';
import { cleanUp } from './cleanUp';
import { type LastWrite, planWrite, type TakenRows } from './planWrite';
import { pruneCaches } from './pruneCaches';
import { joinRows, salvageRows, takenByIndex, takenByParts } from './shardedRows';
import {
  readScopeRecord,
  requireStoredSnapshot,
  salvageFields,
  writeMarker,
} from './storedSnapshot';
import type { CacheLayout, NativeImCacheSnapshot, StoredSnapshot } from './types';

/** What a save finds. */
interface StoredScope {
  readonly taken: TakenRows;
  readonly index: NativeImCacheIndex | null;
  readonly needsMarker: boolean;
}

/**
 * Each conversation is a row of its own, in parts, so that a save writes only what changed. Whenever the app
 * ends, the old state or the new one comes back: a save touches no row that the stored index names, then
 * replaces the index with one write, and removes what is obsolete last.
 */
export function createShardedLayout(
  store: RecordStore,
  isInUse: (key: string) => boolean,
): CacheLayout {
  const retiredUserIds = retiredImUserIds();
  /** Of one scope at a time; none while it isn't certain what is stored. */
  let lastWrite: (LastWrite & { readonly key: string }) | null = null;

  async function read(key: string): Promise<StoredSnapshot | null> {
    // Reading another scope forgets the last save; reading the same one keeps it for the next
    // write.
    if (lastWrite?.key !== key) lastWrite = null;
    const indexText = await store.get(indexKey(key));
    const record = readScopeRecord(key, await store.get(key));
    if (indexText === null) {
      // A marker says that the scope has moved to rows, so without an index this is damage and not
      // an empty cache.
      if (record.kind === 'marker') throw new ImCacheDamage('Missing IM cache index');
      const stored = record.kind === 'none' ? null : requireStoredSnapshot(record.fields, key);
      // With no index nothing names these parts: they are left from a save or removal that was cut
      // off. The snapshot is checked before, so damage throws while they still exist.
      await cleanUp(async () => removeUnnamed(key, await partKeys(key), null));
      return stored;
    }
    if (record.kind === 'snapshot') throw conflict();
    const index = parseIndex(indexText, key);
    // Joined before the clean-up, so that a failure here leaves the parts in place for `salvage`.
    const stored = joinRows(key, index, await store.getMany(indexPartKeys(key, index)));
    await cleanUp(async () => {
      // The marker is missing if a save ended right after its index was stored.
      if (record.kind !== 'marker') await store.set(key, writeMarker(key));
      await removeUnnamed(key, await partKeys(key), index);
    });
    return stored;
  }

  async function write(key: string, snapshot: NativeImCacheSnapshot): Promise<void> {
    const last = lastWrite?.key === key ? lastWrite : null;
    // Forgotten until the save is through. If a step fails, it isn't certain what is stored, and
    // the next write goes through `openScope`.
    lastWrite = null;
    const scope = last
      ? { index: last.index, taken: takenByIndex(last.index), needsMarker: false }
      : await openScope(key);
    await save(key, snapshot, scope, last);
  }

  /** Leaves what is stored readable until the save is through. */
  async function openScope(key: string): Promise<StoredScope> {
    const indexText = await store.get(indexKey(key));
    const index = indexText === null ? null : parseIndex(indexText, key);
    const record = readScopeRecord(key, await store.get(key));
    if (index && record.kind === 'snapshot') throw conflict();
    if (!index && record.kind !== 'none') {
      const fields = record.kind === 'marker' ? {} : record.fields;
      requireStoredSnapshot(fields, key);
      // The marker takes the fields of the old snapshot along for now. `removeObsolete` puts a
      // plain one in its place once the index is stored.
      if (record.kind === 'snapshot') await store.set(key, writeMarker(key, fields));
    }
    // Not wrapped in `cleanUp` as in `read`: a failure here ends the write before new parts are
    // stored.
    await removeUnnamed(key, await partKeys(key), index);
    return { index, taken: takenByIndex(index), needsMarker: record.kind !== 'marker' };
  }

  async function save(
    key: string,
    snapshot: NativeImCacheSnapshot,
    scope: StoredScope,
    last: LastWrite | null,
  ): Promise<void> {
    const plan = planWrite(key, snapshot, scope.taken, last, retiredUserIds);
    if (plan) {
      if (plan.parts.size > 0) await store.setMany(plan.parts);
      await store.set(indexKey(key), JSON.stringify(plan.result.index));
    }
    // There is no plan only if a last save exists and still holds, so that one is put back.
    const written = plan?.result ?? last;
    lastWrite = written && { ...written, key };
    // The index is stored and `lastWrite` set, so a failure from here on no longer undoes the
    // save.
    if (plan) await cleanUp(() => removeObsolete(key, scope, plan.result.index, last));
  }

  async function removeObsolete(
    key: string,
    scope: StoredScope,
    index: NativeImCacheIndex,
    last: LastWrite | null,
  ): Promise<void> {
    if (scope.needsMarker) await store.set(key, writeMarker(key));
    // After a last save its own index lists the candidates, which spares a search through the
    // store's keys.
    const stored = last ? indexPartKeys(key, last.index) : await partKeys(key);
    await removeUnnamed(key, stored, index);
    const hadPending = scope.index !== null && pendingCount(scope.index.entries) > 0;
    const isPrunable = hadPending && pendingCount(index.entries) === 0;
    // Pruning is due when a scope had no index before, as there may be one too many now, or when
    // its last pending messages are gone, as `readAge` protected it until then.
    if (scope.index === null || isPrunable) await prune();
  }

  function partKeys(key: string): Promise<string[]> {
    return store.keys(partPrefix(key));
  }

  async function removeUnnamed(
    key: string,
    stored: readonly string[],
    index: NativeImCacheIndex | null,
  ): Promise<void> {
    // A null index makes an empty set, so all parts given are removed.
    const named = new Set(index && indexPartKeys(key, index));
    const unnamed = stored.filter((partKey) => !named.has(partKey));
    if (unnamed.length > 0) await store.removeMany(unnamed);
  }

  async function remove(key: string): Promise<void> {
    if (lastWrite?.key === key) lastWrite = null;
    // The order matters if this is cut off. A marker without an index would read as damage, while
    // an index without a marker can still be read. Parts go last, because `read` clears those that
    // no index names.
    await store.remove(key);
    await store.remove(indexKey(key));
    await removeUnnamed(key, await partKeys(key), null);
  }

  async function prune(): Promise<void> {
    await pruneCaches(store, {
      prefix: INDEX_KEYS,
      isInUse,
      readAge: (key, text) => {
        const index = parseIndexOrNull(text, key);
        // Null keeps the scope: one with unsent messages, and one whose index is damaged.
        return index && pendingCount(index.entries) === 0 ? index.updatedAt : null;
      },
      remove: async (key) => {
        const record = readScopeRecord(key, await store.get(key));
        // `isInUse` is asked again because the scope may have been opened while its record was
        // read. A full snapshot beside an index is a conflict, which is left for `read` to report.
        if (record.kind === 'snapshot' || isInUse(key)) return false;
        await remove(key);
        return true;
      },
    });
  }

  return {
    read,
    write,
    remove,
    async salvage(key) {
      // Works without the index: a missing or unreadable record counts as empty, and the rows are
      // sought among all parts of the scope.
      const record = parseJson((await store.get(key)) ?? '');
      const rest = salvageFields(isRecord(record) ? record : {});
      return salvageRows(key, await store.getMany(await partKeys(key)), rest);
    },
    async replace(key, snapshot) {
      // The taken rows come from the part keys, since the index may be the damaged piece. The new
      // rows avoid them, and the old parts go only after the new index is stored.
      const taken = takenByParts(key, await partKeys(key));
      await save(key, snapshot, { taken, index: null, needsMarker: true }, null);
    },
  };
}

function parseIndexOrNull(text: string, key: string): NativeImCacheIndex | null {
  try {
    return parseIndex(text, key);
  } catch (error) {
    // Damage concerns this one scope and mustn't stop the pruning of others; a different error is
    // passed on.
    if (isImCacheDamage(error)) return null;
    throw error;
  }
}

function conflict(): ImCacheDamage {
  return new ImCacheDamage('Conflicting IM cache generations');
}
