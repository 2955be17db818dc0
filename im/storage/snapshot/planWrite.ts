/*
 * Works out what a save has to write, without touching the store: the texts of new parts, and an
 * index that names them together with the rows kept from before. A conversation whose message list
 * is the same object as in the last save keeps its entry; another one is staged where no stored
 * row lies. Limits are checked before a plan is returned, so one that breaks them throws while
 * nothing is written.
 */
import { NativeImMessageCapacityError } from '@/im/model/messageBudget';
import { clock } from '@/platform/clock/clock';
import {
  type IndexEntry,
  MAX_ENTRIES,
  MAX_PARTS,
  MAX_PENDING,
  METADATA_ROW,
  type NativeImCacheIndex,
  otherSlot,
  pendingCount,
  rowPartKeys,
  type Slot,
} from './cacheIndex';
import type { PersistedNativeImConversation } from './conversations';
import { pendingMessagesInNativeImWindow } from './pendingMessages';
import { persistMessage } from './persistMessage';
import { isRetiredChat } from './removeRetiredUsers';
import { keptMessages, metadataRow, persistConversations } from './rowContents';
import { splitRow } from './splitRow';
import type { NativeImCacheSnapshot } from './types';

/** The last save of a scope. What is the same object since then needs no writing. */
export interface LastWrite {
  readonly index: NativeImCacheIndex;
  readonly snapshot: NativeImCacheSnapshot;
  readonly conversations: readonly PersistedNativeImConversation[];
  readonly entries: ReadonlyMap<string, IndexEntry>;
}

interface WritePlan {
  /** None of them is named by the index that is stored now. */
  readonly parts: ReadonlyMap<string, string>;
  readonly result: LastWrite;
}

/** The rows that are stored. They stay as they are until the index changes, so new ones go elsewhere. */
export interface TakenRows {
  readonly ids: ReadonlySet<number>;
  readonly metadataSlot?: Slot;
}

/** Null when all is stored already. */
export function planWrite(
  key: string,
  snapshot: NativeImCacheSnapshot,
  taken: TakenRows,
  last: LastWrite | null,
  retiredUserIds: ReadonlySet<string>,
): WritePlan | null {
  const parts = new Map<string, string>();
  const stage = (id: number, slot: Slot, row: unknown): number => {
    // The number of parts is returned for the index entry, since the part keys are worked out from
    // it.
    const texts = splitRow(JSON.stringify(row));
    const keys = rowPartKeys(key, id, slot, texts.length);
    for (const [part, partKey] of keys.entries()) parts.set(partKey, texts[part] ?? '');
    return texts.length;
  };

  const conversations =
    last?.snapshot.conversations === snapshot.conversations
      ? last.conversations
      : persistConversations(snapshot, retiredUserIds);
  const listed = new Set(conversations.map((conversation) => conversation.key));
  const nextId = freeIds(taken.ids);
  const entries = new Map<string, IndexEntry>();
  for (const [conversation, messages] of snapshot.messages) {
    const isListed = listed.has(conversation);
    const hasPending = pendingMessagesInNativeImWindow(messages).length > 0;
    // An unlisted conversation, such as one cut off by the limit in `persistConversations`, is
    // stored just for its unsent messages.
    if (isRetiredChat(conversation, retiredUserIds) || (!isListed && !hasPending)) continue;
    const known = last?.entries.get(conversation);
    if (known && last?.snapshot.messages.get(conversation) === messages) {
      entries.set(conversation, known);
      continue;
    }
    const kept = keptMessages(messages, retiredUserIds);
    const pending = pendingMessagesInNativeImWindow(kept).length;
    // Filtering can empty the list or take its last unsent message, so both are tested again on
    // what is left.
    if (kept.length === 0 || (!isListed && pending === 0)) continue;
    // A known conversation keeps its id and changes its slot, which leaves the stored row intact;
    // a new one gets a free id. An entry holds id, slot, part count and pending count in this
    // order.
    const id = known?.[0] ?? nextId();
    const slot = otherSlot(known?.[1]);
    const count = stage(id, slot, { conversation, messages: kept.map(persistMessage) });
    entries.set(conversation, [id, slot, count, pending]);
  }
  const rows = [...entries.values()];
  requireRoom(rows);

  const isMetadataKept = last !== null && hasSameMetadata(last.snapshot, snapshot);
  // Entries are compared as objects, since a kept one is the very tuple of the last index. A
  // dropped or reordered conversation stages no parts but still shows up here, and so gets a new
  // index.
  if (isMetadataKept && parts.size === 0 && hasSameItems(rows, last.index.entries)) return null;
  const metadataSlot = otherSlot(taken.metadataSlot);
  const metadata = isMetadataKept
    ? last.index.metadata
    : ([
        metadataSlot,
        stage(METADATA_ROW, metadataSlot, metadataRow(snapshot, conversations, retiredUserIds)),
      ] as const);
  // The sum starts with the parts of the metadata row: 1 there and rows of 3 and 2 make 6.
  if (rows.reduce((sum, [, , count]) => sum + count, metadata[1]) > MAX_PARTS) {
    throw new Error('IM cache exceeds fragment budget');
  }
  const written = {
    version: 2,
    scope: key,
    updatedAt: clock.now(),
    metadata,
    entries: rows,
  } as const;
  return { parts, result: { index: written, snapshot, conversations, entries } };
}

function requireRoom(rows: readonly IndexEntry[]): void {
  if (pendingCount(rows) > MAX_PENDING) throw new NativeImMessageCapacityError('pending');
  if (rows.length > MAX_ENTRIES) throw new Error('Too many IM cache conversations');
}

function freeIds(taken: ReadonlySet<number>): () => number {
  let id = -1;
  return () => {
    // With 0 and 2 taken, the calls give 1, 3, 4. The counter never goes back, so no id is given
    // twice within a plan.
    do id += 1;
    while (taken.has(id));
    return id;
  };
}

function hasSameMetadata(one: NativeImCacheSnapshot, other: NativeImCacheSnapshot): boolean {
  // Messages are left out because they are compared list by list, and `updatedAt` because a newer
  // time alone is no reason to write.
  return (
    one.conversations === other.conversations &&
    one.groups === other.groups &&
    one.privateConversations === other.privateConversations &&
    one.profiles === other.profiles
  );
}

function hasSameItems<T>(one: readonly T[], other: readonly T[]): boolean {
  return one.length === other.length && one.every((item, index) => item === other[index]);
}
