import { isRecord } from '@/api/isRecord';
import { NATIVE_IM_MESSAGE_BUDGET } from '@/im/model/messageBudget';
import { ImCacheDamage } from './cacheDamage';
import { partPrefix } from './cacheKeys';

export const METADATA_ROW = -1;
export const MAX_PARTS = 1024;
export const MAX_PENDING = NATIVE_IM_MESSAGE_BUDGET.pendingMessages;
/** Conversations with sent messages, and those that hold nothing but unsent ones. */
export const MAX_ENTRIES = NATIVE_IM_MESSAGE_BUDGET.conversations + MAX_PENDING;
/** While a write runs, each conversation may have an old row and a new one. */
const MAX_ROW_ID = MAX_ENTRIES * 2 - 1;

/** Where the rewritten copy of a row goes, so that the committed one stays until the index changes. */
export type Slot = 0 | 1;

/** A conversation's row: its id, slot, number of parts and number of unsent messages. */
export type IndexEntry = readonly [id: number, slot: Slot, parts: number, pending: number];

/** Names the rows that count. Writing it is what commits a save. */
export interface NativeImCacheIndex {
  readonly version: 2;
  readonly scope: string;
  readonly updatedAt: number;
  readonly metadata: readonly [slot: Slot, parts: number];
  readonly entries: readonly IndexEntry[];
}

export function parseIndex(text: string, key: string): NativeImCacheIndex {
  const index: unknown = JSON.parse(text);
  if (!isIndex(index, key)) throw new ImCacheDamage('Invalid IM cache index');
  return index;
}

function isIndex(index: unknown, key: string): index is NativeImCacheIndex {
  if (!isRecord(index) || index.version !== 2 || index.scope !== key) return false;
  const { updatedAt, metadata, entries } = index;
  if (!Number.isFinite(updatedAt) || !Array.isArray(metadata) || !Array.isArray(entries)) {
    return false;
  }
  if (metadata.length !== 2 || !isSlot(metadata[0]) || !isWithin(metadata[1], 1, MAX_PARTS)) {
    return false;
  }
  if (entries.length > MAX_ENTRIES || !entries.every(isEntry)) return false;
  const parts = entries.reduce((sum, entry) => sum + entry[2], metadata[1]);
  return (
    new Set(entries.map(([id]) => id)).size === entries.length &&
    parts <= MAX_PARTS &&
    pendingCount(entries) <= MAX_PENDING
  );
}

function isEntry(entry: unknown): entry is IndexEntry {
  if (!Array.isArray(entry) || entry.length !== 4) return false;
  const [id, slot, parts, pending] = entry;
  return (
    isWithin(id, 0, MAX_ROW_ID) &&
    isSlot(slot) &&
    isWithin(parts, 1, MAX_PARTS) &&
    isWithin(pending, 0, MAX_PENDING)
  );
}

function isSlot(value: unknown): value is Slot {
  return value === 0 || value === 1;
}

function isWithin(value: unknown, min: number, max: number): value is number {
  return Number.isSafeInteger(value) && Number(value) >= min && Number(value) <= max;
}

export function pendingCount(entries: readonly IndexEntry[]): number {
  return entries.reduce((sum, entry) => sum + entry[3], 0);
}

export function otherSlot(slot: Slot | undefined): Slot {
  return slot === 0 ? 1 : 0;
}

export function rowPartKeys(key: string, id: number, slot: Slot, parts: number): string[] {
  const prefix = partPrefix(key);
  return Array.from({ length: parts }, (_, part) => `${prefix}${id}:${slot}:${part}`);
}

export function indexPartKeys(key: string, { metadata, entries }: NativeImCacheIndex): string[] {
  return [
    ...rowPartKeys(key, METADATA_ROW, ...metadata),
    ...entries.flatMap(([id, slot, parts]) => rowPartKeys(key, id, slot, parts)),
  ];
}
