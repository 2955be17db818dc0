/*
 * Turns the lists and counts of all sources into one summary, without side effects. Conversations
 * are counted one by one and added up; the other counts come from the service where it has told
 * them, else from the lists, and flow through connections and contacts into the total.
 */
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { ImRecord } from '@/im/requests/answers';
import type { NativeImUnreadSummary } from '../nativeImState';
import type { ServerUnreadCounts } from './serverUnreadCounts';

interface UnreadItems {
  /** Those that people see. */
  readonly conversations: readonly NativeImConversation[];
  /**
   * Applications in either direction and of any status may be in here; just the received, pending
   * ones are counted.
   */
  readonly friendApplications: readonly ImRecord[];
  readonly groupInvites: readonly ImRecord[];
  /** Notices of the social feed. */
  readonly social: number;
  /** Messages in the app's message center. */
  readonly announcements: number;
  /** Each count that the service hasn't told is made of the lists. */
  readonly server: ServerUnreadCounts;
}

/** How much of a conversation is unread, its topics included; `unknown` when there may be more. */
export function nativeImConversationUnreadState(conversation: NativeImConversation): {
  readonly count: number;
  readonly unknown: boolean;
} {
  const { kind, unreadCount, topicsUnreadCount, topicsUnreadUnknown } = conversation;
  // Topic fields are ignored for anything but a group.
  if (kind !== 'group') return { count: countOrZero(unreadCount), unknown: false };
  return {
    count: countOrZero(unreadCount) + countOrZero(topicsUnreadCount),
    unknown: topicsUnreadUnknown === true,
  };
}

export function createNativeImUnreadSummary(items: UnreadItems): NativeImUnreadSummary {
  const { conversations, friendApplications, social, announcements, server } = items;
  const chats = conversations.map(nativeImConversationUnreadState);
  const chat = chats.reduce((sum, { count }) => sum + count, 0);
  const chatUnknown = chats.some(({ unknown }) => unknown);
  // Uses ?? so that a told 0 holds and doesn't fall back to the list.
  const friendRequests =
    server.friendRequests ?? friendApplications.filter(isWaitingForUser).length;
  const groupInvites = server.groupInvites ?? items.groupInvites.length;
  const { followers = 0, live = 0, groupJoinRequests = 0 } = server;
  // A told number replaces the sum, even if it differs from requests plus followers: with 0
  // requests and 2 followers, a told 4 stays 4.
  const connections = server.connections ?? friendRequests + followers;
  // Requests and followers are already within connections, so adding them here would count them
  // twice.
  const contacts = connections + groupInvites + groupJoinRequests + social;
  return {
    chat,
    chatUnknown,
    contacts,
    live,
    announcements,
    total: chat + contacts + live + announcements,
    totalUnknown: chatUnknown,
    friendRequests,
    connections,
    groupInvites,
    groupJoinRequests,
    followers,
    social,
  };
}

const isWaitingForUser = ({ direction, status }: ImRecord) =>
  direction === 'received' && status === 'pending';

/**
 * Missing, NaN and infinite counts give 0, negative ones too, and fractions are cut, so one bad
 * row can't spoil the sum.
 */
function countOrZero(count: number | undefined): number {
  return count !== undefined && Number.isFinite(count) ? Math.max(0, Math.floor(count)) : 0;
}
