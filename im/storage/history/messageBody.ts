/*
 * Turns messages into the JSON text that history rows keep, and back. The same check of id, time,
 * target and type stands at both ends: for a whole batch before it is stored, and for each body
 * when it is read. The owner isn't part of it; the SQL key keeps owners apart.
 */
import { isRecord } from '@/api/isRecord';
import { ImMessageType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import type { ImHistoryScope } from './types';

/** A message that the archive can hold. */
export type ArchivedMessage = ImTransportMessage & {
  readonly messageUId: string;
  readonly sentTime: number;
};

/** One message of another conversation refuses the whole batch. */
export function requireScope(
  messages: readonly ImTransportMessage[],
  scope: ImHistoryScope,
): readonly ArchivedMessage[] {
  if (!messages.every((message) => isOfScope(message, scope))) throw scopeInvalid();
  return messages as readonly ArchivedMessage[];
}

export function writeBody(message: ArchivedMessage): string {
  if (message.messageType !== ImMessageType.RECALL) {
    // These two fields stay out of the stored text. `messageSeq` has to remain in it, as clears by
    // number look it up there.
    const { originalMessage, pendingTransport, ...body } = message;
    return JSON.stringify(body);
  }
  // Nothing of what was said outlives its recall.
  const { messageUId, targetId, conversationType, senderUserId, sentTime, messageType } = message;
  const { recallTime, sentStatus, messageSeq } = message;
  // An undefined field drops out of the JSON, so a recall without `messageSeq` matches no clear by
  // number.
  return JSON.stringify({
    messageUId,
    targetId,
    conversationType,
    senderUserId,
    sentTime,
    messageType,
    recallTime,
    sentStatus,
    messageSeq,
    text: '',
  });
}

export function readBody(body: unknown, scope: ImHistoryScope): ArchivedMessage {
  const message: unknown = JSON.parse(String(body));
  if (!isRecord(message) || !isOfScope(message, scope)) throw scopeInvalid();
  return message as unknown as ArchivedMessage;
}

function isOfScope(
  message: { readonly [Field in keyof ImTransportMessage]?: unknown },
  scope: ImHistoryScope,
): boolean {
  // A time of 0 passes; NaN and infinite ones don't.
  return (
    typeof message.messageUId === 'string' &&
    message.messageUId !== '' &&
    Number.isFinite(message.sentTime) &&
    message.targetId === scope.target &&
    message.conversationType === scope.type
  );
}

export function scopeInvalid(): Error {
  return new Error('IM_HISTORY_SCOPE_INVALID');
}
