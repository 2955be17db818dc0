import type { NativeImMessage } from './nativeImMessage';
import type { ImPendingTransport, ImTransportMessage } from './transportMessage';

const compactCopies = new WeakMap<NativeImMessage, NativeImMessage>();

/** Whether a message of the user's has yet to be sent. Only this device has it, so it is never dropped. */
export function isNativeImPendingMessage(message: NativeImMessage): boolean {
  return (
    message.historySource !== 'rongcloud' &&
    message.outgoing &&
    message.delivery !== 'sent' &&
    !message.recalled
  );
}

/** Without what can be made anew from the content that waits to be sent. */
export function compactPendingMessage(message: NativeImMessage): NativeImMessage {
  const known = compactCopies.get(message);
  if (known) return known;
  const pendingTransport = message.pendingTransport ?? message.raw.pendingTransport;
  if (!pendingTransport) return message;
  const copy = { ...message, pendingTransport, raw: compactRaw(message.raw, pendingTransport) };
  compactCopies.set(message, copy);
  compactCopies.set(copy, copy);
  return copy;
}

function compactRaw(
  raw: ImTransportMessage,
  pendingTransport: ImPendingTransport,
): ImTransportMessage {
  return {
    messageType: raw.messageType,
    conversationType: raw.conversationType,
    targetId: raw.targetId,
    senderUserId: raw.senderUserId,
    messageUId: raw.messageUId,
    messageId: raw.messageId,
    messageSeq: raw.messageSeq,
    sentTime: raw.sentTime,
    sentStatus: raw.sentStatus,
    clientMessageId: pendingTransport.clientMessageId,
    pendingTransport,
  };
}
