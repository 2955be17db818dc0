/*
 * Lowers the mention counts of freshly refreshed conversations by the unread mentions that blocked
 * people wrote. It looks for mentions among the messages already held for each chat, asks for the
 * block list only when it finds one, and gives back the refreshed list untouched when that request
 * fails.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImMessageMap } from '../../model/messageBudget';
import type { NativeImConversation } from '../../model/nativeImConversation';
import { listImPrivateBlocks } from '../../requests/privateBlocks';
import { isUnreadMention } from '../history/unreadMentions';

/** The service also counts mentions by people whom the user has blocked. */
export async function withoutBlockedMentions(
  refreshed: readonly NativeImConversation[],
  messages: NativeImMessageMap,
  userId: string,
): Promise<readonly NativeImConversation[]> {
  const findMentions = ({ key, mentionCount, raw }: NativeImConversation) => {
    const loaded = mentionCount > 0 ? (messages.get(key) ?? []) : [];
    return loaded.filter((message) => isUnreadMention(message.raw, userId, raw?.readSeq));
  };
  if (!refreshed.some((conversation) => findMentions(conversation).length > 0)) return refreshed;
  try {
    const blocked = await listImPrivateBlocks(userId);
    return refreshed.map((conversation) => {
      const { length } = findMentions(conversation).filter(({ senderUserId }) =>
        blocked.has(senderUserId),
      );
      if (length === 0) return conversation;
      // A count of 3 with one such message held becomes 2. The floor of 0 matters when more of
      // them are held than the service counted.
      return { ...conversation, mentionCount: Math.max(0, conversation.mentionCount - length) };
    });
  } catch (error) {
    captureError(error, { operation: 'native_im_refresh_blocks' });
    return refreshed;
  }
}
