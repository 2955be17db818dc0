import { conversationType, type ImConversationKind } from '@/im/model/conversationKey';
import { ImMentionedType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { getImConversations } from '@/im/transport/conversations';
import { getImMessages } from '@/im/transport/history';
import { readThroughChanges } from './readThroughChanges';

const MENTIONS_PAGE = 100;
/** Whoever comes back to a busy group is led to a mention among the last thousand messages. */
const MOST_MENTION_PAGES = 10;

/**
 * The messages that mention the user, as far as the service doesn't count them as read, or after the position
 * up to which the user had read by an earlier moment. Mostly they are among the latest, and one page does.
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
  // What has been marked read meanwhile, the service counts no more.
  const count = readBefore === Infinity ? (conversation?.mentionedCount ?? 0) : Infinity;
  const mentions = new Map<string | undefined, ImTransportMessage>();
  let before = 0;
  for (let pages = 0; pages < MOST_MENTION_PAGES; pages++) {
    const page = await readThroughChanges(
      () => getImMessages(kind, targetId, before, MENTIONS_PAGE, 'remote', userId),
      isWanted,
    );
    for (const message of page) {
      if (isUnreadMention(message, userId, readSeq)) mentions.set(message.messageUId, message);
    }
    const isAtReadPosition = page.some(({ messageSeq = 0 }) => messageSeq <= readSeq);
    const isLast = page.length < MENTIONS_PAGE || isAtReadPosition || mentions.size >= count;
    if (isLast || isWanted?.() === false) break;
    before = Math.min(...page.map(({ sentTime = 0 }) => sentTime));
  }
  return [...mentions.values()];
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
