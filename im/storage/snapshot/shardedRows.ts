/*
 * Turns the text fragments of a scope's rows back into one stored snapshot, either strictly along
 * an index or leniently from whatever fragments are there. The strict way throws as soon as a row
 * doesn't match the index; the lenient way groups fragments by row id and slot, skips rows that
 * don't parse and adds the others to a given snapshot. Two further functions tell from an index,
 * or from fragment keys alone, which row ids and which metadata slot are taken. Nothing here
 * touches the store.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { ImCacheDamage } from './cacheDamage';
import { METADATA_ROW, type NativeImCacheIndex, rowPartKeys, type Slot } from './cacheIndex';
import { partPrefix } from './cacheKeys';
import { isStoredPendingMessage } from './pendingMessages';
import type { TakenRows } from './planWrite';
import { requireStoredSnapshot, salvageFields } from './storedSnapshot';
import type { StoredSnapshot } from './types';

type Parts = ReadonlyMap<string, string>;

/** Puts together what the index names; nothing may be missing. */
export function joinRows(key: string, index: NativeImCacheIndex, parts: Parts): StoredSnapshot {
  const readRow = (id: number, slot: Slot, count: number): Record<string, unknown> => {
    const texts = rowPartKeys(key, id, slot, count).map((partKey) => parts.get(partKey));
    // An absent fragment and an empty one both count as missing.
    if (!texts.every(Boolean)) throw new ImCacheDamage('Missing IM cache fragment');
    const row: unknown = JSON.parse(texts.join(''));
    return isRecord(row) ? row : {};
  };
  const metadata = readRow(METADATA_ROW, ...index.metadata);
  const messages = new Map<string, readonly unknown[]>();
  for (const [id, slot, count, pending] of index.entries) {
    const row = readRow(id, slot, count);
    // The index holds how many unsent messages a row must have: a row that parses but has 0 where
    // the index says 1 is refused, so a lost draft is noticed.
    const isValid =
      isConversationRow(row) &&
      !messages.has(row.conversation) &&
      row.messages.filter(isStoredPendingMessage).length === pending;
    if (!isValid) throw new ImCacheDamage('Invalid IM conversation cache');
    messages.set(row.conversation, row.messages);
  }
  const { updatedAt } = index;
  // These three come after the metadata row, so they win over fields of the same name in it.
  const fields = { ...metadata, version: 1, scope: key, updatedAt };
  return requireStoredSnapshot(
    { ...fields, messages: Object.fromEntries(messages) },
    key,
    'Invalid IM cache metadata',
  );
}

/** Puts together whatever can still be read, be it named by an index or not. */
export function salvageRows(key: string, parts: Parts, rest: StoredSnapshot): StoredSnapshot {
  let metadata = rest;
  const messages = new Map(Object.entries(rest.messages));
  for (const [id, texts] of groupParts(key, parts)) {
    const row = parseJson(texts.join(''));
    if (!isRecord(row)) continue;
    if (id === METADATA_ROW) metadata = salvageFields(row);
    else if (isConversationRow(row)) {
      const known = messages.get(row.conversation);
      // A chat can turn up in both slots, or in `rest` as well; the lists are joined, so a message
      // may occur twice here.
      messages.set(row.conversation, [...(Array.isArray(known) ? known : []), ...row.messages]);
    }
  }
  return { ...metadata, messages: Object.fromEntries(messages) };
}

export function takenByIndex(index: NativeImCacheIndex | null): TakenRows {
  return {
    ids: new Set(index?.entries.map(([id]) => id)),
    metadataSlot: index?.metadata[0],
  };
}

export function takenByParts(key: string, partKeys: readonly string[]): TakenRows {
  const rows = partKeys.map((partKey) => readPartKey(key, partKey));
  const metadata = rows.find(({ id }) => id === METADATA_ROW);
  // Slot 0 stays 0, any other number counts as 1, and without a metadata row the slot is
  // undefined.
  return {
    ids: new Set(rows.map(({ id }) => id)),
    metadataSlot: metadata && (metadata.slot === 0 ? 0 : 1),
  };
}

function groupParts(key: string, parts: Parts): [id: number, texts: string[]][] {
  const rows = new Map<string, { id: number; texts: string[] }>();
  for (const [partKey, text] of parts) {
    const { id, slot, part } = readPartKey(key, partKey);
    const row = rows.get(`${id}:${slot}`) ?? { id, texts: [] };
    // Placed by part number, so the order of the map doesn't matter; a lost part leaves a hole
    // that `join` takes as empty text.
    row.texts[part] = text;
    rows.set(`${id}:${slot}`, row);
  }
  return Array.from(rows.values(), ({ id, texts }) => [id, texts]);
}

function readPartKey(key: string, partKey: string) {
  // After the prefix, `7:1:0` means row 7, slot 1, part 0; a number left off counts as 0.
  const [id = 0, slot = 0, part = 0] = partKey.slice(partPrefix(key).length).split(':').map(Number);
  return { id, slot, part };
}

function isConversationRow(
  row: Record<string, unknown>,
): row is { conversation: string; messages: unknown[] } {
  return typeof row.conversation === 'string' && Array.isArray(row.messages);
}
