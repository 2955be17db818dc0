import { nativeImConversationActivityTime } from '@/im/model/conversationList';
import type { NativeImConversation } from '@/im/model/nativeImConversation';

/** A push comes soon after its message, if it comes late at all. */
const LATEST_OF_CHAT = 20;

/** What arrived in the chats lately, the latest last: pushes that tell of it add nothing to the counts. */
export function latestReceivedIds(conversations: readonly NativeImConversation[]): string[] {
  const byActivity = [...conversations].sort(
    (one, other) => nativeImConversationActivityTime(one) - nativeImConversationActivityTime(other),
  );
  return byActivity.flatMap(({ receivedMessageIds = [], latest, latestTopic }) => [
    ...receivedMessageIds.slice(-LATEST_OF_CHAT),
    ...[latest?.messageUId, latestTopic?.messageId].filter((id) => id !== undefined),
  ]);
}

/** Keeps as many as `max`: those that were named last. */
export function addEventIds(held: readonly string[], added: readonly string[], max: number) {
  const latest = new Set(added);
  return [...held.filter((id) => !latest.has(id)), ...latest].slice(-max);
}

export function readEventIds(stored: unknown, max: number): readonly string[] {
  return Array.isArray(stored) ? stored.filter((id) => typeof id === 'string').slice(-max) : [];
}
