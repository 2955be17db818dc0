/*
 * Counts unread messages and mentions in a list that the caller supplies, and recognises notices
 * that somebody joined a group. It keeps no state: the list is cut by time where asked, then own,
 * recalled and older-service messages and join notices drop out, and mentions are looked for among
 * the rest.
 */
import type { NativeImMessage } from './nativeImMessage';
import { type NativeImSystemEvent, readNativeImSystemEvent } from './systemEvents';

export interface NativeImUnreadCounts {
  readonly unreadCount: number;
  readonly mentionCount: number;
}

/** Who joined, where the message says that somebody did. */
export function groupJoinActorId(message: NativeImMessage): string | undefined {
  // The raw record is also consulted when an event is present but names nobody.
  return message.systemEvent?.joinedUserId ?? rawJoinEvent(message)?.joinedUserId;
}

export function isGroupJoinNotice(message: NativeImMessage): boolean {
  const { system, conversationKind, targetId, recalled, systemEvent } = message;
  if (!system || conversationKind !== 'group' || !targetId || recalled) return false;
  return (systemEvent ?? rawJoinEvent(message)) !== undefined;
}

/**
 * A record about another target is ignored: a message of g2 that carries a record of g1 gives
 * undefined.
 */
function rawJoinEvent({ raw, targetId }: NativeImMessage): NativeImSystemEvent | undefined {
  return raw.targetId === targetId ? readNativeImSystemEvent(raw) : undefined;
}

/** Whether a message of somebody else's means everybody in the group, or the user. */
export function nativeImMessageMentionKind(
  message: NativeImMessage,
  currentUserId: string,
): 'all' | 'me' | null {
  const { conversationKind, system, mentioned } = message;
  if (!currentUserId || conversationKind !== 'group' || system) return null;
  if (!isFromOthers(message, currentUserId)) return null;
  // It is tested first, so a message that names both everybody and the user gives 'all'.
  if (mentioned?.all) return 'all';
  return mentioned?.userIds.includes(currentUserId) ? 'me' : null;
}

export function nativeImUnreadCounts(
  messages: readonly NativeImMessage[],
  currentUserId: string,
): NativeImUnreadCounts {
  const unread = messages.filter(
    (message) => isFromOthers(message, currentUserId) && !isGroupJoinNotice(message),
  );
  // The kind serves as a truth value: 'all' and 'me' both add one, and null adds nothing.
  const mentions = unread.filter((message) => nativeImMessageMentionKind(message, currentUserId));
  return { unreadCount: unread.length, mentionCount: mentions.length };
}

/** Counts what was sent after the time, in milliseconds. */
export function nativeImUnreadAfter(
  messages: readonly NativeImMessage[],
  time: number,
  currentUserId: string,
): NativeImUnreadCounts {
  // The bound is exclusive: for a time of 5, a message sent at 5 is read and one sent at 6 is
  // unread.
  const later = messages.filter((message) => message.sentTime > time);
  return nativeImUnreadCounts(later, currentUserId);
}

/** The older service's history is read already, and a recalled message needs no reading. */
function isFromOthers(message: NativeImMessage, currentUserId: string): boolean {
  const { historySource, outgoing, senderUserId, recalled } = message;
  return historySource !== 'rongcloud' && !outgoing && senderUserId !== currentUserId && !recalled;
}
