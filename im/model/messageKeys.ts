/*
 * Gives a message the keys by which another copy of it can be found. The exact keys come from the
 * client's id, the red packet and the call summary, as far as the message has them; the local key
 * comes from the SDK's number. They are worked out once for each message object and then kept, so
 * a message has to be replaced, not changed in place.
 */
import type { NativeImMessage } from './nativeImMessage';

/** What tells copies of one message besides their ids. */
export interface MessageKeys {
  /** Each stands for one message alone. */
  readonly exact: readonly string[];
  /** Made of this device's number for the message. */
  readonly localId?: string;
}

const NONE: MessageKeys = { exact: [] };
const knownKeys = new WeakMap<NativeImMessage, MessageKeys>();

export function messageKeys(message: NativeImMessage): MessageKeys {
  if (message.historySource === 'rongcloud') return NONE;
  const known = knownKeys.get(message);
  if (known) return known;
  const keys = { exact: exactKeys(message), localId: localIdKey(message) };
  knownKeys.set(message, keys);
  return keys;
}

function exactKeys(message: NativeImMessage): readonly string[] {
  const keys = {
    client: clientKey(message),
    redPacket: nativeImRedPacketDedupeKey(message),
    callSummary: nativeImCallSummaryDedupeKey(message),
  };
  // The name keeps the kinds apart: a client id "7" and a packet id "7" of one sender in one
  // conversation give the same JSON, but differ once "client:" or "redPacket:" stands before it.
  return Object.entries(keys).flatMap(([name, key]) => (key ? [`${name}:${key}`] : []));
}

function clientKey(message: NativeImMessage): string | undefined {
  const { conversationKind, targetId, senderUserId, clientMessageId } = message;
  if (!clientMessageId) return undefined;
  return JSON.stringify([conversationKind, targetId, senderUserId, clientMessageId]);
}

function localIdKey(message: NativeImMessage): string | undefined {
  const { conversationKind, targetId, senderUserId, outgoing, sdkMessageId = 0 } = message;
  // A missing number counts as 0, and 0, negative numbers and fractions give no key.
  if (!Number.isInteger(sdkMessageId) || sdkMessageId <= 0) return undefined;
  return JSON.stringify([conversationKind, targetId, senderUserId, outgoing, sdkMessageId]);
}

export function nativeImRedPacketDedupeKey(message: NativeImMessage): string | undefined {
  const { conversationKind, targetId, senderUserId, redPacket } = message;
  if (!redPacket) return undefined;
  return JSON.stringify([conversationKind, targetId, senderUserId, redPacket.packetId]);
}

export function nativeImCallSummaryDedupeKey(message: NativeImMessage): string | undefined {
  const { historySource, conversationKind, targetId, callSummary } = message;
  if (historySource === 'rongcloud' || conversationKind !== 'private' || !callSummary) {
    return undefined;
  }
  const { summaryId, callerUserId, calleeUserId } = callSummary;
  // The sender is left out, so copies that name different senders still match.
  return JSON.stringify([targetId, summaryId, callerUserId, calleeUserId]);
}
