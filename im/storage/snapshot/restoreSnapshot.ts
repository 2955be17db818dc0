/*
 * Rebuilds a snapshot from stored data record by record, leaving out those that fail their checks.
 * Messages are restored first, since a conversation without a usable latest message takes the last
 * of its list. The map of all messages is bounded after that, so the conversations still see the
 * lists as they were before.
 */
import { isRecord } from '@/api/isRecord';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import { boundNativeImMessages, retainNativeImMessageWindow } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { isGroupRecord } from '@/im/requests/groups/groups';
import { parseNativeImProfile } from '@/im/requests/nativeImProfile';
import { restoreConversation } from './conversations';
import { sortMessages } from './persistMessage';
import { restoreMessage } from './restoreMessage';
import type { NativeImCacheSnapshot, StoredSnapshot } from './types';

/** `window` is how many sent messages each conversation begins with. */
export function restoreSnapshot(
  scope: string,
  stored: StoredSnapshot,
  window?: number,
): NativeImCacheSnapshot {
  const messages = new Map<string, readonly NativeImMessage[]>();
  for (const [key, list] of Object.entries(stored.messages)) {
    const restored = restoreList(list);
    // A chat without a single readable message gets no entry.
    if (restored.length === 0) continue;
    messages.set(key, retainNativeImMessageWindow(restored, 'latest', window));
  }
  return {
    version: 1,
    scope,
    updatedAt: typeof stored.updatedAt === 'number' ? stored.updatedAt : 0,
    conversations: stored.conversations.flatMap(
      (conversation) => restoreConversation(conversation, messages) ?? [],
    ),
    messages: boundNativeImMessages(messages),
    groups: stored.groups.filter(isRecord).filter(isGroupRecord),
    privateConversations: stored.privateConversations.filter(isRecord),
    profiles: new Map(
      Object.entries(stored.profiles).flatMap(([userId, record]) => {
        // The key of the entry overrides a `userId` within the record, so a profile is parsed for
        // the same user it is filed under.
        const profile = isRecord(record) && parseNativeImProfile({ ...record, userId });
        return profile ? [[userId, profile] as const] : [];
      }),
    ),
  };
}

function restoreList(list: unknown): readonly NativeImMessage[] {
  if (!Array.isArray(list)) return [];
  // The empty list stands for a message that can't be restored, and `flatMap` makes it vanish.
  const messages = list.flatMap((message) => restoreMessage(message) ?? []);
  return mergeNativeImMessages([], sortMessages(messages));
}
