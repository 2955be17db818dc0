/*
 * Turns a conversation's messages into the list of texts that useTextTranslation works on, each
 * tagged with the user and the scope, leaving out messages that have no translatable text.
 */
import type { CommunityMessagesView } from '@/im/session/topics/useCommunityMessages';
import { useTextTranslation } from '../../chat-kit/useTextTranslation';
import { translatableText } from './messageKind';

export type CommunityTranslation = ReturnType<typeof useTextTranslation>;

/** The translations of a conversation's texts, for as long as the user may read them. */
export function useCommunityTranslation(
  scopeId: string,
  { messages, userId, focused, denied }: CommunityMessagesView,
): CommunityTranslation {
  const contents = messages
    .map((message) => ({ contentId: message.messageId, text: translatableText(message) }))
    .filter(({ text }) => text !== '')
    .map((content) => ({ ...content, ownerId: userId, scopeId }));
  return useTextTranslation({
    ownerId: userId,
    scopeId,
    contents,
    // Answers for the render that made it: false without focus or once reading is denied.
    isScopeCurrent: () => focused && !denied,
  });
}
