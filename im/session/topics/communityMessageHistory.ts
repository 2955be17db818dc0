/*
 * Holds lists of messages in memory, so that a conversation that is opened again can go on from
 * where it was left. Remembering stores a list with two deadlines, both counted from its last
 * sync; reading drops what has expired and moves the list to the end. The order of the map is thus
 * the order of use, and `makeRoom` drops from its front. Lost access to a group removes its lists
 * at once.
 */
import {
  COMMUNITY_MESSAGE_LIMIT,
  type CommunityMessage,
  communityMessagesBytes,
} from '@/im/model/topics/communityMessages';
import { clock } from '@/platform/clock/clock';
import { subscribeAllGroupTopicAccess } from './topicAccess';

/** A list of messages as it was left, with all that is needed to go on from there. */
export interface CommunityMessageHistorySnapshot {
  readonly messages: readonly CommunityMessage[];
  readonly capped: boolean;
  readonly historical: boolean;
  readonly hasEarlier: boolean;
  readonly afterCursor?: string;
  readonly beforeCursor?: string;
  readonly clearSequence: string;
  readonly readSequence: string;
  /** When the service was last heard of. */
  readonly lastSyncedAt: number;
}

export interface CachedCommunityHistory {
  readonly snapshot: CommunityMessageHistorySnapshot;
  /** Until then nothing has to be read anew. */
  readonly freshUntil: number;
}

interface HistoryOwner {
  /** Made by `communityPendingOwner`. */
  readonly owner: string;
  readonly groupId: string;
  readonly accessRevision: string;
  readonly conversationType: string;
  readonly targetId: string;
}

interface Entry extends CachedCommunityHistory {
  readonly groupId: string;
  readonly bytes: number;
  readonly retainUntil: number;
}

export const COMMUNITY_MESSAGE_HISTORY_FRESH_MS = 15_000;
export const COMMUNITY_MESSAGE_HISTORY_RETAIN_MS = 120_000;
const MAX_ENTRIES = 24;
const MAX_BYTES = 8_388_608;

/** The one used last comes last. */
const entries = new Map<string, Entry>();
/** Lists are never changed, so each is measured once. */
const sizes = new WeakMap<readonly CommunityMessage[], number>();

/**
 * The access revision is a part of the key, so a list kept under earlier rights isn't found under
 * new ones. JSON keeps the parts apart whatever characters they hold.
 */
export function communityMessageHistoryCacheKey(of: HistoryOwner): string {
  return JSON.stringify([
    of.owner,
    of.conversationType,
    of.targetId,
    of.groupId,
    of.accessRevision,
  ]);
}

export function readCommunityMessageHistory(key: string): CachedCommunityHistory | undefined {
  const now = clock.now();
  for (const [each, { retainUntil }] of entries) {
    if (retainUntil <= now) entries.delete(each);
  }
  const entry = entries.get(key);
  if (!entry) return undefined;
  // A map keeps the place of a key that is set again, so it must be deleted first to move to the
  // end.
  entries.delete(key);
  entries.set(key, entry);
  return { snapshot: entry.snapshot, freshUntil: entry.freshUntil };
}

export function rememberCommunityMessageHistory(
  key: string,
  groupId: string,
  snapshot: CommunityMessageHistorySnapshot,
): void {
  const { messages, lastSyncedAt } = snapshot;
  if (messages.length > COMMUNITY_MESSAGE_LIMIT) return;
  // Counts from the last sync, not from now: a list synced 100 seconds ago is kept for 20 more.
  const retainUntil = lastSyncedAt + COMMUNITY_MESSAGE_HISTORY_RETAIN_MS;
  if (retainUntil <= clock.now()) {
    entries.delete(key);
    return;
  }
  const bytes = sizes.get(messages) ?? communityMessagesBytes(messages);
  sizes.set(messages, bytes);
  // A list too big on its own is turned away here, so `makeRoom` never has to drop the entry just
  // added.
  if (bytes > MAX_BYTES) return;
  entries.delete(key);
  const freshUntil = lastSyncedAt + COMMUNITY_MESSAGE_HISTORY_FRESH_MS;
  entries.set(key, { groupId, snapshot, bytes, freshUntil, retainUntil });
  makeRoom();
}

export function invalidateCommunityMessageHistory(key: string): void {
  entries.delete(key);
}

function invalidateCommunityMessageHistoryForGroup(groupId: string): void {
  // Deleting from a map while going through it is allowed and skips no other entry.
  for (const [key, entry] of entries) {
    if (entry.groupId === groupId) entries.delete(key);
  }
}

function makeRoom(): void {
  // Lists of 5,000,000 and 4,000,000 bytes exceed the 8,388,608 allowed: the older goes, and
  // 4,000,000 remain.
  let total = [...entries.values()].reduce((sum, { bytes }) => sum + bytes, 0);
  for (const [key, { bytes }] of entries) {
    if (entries.size <= MAX_ENTRIES && total <= MAX_BYTES) return;
    entries.delete(key);
    total -= bytes;
  }
}

// Set up once, when the module is first loaded, and kept for as long as it lives.
subscribeAllGroupTopicAccess(invalidateCommunityMessageHistoryForGroup);
