import '@/ui/i18n/messages/messagingChat';
import { captureError } from '@/api/log/captureError';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImOperations } from '@/im/session/nativeImOperations';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import { t } from '@/ui/i18n/t';

interface TextComposerOptions {
  readonly userId: string | undefined;
  /** Of the messaging session. */
  readonly generation: number;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly canCompose: boolean;
  readonly sendText: NativeImOperations['sendText'];
  /** Shows a line under the field; null clears it. */
  readonly onError: (text: string | null) => void;
}

export type NativeImTextComposer = ReturnType<typeof useNativeImTextComposer>;

/** What the user is writing in a chat. It is gone with the chat, the user or the session. */
export function useNativeImTextComposer(options: TextComposerOptions) {
  const { userId, generation, kind, targetId, canCompose, sendText, onError } = options;
  const scope = [generation, userId, kind, targetId].join(':');
  const [text, setText] = useScopedState(scope, '');
  const readState = useNativeImStateReader();
  const hasText = text.trim() !== '';
  const canSubmit = canCompose && hasText && userId !== undefined;

  /** What stands in the chat with a way to send it again isn't given back: it would go out twice. */
  function giveBack(draft: string, reason: string): void {
    const messages = readState().messages.get(conversationKey(kind, targetId)) ?? [];
    const isRetryable = messages.some(
      (message) => message.delivery === 'failed' && message.text === draft && hasTransport(message),
    );
    if (!isRetryable) setText((written) => written || draft);
    onError(reason);
  }

  async function submit(): Promise<void> {
    const draft = text.trim();
    if (!canSubmit) return;
    onError(null);
    setText('');
    try {
      const isSent = await sendText(kind, targetId, draft);
      if (!isSent) giveBack(draft, t('social.messageSendCancelled'));
    } catch (error) {
      captureError(error, { operation: 'native_im_send_text' });
      giveBack(draft, messagingErrorText(error, 'social.messageSendFailed'));
    }
  }

  return { text, hasText, canSubmit, onChangeText: setText, submit };
}

function hasTransport({ pendingTransport, raw }: NativeImMessage): boolean {
  return (pendingTransport ?? raw.pendingTransport) !== undefined;
}
