import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { canTranslateMessage } from './translation/canTranslateMessage';
import { useTextTranslation } from './useTextTranslation';

interface MessageTranslationOptions {
  readonly ownerId: string;
  /** Another one for another chat, and whenever the right to read it may have changed. */
  readonly scopeId: string;
  readonly messages: readonly NativeImMessage[];
  readonly isScopeCurrent: () => boolean;
}

/** The translations of an open chat's messages. */
export function useMessageTranslation(options: MessageTranslationOptions) {
  const { ownerId, scopeId, messages, isScopeCurrent } = options;
  const contents = messages
    .filter(canTranslateMessage)
    .map(({ id, text }) => ({ ownerId, scopeId, contentId: id, text }));
  const translation = useTextTranslation({ ownerId, scopeId, contents, isScopeCurrent });
  return {
    ...translation,
    open: (message: NativeImMessage) => {
      if (canTranslateMessage(message)) translation.open(message.id);
    },
  };
}

export type MessageTranslation = ReturnType<typeof useMessageTranslation>;
