/*
 * Wraps three send operations so that they work for one conversation only. A call is checked
 * against the scope and the target, handed to the sender from the options, and checked against the
 * scope again before its answer reaches the caller. A stale call resolves to false instead of
 * throwing.
 */
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImOperations } from '@/im/session/nativeImOperations';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';

export type NativeImSender = Pick<
  NativeImOperations,
  'sendText' | 'sendAttachment' | 'retryMessage'
>;

interface ChatSenderOptions {
  /** Names the open chat. */
  readonly scope: string;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly sender: NativeImSender;
  readonly onPrivateMessageSent: () => void;
}

type Send<Rest extends readonly unknown[]> = (
  kind: ImConversationKind,
  targetId: string,
  ...rest: Rest
) => Promise<boolean>;

/** Sends for the open chat alone: whoever has left it, or is another user by then, hears of nothing. */
export function useNativeImChatSender(options: ChatSenderOptions) {
  const { scope, kind, targetId, sender, onPrivateMessageSent } = options;
  const isCurrent = useNativeImOperationScope(scope);

  function guard<Rest extends readonly unknown[]>(send: Send<Rest>): Send<Rest> {
    return async (toKind, toTargetId, ...rest) => {
      if (!isCurrent() || toKind !== kind || toTargetId !== targetId) return false;
      try {
        const isSent = await send(toKind, toTargetId, ...rest);
        // Leaving during the send gives false too, although the message may have gone out, so
        // false alone doesn't prove a failure.
        if (!isSent || !isCurrent()) return false;
        if (kind === 'private') onPrivateMessageSent();
        return true;
      } catch (error) {
        // A failure is thrown only to a chat that is still open; otherwise it ends as false.
        if (isCurrent()) throw error;
        return false;
      }
    };
  }

  // The operations are handed over without their object, so they must not depend on "this".
  return {
    isCurrent,
    sendText: guard(sender.sendText),
    sendAttachment: guard(sender.sendAttachment),
    retryMessage: guard(sender.retryMessage),
  };
}
