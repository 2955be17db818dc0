/*
 * Takes retired users out of a snapshot: private chats with them, their profiles, and what
 * `visibleRetiredImMessage` hides or changes in messages. Each step returns its input object if
 * nothing changed, and these identities decide whether the snapshot itself is returned. Messages
 * are cleaned first, because a conversation may need a new latest message from them. Saving uses
 * the chat and list helpers directly.
 */
import { conversationKey } from '@/im/model/conversationKey';
import type { NativeImMessageMap } from '@/im/model/messageBudget';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { visibleRetiredImMessage } from '@/im/model/retiredUsers';
import type { NativeImCacheSnapshot } from './types';

type OfUsers = Pick<
  NativeImCacheSnapshot,
  'messages' | 'conversations' | 'privateConversations' | 'profiles'
>;

/** The very same snapshot when it holds nothing of these users. */
export function removeRetiredUsersFromCache<Snapshot extends OfUsers>(
  snapshot: Snapshot,
  retiredUserIds: ReadonlySet<string>,
): Snapshot {
  if (retiredUserIds.size === 0) return snapshot;
  const messages = removeMessages(snapshot.messages, retiredUserIds);
  const conversations = mapOrDrop(snapshot.conversations, (conversation) =>
    cleanConversation(conversation, messages, retiredUserIds),
  );
  const privateConversations = mapOrDrop(snapshot.privateConversations, (record) =>
    retiredUserIds.has(String(record.otherUserId)) ? null : record,
  );
  // The map is copied only if one of the ids is in it, since a new map would count as a change.
  const hasProfile = [...retiredUserIds].some((userId) => snapshot.profiles.has(userId));
  const profiles = hasProfile
    ? new Map([...snapshot.profiles].filter(([userId]) => !retiredUserIds.has(userId)))
    : snapshot.profiles;
  const isClean =
    messages === snapshot.messages &&
    conversations === snapshot.conversations &&
    privateConversations === snapshot.privateConversations &&
    profiles === snapshot.profiles;
  return isClean
    ? snapshot
    : { ...snapshot, messages, conversations, privateConversations, profiles };
}

/** A chat with a retired user, by its key. */
export function isRetiredChat(key: string, retiredUserIds: ReadonlySet<string>): boolean {
  // The key for an empty target serves as the part before the user id, so cutting it off leaves
  // the id to look up.
  const prefix = conversationKey('private', '');
  return key.startsWith(prefix) && retiredUserIds.has(key.slice(prefix.length));
}

export function visibleMessages(
  messages: readonly NativeImMessage[],
  retiredUserIds: ReadonlySet<string>,
): readonly NativeImMessage[] {
  return mapOrDrop(messages, (message) => visibleRetiredImMessage(message, retiredUserIds));
}

function removeMessages(
  conversations: NativeImMessageMap,
  retiredUserIds: ReadonlySet<string>,
): NativeImMessageMap {
  const cleaned = new Map<string, readonly NativeImMessage[]>();
  let isClean = true;
  for (const [key, messages] of conversations) {
    const visible = isRetiredChat(key, retiredUserIds)
      ? []
      : visibleMessages(messages, retiredUserIds);
    // The fresh empty list of a retired chat is never the same object, so such a chat counts as a
    // change even if it had no messages.
    if (visible !== messages) isClean = false;
    if (visible.length > 0) cleaned.set(key, visible);
  }
  // In the cleaned map, chats left without messages have lost their key; an unchanged map keeps
  // its empty lists.
  return isClean ? conversations : cleaned;
}

function cleanConversation(
  conversation: NativeImConversation,
  messages: NativeImMessageMap,
  retiredUserIds: ReadonlySet<string>,
): NativeImConversation | null {
  if (isRetiredChat(conversation.key, retiredUserIds)) return null;
  const { raw, latest, ...rest } = conversation;
  const visible = latest && visibleRetiredImMessage(latest, retiredUserIds);
  // Also true when there was no latest message, as both are undefined then.
  if (visible === latest) return conversation;
  // A hidden latest message gives way to the last one still visible in the chat, or to undefined.
  // The raw record isn't carried over to the changed conversation.
  return { ...rest, latest: visible ?? messages.get(conversation.key)?.at(-1) };
}

/** Drops what becomes null; the very same list when nothing changes. */
function mapOrDrop<T>(items: readonly T[], change: (item: T) => T | null): readonly T[] {
  const changed = items.map(change).filter((item) => item !== null);
  // Equal length isn't enough: an item may have been replaced by a changed copy.
  const isSame = changed.length === items.length && changed.every((item, i) => item === items[i]);
  return isSame ? items : changed;
}
