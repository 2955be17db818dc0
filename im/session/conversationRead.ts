import { conversationType, type ImConversationKind } from '../model/conversationKey';
import { ImMentionedType } from '../model/imEnums';
import type { ImTransportMessage } from '../model/transportMessage';
import { getImConversations } from '../transport/conversations';
import { getImMessages } from '../transport/history';
import { readThroughChanges } from './history/readThroughChanges';

interface ReadSteps {
  /** Whether the conversation may be marked read now. */
  readonly canRead: () => boolean;
  /** Whether the outcome still matters; `canRead` decides without it. */
  readonly canCommit?: () => boolean;
  readonly clearUnread: (readAt: number) => Promise<unknown>;
}

const MENTIONS_PAGE = 100;

/** Marks a conversation read up to a time. False when it may not be, or the outcome matters no more. */
export async function markNativeImConversationRead({
  readAt,
  canRead,
  canCommit = canRead,
  clearUnread,
}: ReadSteps & { readonly readAt: number }): Promise<boolean> {
  if (!Number.isFinite(readAt) || readAt <= 0 || !canRead()) return false;
  await clearUnread(readAt);
  return canCommit();
}

/**
 * Of the latest messages those that mention the user, as far as the service doesn't count them as read, or
 * after the position up to which the user had read by an earlier moment.
 */
export async function getImUnreadMentionedMessages(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
  isWanted?: () => boolean,
  readBefore = Infinity,
): Promise<readonly ImTransportMessage[]> {
  const type = conversationType(kind);
  const conversation = (await getImConversations()).find(
    (one) => one.targetId === targetId && one.conversationType === type,
  );
  const readSeq = Math.min(conversation?.readSeq ?? 0, readBefore);
  const messages = await readThroughChanges(
    () => getImMessages(kind, targetId, 0, MENTIONS_PAGE, 'remote', userId),
    isWanted,
  );
  return messages.filter((message) => isUnreadMention(message, userId, readSeq));
}

/** Whether somebody else's message means everybody in the group, or the user, who has read up to `readSeq`. */
export function isUnreadMention(
  { senderUserId, messageSeq = 0, mentionedInfo }: ImTransportMessage,
  userId: string,
  readSeq = 0,
): boolean {
  const isMentioned =
    mentionedInfo?.type === ImMentionedType.ALL ||
    mentionedInfo?.userIdList?.includes(userId) === true;
  return senderUserId !== userId && messageSeq > readSeq && isMentioned;
}
