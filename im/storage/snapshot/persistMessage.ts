/*
 * Brings messages and their lists into stored form. What would vanish with the raw record is
 * lifted into fields first: the sequence number in a group, the transport of an unsent message and
 * the event of a group notice.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { isNativeImPendingMessage } from '@/im/model/pendingMessages';
import { parseNativeImSystemEvent, readNativeImSystemEvent } from '@/im/model/systemEvents';

/** A message without its raw record, of which only the number in a group is kept. */
export interface PersistedNativeImMessage extends Omit<NativeImMessage, 'raw'> {
  readonly messageSeq?: number;
}

export function persistMessage(message: NativeImMessage): PersistedNativeImMessage {
  const { raw, ...fields } = message;
  const isGroup = message.conversationKind === 'group';
  return {
    ...fields,
    messageSeq: isGroup ? raw.messageSeq : undefined,
    pendingTransport: isNativeImPendingMessage(message)
      ? (message.pendingTransport ?? raw.pendingTransport)
      : undefined,
    systemEvent: isGroup && message.system && !message.recalled ? systemEvent(message) : undefined,
  };
}

function systemEvent({ systemEvent: event, raw, targetId }: NativeImMessage) {
  // The raw record is a fallback, and is read only if it names the same target as the message.
  return (
    parseNativeImSystemEvent(event) ??
    (raw.targetId === targetId ? readNativeImSystemEvent(raw) : undefined)
  );
}

/** In the order in which lists are stored. */
export function sortMessages<T extends Pick<NativeImMessage, 'sentTime' | 'id'>>(
  messages: readonly T[],
): T[] {
  // Sorts a copy, so the caller's list keeps its order; equal times are settled by id.
  return [...messages].sort(
    (one, other) => one.sentTime - other.sentTime || one.id.localeCompare(other.id),
  );
}
