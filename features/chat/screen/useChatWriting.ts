import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageRules';
import { captureError } from '@/api/log/captureError';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import { type NativeImSender, useNativeImChatSender } from '../../chat-kit/useNativeImChatSender';
import { useNativeImTextComposer } from '../../chat-kit/useNativeImTextComposer';
import type { NativeImChatProps } from '../chatSurfaces';

interface ChatWritingOptions extends Pick<NativeImChatProps, 'kind' | 'targetId'> {
  /** Names the chat and its user. */
  readonly scope: string;
  readonly userId: string | undefined;
  readonly canCompose: boolean;
  readonly sender: NativeImSender;
  readonly onPrivateMessageSent: () => void;
}

/** All that is written in the chat, and why it didn't go out. */
export function useChatWriting(options: ChatWritingOptions) {
  const { kind, targetId, scope, userId, canCompose, onPrivateMessageSent } = options;
  const [status, onStatus] = useScopedState<string | null>(scope, null);
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  const sender = useNativeImChatSender({
    scope,
    kind,
    targetId,
    sender: options.sender,
    onPrivateMessageSent,
  });
  const composer = useNativeImTextComposer({
    userId,
    generation,
    kind,
    targetId,
    canCompose,
    sendText: sender.sendText,
    onError: onStatus,
  });

  async function retry({ id }: NativeImMessage): Promise<void> {
    onStatus(null);
    try {
      await sender.retryMessage(kind, targetId, id);
    } catch (error) {
      captureError(error, { operation: 'native_im_retry_message' });
      onStatus(messagingErrorText(error, 'social.messageRetryFailed'));
    }
  }

  return { status, composer, retry };
}
