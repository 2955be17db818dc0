/*
 * Reads the saved text of the older chats back into conversations, messages, groups and profiles.
 * A text that is too long, belongs to another account or has the wrong overall shape throws, while
 * a single unusable conversation, group or profile is left out. Messages are collected first from
 * the lists and then from the conversations' latest ones; after sorting, the latest message of
 * each chat is determined anew. Retired users are dropped along the way.
 */
import { isRecord } from '@/api/isRecord';
import { conversationKey } from '@/im/model/conversationKey';
import { isNonEmpty, isOneOf, textOrNone } from '@/im/model/fieldChecks';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { retiredImUserIds, visibleRetiredImMessage } from '@/im/model/retiredUsers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import { SINGLE_KEYS, scopeKey } from '../snapshot/cacheKeys';
import { sortMessages } from '../snapshot/persistMessage';
import { isRetiredChat } from '../snapshot/removeRetiredUsers';
import type { ImAccountScope } from '../snapshot/types';
import { parseLegacyMessage } from './parseLegacyMessage';

/** What the app kept of its chats while they ran on the older service. */
export interface LegacyImCache {
  /**
   * Those from the saved list come first, followed by chats of which only messages were kept.
   */
  readonly conversations: readonly NativeImConversation[];
  /** In order of time. */
  readonly messages: ReadonlyMap<string, readonly NativeImMessage[]>;
  readonly groups: readonly ImGroupRecord[];
  readonly profiles: ReadonlyMap<string, NativeImProfile>;
}

/**
 * Counted in characters of the string, not in bytes: 32 × 1024 × 1024.
 */
const MAX_LENGTH = 33_554_432;

/**
 * The saved cache carries this key as its scope too, and parsing compares the two.
 */
export function legacyImCacheKey(scope: ImAccountScope): string {
  return scopeKey(SINGLE_KEYS, scope);
}

export function parseLegacyImCache(
  text: string | null,
  scope: ImAccountScope,
  ownUserId: string,
): LegacyImCache {
  // No saved text is a normal case and gives an empty cache.
  if (!text) return { conversations: [], messages: new Map(), groups: [], profiles: new Map() };
  // Checked before parsing, which would need memory for the whole content.
  if (text.length > MAX_LENGTH) throw new Error('LEGACY_IM_CACHE_TOO_LARGE');
  const cache = requireCache(JSON.parse(text), legacyImCacheKey(scope));
  const retiredUserIds = retiredImUserIds();
  const messages = new Map<string, Map<string, NativeImMessage>>();

  // Collects messages by conversation and id. The first copy of an id is kept, so one from the
  // lists wins over the same message given as a conversation's latest.
  function add(value: unknown, key: string): void {
    const message = parseLegacyMessage(value, key, ownUserId);
    const visible = message && visibleRetiredImMessage(message, retiredUserIds);
    if (!visible || isRetiredChat(key, retiredUserIds)) return;
    const list = messages.get(key) ?? new Map<string, NativeImMessage>();
    if (!list.has(visible.id)) list.set(visible.id, visible);
    messages.set(key, list);
  }

  for (const [key, list] of Object.entries(cache.messages)) {
    if (!Array.isArray(list)) throw new Error('LEGACY_IM_CACHE_MESSAGES_INVALID');
    for (const message of list) add(message, key);
  }
  const conversations = new Map<string, NativeImConversation>();
  for (const value of cache.conversations) {
    const conversation = parseConversation(value);
    if (!conversation || isRetiredChat(conversation.key, retiredUserIds)) continue;
    // The latest message may be missing from the lists. Adding it here gives the chat at least
    // that one in its history.
    if (isRecord(value)) add(value.latest, conversation.key);
    conversations.set(conversation.key, conversation);
  }
  const sorted = new Map(
    Array.from(messages, ([key, list]) => [key, sortMessages([...list.values()])]),
  );
  // Takes the newest collected message as the latest, not the one saved with the conversation. A
  // chat without a saved conversation gets one made from that message; a known one keeps its place
  // and its other fields.
  for (const [key, list] of sorted) {
    const latest = list.at(-1);
    if (!latest) continue;
    const known =
      conversations.get(key) ?? legacyConversation(latest.conversationKind, latest.targetId);
    conversations.set(key, { ...known, latest });
  }
  return {
    conversations: [...conversations.values()],
    messages: sorted,
    groups: cache.groups.flatMap((group) => parseGroup(group) ?? []),
    profiles: new Map(
      Object.entries(cache.profiles).flatMap(([userId, value]) => {
        // Both a retired user and an invalid profile end as undefined and add no entry.
        const profile = retiredUserIds.has(userId) ? undefined : parseProfile(value, userId);
        return profile ? [[userId, profile] as const] : [];
      }),
    ),
  };
}

/** One that only the older history knows. */
export function legacyConversation(
  kind: NativeImConversation['kind'],
  targetId: string,
): NativeImConversation {
  // The counts start at zero, and parsing doesn't take over saved ones: an older chat brings no
  // unread messages.
  return {
    key: conversationKey(kind, targetId),
    kind,
    targetId,
    hasLegacyHistory: true,
    unreadCount: 0,
    mentionCount: 0,
    pinned: false,
  };
}

/** Nobody can write there any more. */
export function legacyGroup(id: string, name: string): ImGroupRecord {
  // The parsed group replaces the member counts but not the two last fields, so a saved group
  // can't become writable again.
  return { id, name, memberCount: 0, memberLimit: 0, readOnly: true, canSendMessages: false };
}

export function legacyProfile(userId: string, name: string): NativeImProfile {
  return { userId, name, address: '', aLevel: null, personalHashrate: '0' };
}

function requireCache(cache: unknown, key: string) {
  // The scope must match as well as the version, or one account would be shown the chats of
  // another.
  if (isRecord(cache) && cache.version === 1 && cache.scope === key) {
    const { conversations, messages, groups, profiles } = cache;
    const isComplete = Array.isArray(conversations) && Array.isArray(groups);
    if (isComplete && isRecord(messages) && isRecord(profiles)) {
      return { conversations, messages, groups, profiles };
    }
  }
  throw new Error('LEGACY_IM_CACHE_OWNER_OR_FORMAT_INVALID');
}

function parseConversation(value: unknown): NativeImConversation | undefined {
  const { kind, targetId, key, pinned, hiddenAt } = isRecord(value) ? value : {};
  if (!isOneOf(kind, ['group', 'private'] as const) || !isNonEmpty(targetId)) return undefined;
  const conversation = legacyConversation(kind, targetId);
  // The key is built anew from kind and target; an entry whose saved key differs is dropped, since
  // its messages would be filed under another chat.
  if (key !== conversation.key) return undefined;
  // Zero counts as a time. Without a finite number the field is left out altogether.
  const isHidden = typeof hiddenAt === 'number' && Number.isFinite(hiddenAt);
  return { ...conversation, pinned: pinned === true, ...(isHidden && { hiddenAt }) };
}

function parseGroup(value: unknown): ImGroupRecord | undefined {
  // The id must not be empty, whereas an empty name is accepted.
  if (!isRecord(value) || !isNonEmpty(value.id) || typeof value.name !== 'string') return undefined;
  return {
    ...legacyGroup(value.id, value.name),
    groupNo: textOrNone(value.groupNo),
    portraitUri: textOrNone(value.portraitUri),
    official: value.official === true,
    memberCount: numberOr(value.memberCount, 0),
    memberLimit: numberOr(value.memberLimit, 0),
  };
}

function parseProfile(value: unknown, userId: string): NativeImProfile | undefined {
  // The user id within the profile has to equal the key it was saved under.
  if (!isRecord(value) || value.userId !== userId || typeof value.name !== 'string') {
    return undefined;
  }
  return {
    ...legacyProfile(userId, value.name),
    address: textOrNone(value.address) ?? '',
    socialUid: textOrNone(value.socialUid),
    nickname: textOrNone(value.nickname),
    portraitUri: textOrNone(value.portraitUri),
    aLevel: numberOr(value.aLevel, null),
    personalHashrate: textOrNone(value.personalHashrate) ?? '0',
  };
}

/**
 * A number saved as text, such as "12", isn't converted but gives the fallback, as does a value
 * too large to be finite.
 */
function numberOr<T>(value: unknown, other: T): number | T {
  return typeof value === 'number' && Number.isFinite(value) ? value : other;
}
