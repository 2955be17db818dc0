/*
 * Stores a scope as one JSON record under its own key and reads it back. A write trims the
 * snapshot to fixed limits, replaces the record and only then prunes other scopes, sparing those
 * in use or with unsent messages. A read is strict and throws on a record of the wrong form,
 * version or scope, while salvage takes the fields that still have their form. Both ends rely on
 * the same stored form, so a change to the record built here must still pass the check made on
 * reading.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { boundNativeImMessages, retainNativeImMessageWindow } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { retiredImUserIds } from '@/im/model/retiredUsers';
import { clock } from '@/platform/clock/clock';
import type { RecordStore } from '@/platform/record-store/types';
import { SINGLE_KEYS } from './cacheKeys';
import { cleanUp } from './cleanUp';
import { persistConversation } from './conversations';
import { isStoredPendingMessage, pendingMessagesInNativeImWindow } from './pendingMessages';
import { persistMessage, sortMessages } from './persistMessage';
import { pruneCaches } from './pruneCaches';
import { removeRetiredUsersFromCache } from './removeRetiredUsers';
import { isStoredSnapshot, requireStoredSnapshot, salvageFields } from './storedSnapshot';
import type { CacheLayout, NativeImCacheSnapshot } from './types';

const WINDOW = 300;
const MAX_CONVERSATIONS = 100;
/**
 * Holds for groups, private conversations and profiles separately.
 */
const MAX_RECORDS = 500;

/** The whole snapshot in one record, which a save replaces. */
export function createSingleKeyLayout(
  store: RecordStore,
  isInUse: (key: string) => boolean,
): CacheLayout {
  async function read(key: string) {
    const text = await store.get(key);
    return text === null ? null : parseSnapshot(text, key);
  }

  async function write(key: string, snapshot: NativeImCacheSnapshot): Promise<void> {
    await store.set(key, JSON.stringify(toRecord(key, snapshot)));
    // Comes after the new record is stored, so pruning can't cost a scope its place before its own
    // save is done.
    await cleanUp(() =>
      pruneCaches(store, {
        prefix: SINGLE_KEYS,
        isInUse,
        readAge,
        remove: async (obsolete) => {
          await store.remove(obsolete);
          return true;
        },
      }),
    );
  }

  // A write puts a whole new record over the old one without reading it, so it serves as `replace`
  // even where the old text is damaged.
  return {
    read,
    write,
    replace: write,
    remove: (key) => store.remove(key),
    async salvage(key) {
      const record = parseJson((await store.get(key)) ?? '');
      return salvageFields(isRecord(record) ? record : {});
    },
  };
}

function parseSnapshot(text: string, key: string) {
  // Text cut short throws here; valid JSON that is no record, such as `5`, becomes an empty one
  // and fails the check below.
  const record: unknown = JSON.parse(text);
  return requireStoredSnapshot(isRecord(record) ? record : {}, key);
}

function toRecord(key: string, snapshot: NativeImCacheSnapshot) {
  // Retired users go before the cuts, so they take up none of the limited places.
  const visible = removeRetiredUsersFromCache(snapshot, retiredImUserIds());
  const conversations = visible.conversations.slice(0, MAX_CONVERSATIONS);
  const listed = new Set(conversations.map((conversation) => conversation.key));
  // Left out before the budget is applied, so these messages don't count towards it.
  const own = Array.from(
    visible.messages,
    ([conversation, messages]) =>
      [
        conversation,
        messages.filter(({ historySource }) => historySource !== 'rongcloud'),
      ] as const,
  );
  // A chat beyond the first 100 conversations isn't listed and stays only if its window holds an
  // unsent message.
  const kept = [...boundNativeImMessages(new Map(own))].filter(
    ([conversation, messages]) =>
      listed.has(conversation) || pendingMessagesInNativeImWindow(messages).length > 0,
  );
  // The time of this save, not the snapshot's own `updatedAt`, is stored; pruning later reads it
  // as the scope's age.
  return {
    version: 1,
    scope: key,
    updatedAt: clock.now(),
    conversations: conversations.map(persistConversation),
    messages: Object.fromEntries(
      kept.map(([conversation, messages]) => [conversation, persistWindow(messages)]),
    ),
    groups: visible.groups.slice(0, MAX_RECORDS),
    privateConversations: visible.privateConversations.slice(0, MAX_RECORDS),
    profiles: Object.fromEntries([...visible.profiles].slice(0, MAX_RECORDS)),
  };
}

function persistWindow(messages: readonly NativeImMessage[]) {
  // The window is cut from the sorted list, so the order in memory doesn't decide which messages
  // are stored.
  const window = retainNativeImMessageWindow(sortMessages(messages), 'latest', WINDOW);
  return window.map(persistMessage);
}

/** Null for a scope that can't be read, or waits with unsent messages. */
function readAge(key: string, text: string): number | null {
  const record = parseJson(text);
  if (!isRecord(record) || !isStoredSnapshot(record, key)) return null;
  const hasPending = Object.values(record.messages).some(
    (messages) => Array.isArray(messages) && messages.some(isStoredPendingMessage),
  );
  // The check above doesn't cover `updatedAt`, so its type is still unknown here.
  return hasPending ? null : Number(record.updatedAt);
}
