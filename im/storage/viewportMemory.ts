/*
 * Holds for each chat key where its list was anchored and which message was seen last: in a map
 * that can be read synchronously, and as JSON in the record store. Loading fills the map in
 * batches, and remembering a position updates it at once but writes only after 200 ms without
 * another change. Clearing writes immediately. Values from callers and from the store alike pass
 * through `createMemory`, which drops the fields that can't be used.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { recordStore } from '@/platform/record-store/recordStore';
import { isNonEmpty } from '../model/fieldChecks';

/** Where the user was reading a chat. */
export interface NativeImChatViewportMemory {
  /** The message that the list was held by. */
  readonly anchorMessageId?: string;
  /** How far that message was scrolled; unset for 0. */
  readonly anchorOffset?: number;
  /**
   * Doesn't depend on the anchor, and stays when a later change names none.
   */
  readonly lastSeenMessageId?: string;
}

interface ChatPlace {
  readonly userId?: string;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly topicId?: string;
}

const QUIET_MS = 200;
/**
 * An entry with this value counts as loaded; a chat that isn't loaded has no entry.
 */
const EMPTY: NativeImChatViewportMemory = {};

/** A change made while a chat's memory loads is newer than what is stored. */
const memories = new Map<string, NativeImChatViewportMemory>();
/**
 * All keys of a batch share one promise; a key is taken out when its load ends.
 */
const loads = new Map<string, Promise<void>>();
/**
 * A key in here has a change that isn't written yet.
 */
const writeTimers = new Map<string, ReturnType<typeof setTimeout>>();

export function nativeImChatViewportMemoryKey(place: ChatPlace): string {
  const { userId = '', kind, targetId, topicId } = place;
  return `${userId}:${conversationKey(kind, targetId)}${topicId ? `:${topicId}` : ''}`;
}

/** For use while a list lays out; undefined until the chat's memory is loaded. */
export function readNativeImChatViewportMemory(
  key: string,
): NativeImChatViewportMemory | undefined {
  return memories.get(key);
}

export async function hydrateNativeImChatViewportMemory(
  key: string,
): Promise<NativeImChatViewportMemory> {
  await prewarmNativeImChatViewportMemories([key]);
  // The call above returns at once if somebody else is already loading this key, so that load has
  // to be awaited here.
  await loads.get(key);
  return memories.get(key) ?? EMPTY;
}

export async function prewarmNativeImChatViewportMemories(keys: readonly string[]): Promise<void> {
  const missing = keys.filter((key) => key && !memories.has(key) && !loads.has(key));
  if (missing.length === 0) return;
  const load = loadMemories(missing);
  // `loadMemories` waits for the store before it deletes any entry, so these are set in time to be
  // deleted.
  for (const key of missing) loads.set(key, load);
  await load;
}

export function rememberNativeImChatViewportPosition(
  key: string,
  anchorMessageId?: string,
  anchorOffset = 0,
  lastSeenMessageId?: string,
): void {
  const known = memories.get(key) ?? EMPTY;
  const memory = createMemory(
    anchorMessageId,
    anchorOffset,
    lastSeenMessageId ?? known.lastSeenMessageId,
  );
  // Compared after `createMemory`, so an offset of 0 equals an unset one and starts no write.
  const isKnown =
    memory.anchorMessageId === known.anchorMessageId &&
    memory.anchorOffset === known.anchorOffset &&
    memory.lastSeenMessageId === known.lastSeenMessageId;
  if (isKnown) return;
  memories.set(key, memory);
  clearTimeout(writeTimers.get(key));
  writeTimers.set(
    key,
    setTimeout(() => flushNativeImChatViewportMemory(key), QUIET_MS),
  );
}

/** Stores a change at once that would wait for the list to rest. */
export function flushNativeImChatViewportMemory(key: string): void {
  if (writeTimers.has(key)) writeMemory(key);
}

export function clearNativeImChatViewportMemory(key: string): void {
  // Set rather than deleted: a load still under way then finds an entry and doesn't bring the old
  // place back.
  memories.set(key, EMPTY);
  writeMemory(key);
}

/** The place in a chat is a convenience: what can't be read or stored is forgotten. */
async function loadMemories(keys: readonly string[]): Promise<void> {
  const records = await recordStore
    .getMany(keys.map(recordKey))
    .catch(() => new Map<string, string>());
  for (const key of keys) {
    // Asked after the wait, as a change or a clear may have come meanwhile.
    if (!memories.has(key)) memories.set(key, parseMemory(records.get(recordKey(key))));
    loads.delete(key);
  }
}

function writeMemory(key: string): void {
  // A write made ahead of its timer must call it off, or the same change would be written twice.
  clearTimeout(writeTimers.get(key));
  writeTimers.delete(key);
  const memory = memories.get(key) ?? EMPTY;
  // The offset needs no check: it is kept only together with an anchor.
  const isEmpty = !memory.anchorMessageId && !memory.lastSeenMessageId;
  const write = isEmpty
    ? recordStore.remove(recordKey(key))
    : recordStore.set(recordKey(key), JSON.stringify(memory));
  write.catch(() => undefined);
}

function parseMemory(text = ''): NativeImChatViewportMemory {
  const record = parseJson(text);
  if (!isRecord(record)) return EMPTY;
  return createMemory(record.anchorMessageId, record.anchorOffset, record.lastSeenMessageId);
}

function createMemory(
  anchorMessageId: unknown,
  anchorOffset: unknown,
  lastSeenMessageId: unknown,
): NativeImChatViewportMemory {
  // An offset means nothing without its message: an offset of 7 with only a last seen "s" becomes
  // just the "s".
  const hasAnchor = isNonEmpty(anchorMessageId);
  return {
    ...(hasAnchor && { anchorMessageId }),
    ...(hasAnchor && isOffset(anchorOffset) && { anchorOffset }),
    ...(isNonEmpty(lastSeenMessageId) && { lastSeenMessageId }),
  };
}

function isOffset(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value > 0;
}

function recordKey(key: string): string {
  return `@native_im_viewport:${key}`;
}
