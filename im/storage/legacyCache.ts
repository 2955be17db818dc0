/*
 * Loads the chats of the older service from two sources, the cache in the record store and the
 * phone's old database. Each source is read through attempt, so when one fails the other still
 * shows and the failure is handed on as recoveryError. joinConversations then merges both by
 * conversation key, and withoutCleared takes out private chats that were cleared. Messages are not
 * paged here: the cached ones go to createPageReader, whose function the caller uses to page on.
 */
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import {
  isBundledRetiredImCacheScope,
  retiredImUserIds,
  visibleRetiredImMessage,
} from '@/im/model/retiredUsers';
import { toNativeImConversation } from '@/im/model/toNativeImConversation';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import type { LegacyImOwner } from '@/platform/native-modules/types';
import { recordStore } from '@/platform/record-store/recordStore';
import '@/ui/i18n/messages/messageCache';
import { t } from '@/ui/i18n/t';
import { createPageReader, type LegacyImHistoryPage } from './legacy/createPageReader';
import { legacyImMessage } from './legacy/legacyMessage';
import {
  type LegacyImCache,
  legacyConversation,
  legacyGroup,
  legacyImCacheKey,
  legacyProfile,
  parseLegacyImCache,
} from './legacy/parseLegacyCache';
import type { LegacyImConversation, LegacyImHistoryDatabase } from './legacyHistoryDatabase';
import { readImPrivateHistoryBoundary } from './privateHistoryBoundary';
import { isRetiredChat } from './snapshot/removeRetiredUsers';
import type { ImAccountScope } from './snapshot/types';

/** Chats of the older service, for reading only. */
export interface LegacyImHistory {
  readonly owner: LegacyImOwner;
  /**
   * Groups and profiles aren't cut down along with these, so they can name chats that are missing
   * here.
   */
  readonly conversations: readonly NativeImConversation[];
  readonly groups: readonly ImGroupRecord[];
  readonly profiles: ReadonlyMap<string, NativeImProfile>;
  /**
   * "cache-only" stands both for no database given and for one whose list couldn't be read;
   * recoveryError tells them apart unless the cache failed too.
   */
  readonly coverage: 'database-reader' | 'cache-only';
  /** What of the history couldn't be read. */
  readonly recoveryError?: unknown;
  /**
   * Without a cursor it starts at the newest messages; the cursor of one page asks for the next.
   */
  readonly readPage: (
    kind: ImConversationKind,
    targetId: string,
    cursor?: string,
    pageSize?: number,
  ) => Promise<LegacyImHistoryPage>;
}

/** Null for accounts that have no such history. */
export async function loadLegacyImHistory(
  scope: ImAccountScope,
  imUserId: string,
  database?: LegacyImHistoryDatabase,
): Promise<LegacyImHistory | null> {
  // A blank name would give a key that doesn't stand for one account, so all three must hold more
  // than spaces.
  const isNamed = [imUserId, scope.accountId, scope.address].every((text) => text?.trim());
  if (!isNamed || isBundledRetiredImCacheScope(scope)) return null;
  const owner = { scopeKey: legacyImCacheKey(scope), imUserId };
  // The fallback is an argument and so is worked out on each load, before the record is read. The
  // parser therefore has to take null without throwing.
  const cache = await attempt(
    async () => parseLegacyImCache(await recordStore.get(owner.scopeKey), scope, imUserId),
    parseLegacyImCache(null, scope, imUserId),
  );
  // No database gives an empty list and no failure, which is why coverage below also looks at the
  // database itself.
  const listed = await attempt(async () => (await database?.listConversations(owner)) ?? [], []);
  const joined = joinConversations(cache.value, listed.value, imUserId);
  return {
    owner,
    ...joined,
    conversations: await withoutCleared(joined.conversations, imUserId),
    coverage: database && !listed.failure ? 'database-reader' : 'cache-only',
    recoveryError: cache.failure ?? listed.failure,
    readPage: createPageReader(owner, cache.value.messages, cache.failure, database),
  };
}

/** Of a private chat that the user has cleared since, not even its last words show. */
async function withoutCleared(
  conversations: readonly NativeImConversation[],
  imUserId: string,
): Promise<readonly NativeImConversation[]> {
  const left = await Promise.all(
    conversations.map(async (conversation) => {
      const { kind, targetId, latest } = conversation;
      const boundary =
        kind === 'private' ? await readImPrivateHistoryBoundary(imUserId, targetId) : 0;
      // With a boundary of 10, a last message at 10 hides the chat and one at 11 keeps it. A chat
      // without a last message counts as time 0 and goes once there is any boundary. Groups have
      // none and stay.
      return boundary > 0 && (latest?.sentTime ?? 0) <= boundary ? [] : [conversation];
    }),
  );
  return left.flat();
}

async function attempt<T>(
  work: () => Promise<T>,
  otherwise: T,
): Promise<{ readonly value: T; readonly failure?: unknown }> {
  try {
    return { value: await work() };
  } catch (failure) {
    // The failure is kept instead of thrown, so that the caller can go on with the fallback.
    return { value: otherwise, failure };
  }
}

/** The conversations of the cache come first; the database adds what it alone knows. */
function joinConversations(
  cache: LegacyImCache,
  listed: readonly LegacyImConversation[],
  imUserId: string,
): Pick<LegacyImHistory, 'conversations' | 'groups' | 'profiles'> {
  const retiredUserIds = retiredImUserIds();
  // Setting a key that a Map already has keeps its place, so cached conversations stay in front
  // even when they get a newer message below.
  const conversations = new Map(cache.conversations.map((known) => [known.key, known]));
  const groups = new Map(cache.groups.map((group) => [group.id, group]));
  const profiles = new Map(cache.profiles);
  for (const row of listed) {
    const mapped = toNativeImConversation(row, imUserId);
    if (!mapped || isRetiredChat(mapped.key, retiredUserIds)) continue;
    const { key, kind, targetId, pinned } = mapped;
    const title = row.legacyTitle;
    // A cached group keeps its name. An empty title falls back to the general one, as a group
    // can't go without a record.
    if (kind === 'group' && !groups.has(targetId)) {
      groups.set(targetId, legacyGroup(targetId, title || t('social.groupChat')));
    }
    if (kind === 'private' && title && !profiles.has(targetId)) {
      profiles.set(targetId, legacyProfile(targetId, title));
    }
    const latest =
      mapped.latest && visibleRetiredImMessage(legacyImMessage(mapped.latest), retiredUserIds);
    const known = conversations.get(key);
    // With -1 for no message, even one sent at time 0 counts as newer. At equal times the cached
    // message stays.
    const isNewer = latest && latest.sentTime > (known?.latest?.sentTime ?? -1);
    // Pinned is taken from the database only for a conversation that the cache doesn't know.
    const conversation = known ?? { ...legacyConversation(kind, targetId), pinned };
    conversations.set(key, isNewer ? { ...conversation, latest } : conversation);
  }
  return {
    conversations: [...conversations.values()],
    groups: [...groups.values()],
    profiles,
  };
}
