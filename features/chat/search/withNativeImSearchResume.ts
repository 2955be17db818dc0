import type { NativeImSender } from '../../chat-kit/useNativeImChatSender';

/** Whoever writes while the chat is open at an old message sees the latest ones first. */
export function withNativeImSearchResume(
  sender: NativeImSender,
  resumeLatest: () => void,
): NativeImSender {
  return {
    sendText: (...message) => {
      resumeLatest();
      return sender.sendText(...message);
    },
    sendAttachment: (...attachment) => {
      resumeLatest();
      return sender.sendAttachment(...attachment);
    },
    retryMessage: (...message) => {
      resumeLatest();
      return sender.retryMessage(...message);
    },
  };
}
